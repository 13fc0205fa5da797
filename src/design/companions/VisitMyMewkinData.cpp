/*
 * Moves a cat's clothes between three forms: JSON, this plain set of ids, and the outfits of the
 * save. One table of member pairs drives the copying in both directions, from the player's clothes
 * in OfPlayer and to an outfit in GetDressUpSaveData. The motion is handled apart from it.
 */
#include "design/companions/VisitMyMewkinData.h"

#include "engine/describe/Json.h"
#include "save/UserData.h"

DESCRIBE(VisitMyMewkinData, FIELD(HelmItemId), FIELD(FaceItemId), FIELD(WearItemId), FIELD(RightHandItemId),
         FIELD(LeftHandItemId), FIELD(BackItemId), FIELD(EffectItemId), FIELD(MaterialItemId), FIELD(MotionItemId),
         FIELD(WallPaperItemId));

namespace {

using Data::User::DressUpItems;

// All clothes but the motion.
constexpr struct Place {
    // Each row pairs a field here with its counterpart in DressUpItems. A new kind of clothes
    // needs a row here and an entry in the description above, or it is lost in copying or in JSON.
    int32_t VisitMyMewkinData::*Seen;
    int32_t DressUpItems::*Worn;
} Places[] = {
    {&VisitMyMewkinData::HelmItemId, &DressUpItems::HelmItemId},
    {&VisitMyMewkinData::FaceItemId, &DressUpItems::FaceItemId},
    {&VisitMyMewkinData::WearItemId, &DressUpItems::WearItemId},
    {&VisitMyMewkinData::RightHandItemId, &DressUpItems::RightHandItemId},
    {&VisitMyMewkinData::LeftHandItemId, &DressUpItems::LeftHandItemId},
    {&VisitMyMewkinData::BackItemId, &DressUpItems::BackItemId},
    {&VisitMyMewkinData::EffectItemId, &DressUpItems::EffectItemId},
    {&VisitMyMewkinData::MaterialItemId, &DressUpItems::MaterialItemId},
    {&VisitMyMewkinData::WallPaperItemId, &DressUpItems::WallPaperItemId},
};

} // namespace

void VisitMyMewkinData::Copy(const Shared<VisitMyMewkinData>& other) {
    if (other) *this = *other;
}

Shared<Data::User::DressUp::DrsssUpSetData> VisitMyMewkinData::GetDressUpSaveData() const {
    const auto outfit = New<Data::User::DressUp::DrsssUpSetData>();
    // The member access place.Worn binds more tightly than the pointer-to-member operator, so no
    // more parentheses are needed.
    for (const Place& place : Places) (*outfit).*place.Worn = this->*place.Seen;
    return outfit;
}

VisitMyMewkinData VisitMyMewkinData::OfPlayer() {
    const Data::User::DressUp& worn = *Data::UserData::Instance()->mDressUp;
    VisitMyMewkinData data;
    for (const Place& place : Places) data.*place.Seen = worn.*place.Worn;
    // The table leaves out the motion, so it is copied here by itself.
    data.MotionItemId = worn.MotionItemId;
    return data;
}

// Never returns null. Only an Error is caught, and it gives a set in which all ids are 0.
Shared<VisitMyMewkinData> VisitMyMewkinData::FromJson(const Text& json) {
    try {
        return New<VisitMyMewkinData>(Json::Read<VisitMyMewkinData>(json.View()));
    } catch (const Error&) {
        return New<VisitMyMewkinData>();
    }
}
