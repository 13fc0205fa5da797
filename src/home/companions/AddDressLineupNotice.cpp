/*
 * Turns requests in the item save into a balloon once the home isn't busy. The request and the
 * notified flag together ensure that a notice isn't repeated.
 */
#include "home/companions/AddDressLineupNotice.h"

#include "assets/LocalizeManager.h"
#include "core/define/Item.h"
#include "engine/ui/Label.h"
#include "home/HomeGame.h"
#include "home/NoticeBalloon.h"
#include "save/UserData.h"
#include "save/items/Item.h"

COMPONENT(AddDressLineupNotice, FIELD(Balloon), FIELD(Text));

void AddDressLineupNotice::OnUpdate() {
    if (!HomeGame::IsExist() || HomeGame::Instance()->IsBusy()) return;
    Data::User::Item& items = *Data::UserData::Instance()->mItem;
    const char* key = "COMMON_ADD_DRESS";
    if (items.AddMasterTicketDressLineupNoticeRequest &&
        items.GetItemNum(static_cast<int32_t>(Define::Item::Id::IslandMaterial_MasterTicket)) > 0) {
        // Clears AddDressLineupNotified as well, so the notice for the ticket passes the check
        // below even if the player was told of new clothes before.
        items.AddMasterTicketDressLineupNoticeRequest = items.AddDressLineupNotified = false;
        items.AddDressLineupNoticeRequest = true;
        key = "COMMON_CHECK_MASTERTICKET_DRESS";
    }
    if (!items.AddDressLineupNoticeRequest || items.AddDressLineupNotified) return;
    items.AddDressLineupNoticeRequest = false;
    items.AddDressLineupNotified = true;
    // Saved before the balloon plays, so a restart in the meantime doesn't show it again.
    Data::UserData::Instance()->SaveItemData();
    Play(key);
}

void AddDressLineupNotice::Play(const engine::Text& wordingKey) {
    Text->SetText(LocalizeManager::GetWording(wordingKey));
    StartTask(this, ShowNoticeBalloon(Balloon, 5));
}
