/*
 * Reads a set of worn item ids from JSON and turns such a set into an outfit. FromJson relies on
 * the field list described here.
 */
#include "design/VisitMyMewkinData.h"

#include "engine/describe/Json.h"

DESCRIBE(VisitMyMewkinData, FIELD(HelmItemId), FIELD(FaceItemId), FIELD(WearItemId), FIELD(RightHandItemId),
         FIELD(LeftHandItemId), FIELD(BackItemId), FIELD(EffectItemId), FIELD(MaterialItemId), FIELD(MotionItemId),
         FIELD(WallPaperItemId));

void VisitMyMewkinData::Copy(const Shared<VisitMyMewkinData>& other) {
    if (other) *this = *other;
}

// MotionItemId is the one id that isn't carried over. Every other id is copied by hand, so a new
// field needs its own line here.
Shared<Data::User::DressUp::DrsssUpSetData> VisitMyMewkinData::GetDressUpSaveData() const {
    const auto outfit = New<Data::User::DressUp::DrsssUpSetData>();
    outfit->HelmItemId = HelmItemId;
    outfit->FaceItemId = FaceItemId;
    outfit->WearItemId = WearItemId;
    outfit->RightHandItemId = RightHandItemId;
    outfit->LeftHandItemId = LeftHandItemId;
    outfit->BackItemId = BackItemId;
    outfit->EffectItemId = EffectItemId;
    outfit->MaterialItemId = MaterialItemId;
    outfit->WallPaperItemId = WallPaperItemId;
    return outfit;
}

// The result is never null: text that makes Json::Read throw an Error gives an object with its
// default ids, all 0.
Shared<VisitMyMewkinData> VisitMyMewkinData::FromJson(const Text& json) {
    try {
        return New<VisitMyMewkinData>(Json::Read<VisitMyMewkinData>(json.View()));
    } catch (const Error&) {
        return New<VisitMyMewkinData>();
    }
}
