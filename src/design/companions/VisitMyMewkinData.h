#pragma once

#include "save/companions/DressUp.h"

// The clothes of another player's cat. They are exchanged between players as JSON.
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

    void Copy(const Shared<VisitMyMewkinData>& other); // does nothing if it is null
    // Returns the clothes as an outfit. It has no motion, since that depends on where the cat is shown.
    Shared<Data::User::DressUp::DrsssUpSetData> GetDressUpSaveData() const;
    static VisitMyMewkinData OfPlayer();                         // the current clothes of the player's own cat
    static Shared<VisitMyMewkinData> FromJson(const Text& json); // without clothes if the text is invalid
    DESCRIBED(VisitMyMewkinData);
};
