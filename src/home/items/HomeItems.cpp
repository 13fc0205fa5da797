/*
 * Handles two states of the home: the presentation of new materials and tickets, and the report of
 * expired items. The first sorts the new ids into materials and two kinds of tickets, marks them
 * as shown, saves, and then opens the popups in turn. The second empties the list of lost items
 * into the analytics, saves, and sends the home back to Enter.
 */
#include "home/items/HomeItems.h"

#include "analytics/ActionLogManager.h"
#include "analytics/ItemLogs.h"
#include "analytics/MenuLogs.h"
#include "core/DateTimeUtil.h"
#include "core/define/IslandTutorialData.h"
#include "core/define/Item.h"
#include "home/HomeRequests.h"
#include "popups/items/GetMaterialPopup.h"
#include "popups/items/GetMyHomeTicketPopup.h"
#include "save/UserData.h"
#include "save/items/Item.h"
#include "save/player/Player.h"
#include "social/UserDataManager.h"

using Define::ActionLog::STEP;
using Define::Item::Id;

static Data::UserData& Save() { return *Data::UserData::Instance(); }

static void TellStep(STEP step) {
    ActionLog::Send_step({.step = step, .place = Define::ActionLog::TutorialPlace::Island});
}

// The flag makes this happen once: if it is already on, nothing is saved or logged again.
static void PrepareHomeTicketLesson() {
    constexpr auto Lesson = Define::IslandTutorialData::Id::MirelBuildingTicketGet;
    if (Save().mPlayer->IslandTutorialFlag.IsOn(Lesson)) return;
    Save().mPlayer->IslandTutorialFlag.On(Lesson);
    Save().SavePlayerData();
    TellStep(STEP::ISLAND_MYHOME_OBJECT2);
}

Task<> HomeItems::OnShowDialogNewMaterialPopup_Enter(HomeGame&) {
    auto materials = List<int32_t>::Empty();
    bool hasHomeTicket = false, hasVipTicket = false;
    for (const int32_t id : Save().mItem->GetNotShowNewIslandMaterialItemList()) {
        const bool isVipTicket = static_cast<Id>(id) == Id::VipTicket;
        if (isVipTicket) {
            hasVipTicket = true;
            TellStep(STEP::ISLAND_VIP_TICKET_FIRST_GET);
        } else if (static_cast<Id>(id) == Id::IslandMaterial_MyhomeTicket) {
            // Tickets are kept out of the materials, because they have a popup of their own. The
            // flag remembers them until the loop is over.
            hasHomeTicket = true;
            TellStep(STEP::ISLAND_MYHOME_TICKET_FIRST_GET);
            PrepareHomeTicketLesson();
        } else {
            materials.Add(id);
        }
        Save().mItem->SetShowNewIslandMaterialItem(id, true, false);
    }
    Save().SaveItemData(); // saved first, so that no item is presented twice
    TellStep(STEP::ISLAND_FIRST_MATERIAL);
    // Each popup is awaited before the next one opens, so they don't lie on top of each other.
    if (!materials.IsEmpty()) co_await GetMaterialPopup::Show(materials);
    if (hasHomeTicket) co_await GetMyHomeTicketPopup::Show(Id::IslandMaterial_MyhomeTicket);
    if (hasVipTicket) co_await GetMyHomeTicketPopup::Show(Id::VipTicket);
}

void HomeItems::OnShowLostItems_Enter(HomeGame& home) {
    // Taken once, so that items lost together are reported with the same use_id.
    const int64_t now = DateTimeUtil::NowSeconds();
    // The exchange leaves an empty list behind, so a second visit to this state doesn't report the
    // same losses again.
    for (const auto& [id, num] : std::exchange(home.Requests->m_LostItems, Dict<int32_t, int32_t>::Empty())) {
        // The save already lacks the expired items, so the earlier number is worked out: 2 left
        // and 3 lost give 5 before.
        const int32_t left = Save().mItem->GetItemNum(id);
        ActionLog::Send_item_uses({.item_id = id,
                                   .use_num = num,
                                   .num_before = left + num,
                                   .num_after = left,
                                   .source = Define::ActionLog::USE_SPOT::Limite,
                                   .use_id = now},
                                  false);
    }
    ActionLog::SendStack();
    UserDataManager::Instance()->Save();
    home.ChangeState(HomeGame::STATE::Enter);
}
