#pragma once

#include "core/Prelude.h"

// Additional effects of clothes on the cat's attacks.
struct MyMewkinClothesExtentionData {
    struct MyMewkinClothesExtentionModel {
        int32_t Id = 0;   // item id of the clothes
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
