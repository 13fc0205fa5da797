/*
 * Lists the player's friends, the most recently active first, and returns the id of the one
 * chosen. Choose keeps the stored id, the marked row and the button in step, and Close does
 * nothing while the id is empty. Show reads the id from the popup after it has closed.
 */
#include "events/eating/EatingContestFriendListPopup.h"

#include "popups/player/FriendListUnitController.h"
#include "social/FriendManager.h"
#include "ui/buttons/TavroButton.h"
#include "ui/dialogs/PopupManager.h"

COMPONENT(EatingContestFriendListPopup, BASE(PopupBase), FIELD(Players), FIELD(Button));

Task<Text> EatingContestFriendListPopup::Show(List<tavro_App_API::UserInfoResponse> friends) {
    const auto fill = [friends](const Ref<EatingContestFriendListPopup>& popup) { popup->InitPopup(friends); };
    const auto closed = co_await PopupManager::Instance()->ShowAndWait<EatingContestFriendListPopup>(
        PopupManager::CloseType::Close, fill);
    co_return closed ? closed->eatingContestFriendId : Text("");
}

void EatingContestFriendListPopup::InitPopup(const List<tavro_App_API::UserInfoResponse>& friends) {
    using Row = FriendListUnitController::Row;
    auto rows = List<Row>::Empty();
    for (const auto& each : friends) {
        const Row row = FriendManager::Instance()->GetFriendListViewData(each);
        row->Type = TableFriendListViewData::TYPE::EatingContest;
        rows.Add(row);
    }
    // Friends who have played recently come first.
    rows.Sort([](const Row& a, const Row& b) { return a->UserActivity.questtime > b->UserActivity.questtime; });
    int32_t number = 0;
    // Numbered after sorting, so the numbers follow the order on the screen, starting at 1.
    for (const Row& row : rows) row->Index = ++number;
    Players->OnTapped = {this, [this](const Row& row, FriendListUnitController::Tap) { Choose(row->FriendId); }};
    Players->SetItemDataList(rows, true);
    // Starts without a choice, which also disables the button. The list is filled before, so that
    // its rows can be unmarked.
    Choose("");
}

void EatingContestFriendListPopup::Choose(const Text& id) {
    eatingContestFriendId = id;
    // The first test keeps a row without an id from being marked when nothing is chosen.
    Players->SetSelect([&](const TableFriendListViewData& row) { return !id.IsEmpty() && row.FriendId == id; });
    Button->SetInteractable(!id.IsEmpty(), true);
}

void EatingContestFriendListPopup::Close() {
    if (!eatingContestFriendId.IsEmpty()) PopupBase::Close();
}
