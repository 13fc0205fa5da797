/*
 * Decides which deep-link goals in the player's save have been reached in time, and pays them
 * once. IsDue asks for at least one open and reached goal; the popup state then walks the list,
 * shows the goal's web page, books the items and shows what was won. A goal's Path in
 * DeepLinkReceivedClearRewardPathList is the mark of payment which IsPaid, IsOpen and IsOver
 * share. Paid and expired goals are swept from the save at the end of the walk.
 */
#include "home/HomeLinkTargets.h"

#include "assets/LocalizeManager.h"
#include "core/DateTimeUtil.h"
#include "core/define/DeepLink.h"
#include "core/extensions/TextExtensions.h"
#include "engine/async/Reply.h"
#include "engine/text/Parse.h"
#include "island/IslandManager.h"
#include "island/IslandSectionManager.h"
#include "popups/items/GetItemPopup.h"
#include "save/UserData.h"
#include "save/island/Island.h"
#include "save/items/Item.h"
#include "save/player/Player.h"
#include "ui/dialogs/WebViewDialog.h"

using Define::DeepLink::DeepLinkCondition;
using Target = Data::User::Player::DeepLinkTargetData;

namespace {

Data::UserData& Save() { return *Data::UserData::Instance(); }

// Returns the area of the current step, or 0.
int32_t GetProgressedAreaId() {
    if (!IslandManager::IsExist()) return 0;
    const auto section = IslandManager::Instance()->Sections->GetSectionData(Save().mIsland->GetProgressNow());
    return section ? section->AreaId : 0;
}

bool IsReached(const Target& target) {
    const int32_t goal = ParseOr(target.Parameter.View(), 0);
    switch (static_cast<DeepLinkCondition>(target.Condition)) {
        case DeepLinkCondition::ProgressArea: return Save().mIsland->IsPassedProgressId(goal);
        case DeepLinkCondition::ProgressIsland:
            // An unreadable number becomes the largest one here, so that it isn't taken for
            // reached; with 0 it would match even without an island, when the current area is 0.
            return ParseOr(target.Parameter.View(), std::numeric_limits<int32_t>::max()) <= GetProgressedAreaId();
        case DeepLinkCondition::ProgressPuzzle: return Save().mPlayer->CurrentStageDisplayID() >= goal;
    }
    return false;
}

bool IsInTime(const Target& target) { return target.DeadlineTime >= DateTimeUtil::NowSeconds(); }
bool IsPaid(const Target& target) { return Save().mPlayer->DeepLinkReceivedClearRewardPathList.Contains(target.Path); }
bool IsOpen(const Target& target) { return IsInTime(target) && !IsPaid(target); }

// Returns whether the goal can be removed. Only the server's time can end it, since the device's clock may be wrong.
bool IsOver(const Target& target) { return IsPaid(target) || (DateTimeUtil::IsServerTimeKnown() && !IsInTime(target)); }

// Gives the items before they are shown.
List<WinEntry> Give(const Target& target) {
    auto given = List<WinEntry>::Empty();
    const Data::UserData::Together together;
    for (const auto& item : target.Item) {
        Save().mItem->AddItem(item.ID, item.Num, DateTimeUtil::NowSeconds());
        given.Add({.ItemId = item.ID, .Num = item.Num});
    }
    // From here on IsPaid is true for this path, so a second goal with the same path gives
    // nothing.
    Save().mPlayer->DeepLinkReceivedClearRewardPathList.Add(target.Path);
    Save().SavePlayerData();
    Save().SaveItemData();
    return given;
}

Task<> ShowPage(const Text& address) {
    // A goal without a valid address skips the page but is still paid.
    if (!Extensions::IsURL(address)) co_return;
    const Reply<> closed;
    WebViewDialog::Show(address, "", closed.Tells<>(true));
    co_await closed.Get();
}

} // namespace

bool HomeLinkTargets::IsDue(HomeGame&) {
    return Save().mPlayer->DeepLinkTargetDataList.Find(
               [](const Target& target) { return IsOpen(target) && IsReached(target); }) != nullptr;
}

// Shows the newest goals first.
Task<> HomeLinkTargets::OnDeepLinkTargetClearPopup_Enter(HomeGame&) {
    const List<Target> targets = Save().mPlayer->DeepLinkTargetDataList;
    for (int32_t i = targets.Count() - 1; i >= 0; --i) {
        const Target target = targets[i];
        // Asked again for each goal, since the deadline may pass while an earlier popup is open,
        // or an earlier goal may have had the same path.
        if (!IsOpen(target) || !IsReached(target)) continue;
        co_await ShowPage(target.ClearWebViewURL);
        const List<WinEntry> given = Give(target);
        if (!given.IsEmpty())
            co_await GetItemPopup::ShowAndCount(given, LocalizeManager::GetWording("COMMON_GET_PRESENT_TITLE"),
                                                PopupManager::CloseType::Close);
    }
    if (Save().mPlayer->DeepLinkTargetDataList.RemoveIf(IsOver) > 0) Save().SavePlayerData();
}
