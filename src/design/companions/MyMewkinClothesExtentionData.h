#pragma once

#include "core/Prelude.h"

// What some clothes add to the companion's attacks.
struct MyMewkinClothesExtentionData {
    struct MyMewkinClothesExtentionModel {
        int32_t Id = 0;   // the item
        int32_t Type = 0; // a Data::User::DressUp::ExtentionProcType
        Text TemplateName;
        DESCRIBED(MyMewkinClothesExtentionModel);
    };

    List<Shared<MyMewkinClothesExtentionModel>> MyMewkinClothesExtentionList;

    void Initialize();
    Shared<MyMewkinClothesExtentionModel> GetMyMewkinClothesExtentionData(int32_t id) const;

private:
    Dict<int32_t, Shared<MyMewkinClothesExtentionModel>> _myMewkinClothesExtentionDic;

    DESCRIBED(MyMewkinClothesExtentionData);
};
