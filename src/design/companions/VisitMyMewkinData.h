#pragma once

#include "save/companions/DressUp.h"

// What another player's companion wears. It travels between players as JSON.
struct VisitMyMewkinData {
    int32_t HelmItemId = 0;
    int32_t FaceItemId = 0;
    int32_t WearItemId = 0;
    int32_t RightHandItemId = 0;
    int32_t LeftHandItemId = 0;
    int32_t BackItemId = 0;
    int32_t EffectItemId = 0;
    int32_t MaterialItemId = 0;
    int32_t MotionItemId = 0;
    int32_t WallPaperItemId = 0;

    void Copy(const Shared<VisitMyMewkinData>& other); // nothing when there is none
    // As an outfit. It has no motion, since the place in which it shows chooses that.
    Shared<Data::User::DressUp::DrsssUpSetData> GetDressUpSaveData() const;
    static VisitMyMewkinData OfPlayer();                         // what is worn now
    static Shared<VisitMyMewkinData> FromJson(const Text& json); // bare when the text is damaged
    DESCRIBED(VisitMyMewkinData);
};
