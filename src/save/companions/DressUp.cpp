/*
 * Keeps the clothes worn now and the list of outfits in step. The inherited items are a working
 * copy of the chosen outfit: SetToCurrent fills it, and CurrentToSet writes it back, which also
 * happens before each save. Changes to the worn clothes reach the outfit only through that second
 * step, so code that edits the outfits directly must store the copy first and load it again
 * afterwards. AfterRead brings older or incomplete files into this form.
 */
#include "save/companions/DressUp.h"

#include "design/DesignTables.h"
#include "design/companions/MyMewkinClothesExtentionData.h"
#include "save/MakeMissing.h"
#include "save/TimeMarks.h"

namespace Data::User {
namespace {

constexpr int32_t DefaultWallPaper = 181000;
// Up to these versions, files contain no wallpaper and no outfits.
constexpr int32_t LastVersionWithoutWallPaper = 1089, LastVersionWithoutSets = 2209;

// Lets TakeOff go through the places in a loop. A new place in DressUpItems must be added here and
// to its description below.
constexpr int32_t DressUpItems::*Places[] = {&DressUpItems::HelmItemId,     &DressUpItems::FaceItemId,
                                             &DressUpItems::WearItemId,     &DressUpItems::RightHandItemId,
                                             &DressUpItems::LeftHandItemId, &DressUpItems::BackItemId,
                                             &DressUpItems::EffectItemId,   &DressUpItems::MaterialItemId,
                                             &DressUpItems::MotionItemId,   &DressUpItems::WallPaperItemId};

// Returns a new object each time, so that outfits never share one and change together. The motion
// keeps its initial -1, for none.
Shared<DressUp::DrsssUpSetData> MakeDefaultSet() {
    const auto set = New<DressUp::DrsssUpSetData>();
    set->HelmItemId = 110000;
    set->FaceItemId = 120000;
    set->WearItemId = DressUp::NORMAL_SHIRT;
    set->RightHandItemId = DressUp::RIRE_RIRE_STICK;
    set->LeftHandItemId = 170000;
    set->BackItemId = 150000;
    set->EffectItemId = 160000;
    set->MaterialItemId = 130000;
    set->WallPaperItemId = DefaultWallPaper;
    return set;
}

} // namespace

DESCRIBE(DressUpItems, FIELD(HelmItemId), FIELD(FaceItemId), FIELD(WearItemId), FIELD(RightHandItemId),
         FIELD(LeftHandItemId), FIELD(BackItemId), FIELD(EffectItemId), FIELD(MaterialItemId), FIELD(MotionItemId),
         FIELD(WallPaperItemId));
DESCRIBE(DressUp::DrsssUpSetData, BASE(DressUpItems));
DESCRIBE(DressUp::NoticeItemData, FIELD(ClothesType), FIELD(ItemId), FIELD(IsNotice));
DESCRIBE(DressUp, FIELD_AS(version, "Version"), FIELD_AS(mSaveTimeStamp, "SaveTimeStamp", Past), FIELD(mFileCheckFlag),
         FIELD(NoticeDressUpItemList), FIELD(BookMarkDressItemIdList), BASE(DressUpItems), FIELD(DressSetList),
         FIELD(DressUpSetIndex));

DressUp::DressUp() {
    for (int i = 0; i < MAX_DRESSUP_SET; ++i) DressSetList.Add(MakeDefaultSet());
    // Without this, the worn clothes would keep the initial values of DressUpItems, and the next
    // save would copy those over the first outfit.
    SetToCurrent();
}

// The casts restrict the copy to the clothes, leaving the rest of the section alone. Both
// directions need a valid DressUpSetIndex and an outfit that isn't null.
void DressUp::SetToCurrent() { static_cast<DressUpItems&>(*this) = *GetCurrentSet(); }
void DressUp::CurrentToSet() { static_cast<DressUpItems&>(*GetCurrentSet()) = *this; }

bool DressUp::TakeOff(int32_t itemId) {
    // Stores changes to the worn clothes first, since SetToCurrent at the end would overwrite them
    // with the older outfit.
    CurrentToSet();
    const Shared<DrsssUpSetData> plain = MakeDefaultSet();
    bool isWorn = false;
    for (const Shared<DrsssUpSetData>& set : DressSetList)
        for (int32_t DressUpItems::*place : Places) {
            // Ids are compared in every place, and a match gets the default of that place. Clothes
            // that are themselves a default count as worn but stay: for 130003, a matching
            // WearItemId is set to 130003 again and the result is true.
            if ((*set).*place != itemId) continue;
            (*set).*place = (*plain).*place;
            isWorn = true;
        }
    SetToCurrent();
    return isWorn;
}

Text DressUp::GetEffectTemplateName(ExtentionProcType type) const {
    const Shared<MyMewkinClothesExtentionData> table = GetTables().MyMewkinClothesExtentionData;
    if (!table) return {};
    // The order decides when several clothes have an extension of this type: the first one wins,
    // so the head comes before the motion. The wallpaper isn't asked.
    for (const int32_t item : {HelmItemId, FaceItemId, WearItemId, RightHandItemId, LeftHandItemId, BackItemId,
                               EffectItemId, MaterialItemId, MotionItemId}) {
        const auto extention = table->GetMyMewkinClothesExtentionData(item);
        if (extention && extention->Type == static_cast<int32_t>(type)) return extention->TemplateName;
    }
    return {};
}

void DressUp::AfterRead() {
    MakeMissing(NoticeDressUpItemList, BookMarkDressItemIdList);
    // Must come before the outfits are made. A file of version 1089 or older goes through both
    // steps, and CurrentToSet then copies this wallpaper into the first outfit.
    if (version <= LastVersionWithoutWallPaper) WallPaperItemId = DefaultWallPaper;
    if (version <= LastVersionWithoutSets) {
        BookMarkDressItemIdList.Clear();
        DressSetList = List<Shared<DrsssUpSetData>>::OfSize(MAX_DRESSUP_SET);
        DressUpSetIndex = 0;
        // CurrentToSet writes into an existing outfit, so the first one is made here, after the
        // index is set to 0. The worn clothes of the old file become that outfit, and the loop
        // below fills the other four with defaults.
        DressSetList[0] = New<DrsssUpSetData>();
        CurrentToSet();
    }
    // Adds missing outfits, without which the section could not be saved.
    while (DressSetList.Count() < MAX_DRESSUP_SET) DressSetList.Add(nullptr);
    for (Shared<DrsssUpSetData>& set : DressSetList)
        if (!set) set = MakeDefaultSet();
    // With five outfits, an index of 5 or -1 becomes 0. GetCurrentSet doesn't check the range.
    if (DressUpSetIndex < 0 || DressUpSetIndex >= DressSetList.Count()) DressUpSetIndex = 0;

    // The search for known clothes reads each notice without a check for null.
    NoticeDressUpItemList.RemoveIf([](const Shared<NoticeItemData>& data) { return !data; });
    // The dictionary isn't stored, so it is rebuilt from the list. Both hold the same objects.
    for (const Shared<NoticeItemData>& data : NoticeDressUpItemList) AddNoticeDressUpItemDict(data);
}

} // namespace Data::User
