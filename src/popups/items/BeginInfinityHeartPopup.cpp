/*
 * Chooses the title and body once, when the dialog is filled, but reads the remaining time from
 * the save in each OnUpdate, so the label needs no timer of its own.
 */
#include "popups/items/BeginInfinityHeartPopup.h"

#include "assets/LocalizeManager.h"
#include "core/DateTimeUtil.h"
#include "engine/ui/Label.h"
#include "save/UserData.h"
#include "save/items/Item.h"

COMPONENT(BeginInfinityHeartPopup, BASE(PopupBase), FIELD(RemainTime), FIELD(Title), FIELD(Body));

void BeginInfinityHeartPopup::InitPopup(bool extended) {
    Title->SetText(
        LocalizeManager::GetWording(extended ? "ITEM_INFINITELIFE_EXETND_TITLE" : "ITEM_INFINITELIFE_START_TITLE"));
    Body->SetText(
        LocalizeManager::GetWording(extended ? "ITEM_INFINITELIFE_EXETND_BODY1" : "ITEM_INFINITELIFE_START_BODY1"));
}

void BeginInfinityHeartPopup::OnUpdate() {
    const int64_t left = Data::UserData::Instance()->mItem->GetInfinityLifeRemineSec();
    // From 0 downwards a fixed wording replaces the time.
    RemainTime->SetText(left > 0 ? DateTimeUtil::RemainTimeMsg(left).Message
                                 : LocalizeManager::GetWording("COMMON_ITEMREC_PROC0"));
}
