/*
 * Pays out a tapped event and plays what belongs to it. StartTapEvent reads the event from
 * RequestTapEventId, branches on its type and clears the request at the end, so ShowPresent can
 * look the event up while a story runs. What is given is saved through SaveGains before any sound,
 * story or popup starts. Monsters give nothing here: MeetMonster only prepares their stage, and
 * ShowBossQuestReward later shows what was left in TapEventGain::LastTrophy.
 */
#include "analytics/IslandLogs.h"
#include "analytics/ItemLogs.h"
#include "assets/AddressableKeyEnum.h"
#include "assets/LocalizeManager.h"
#include "assets/SoundManager.h"
#include "design/DesignTables.h"
#include "design/island/IslandTapEventRewardData.h"
#include "events/MissionManager.h"
#include "guide/stories/StoryDemoManager.h"
#include "island/IslandGains.h"
#include "island/IslandInputManager.h"
#include "island/IslandManager.h"
#include "island/quests/IslandQuests.h"
#include "island/tapevents/IslandTapEventManager.h"
#include "island/tapevents/IslandTapEventUI3D.h"
#include "popups/items/GetItemPopup.h"
#include "puzzle/results/Gains.h"
#include "puzzle/results/TapEventGain.h"
#include "save/UserData.h"
#include "save/items/Item.h"
#include "save/puzzle/StageSaves.h"
#include "ui/missions/AchievementManager.h"

// What happens when the player has touched something that gives.
using Type = IslandTapEventData::eEventType;
using Open = IslandTapEventUI3D::EMPTYOPENANIMREQUEST;

namespace {

enum How : int32_t { ByStory, ByTouch, WithOthers }; // for the analytics

Data::UserData& Save() { return *Data::UserData::Instance(); }

// Called once for each find, also when several are taken together, so four finds add four to the
// mission and to the achievement.
void Count() {
    const Ref<AchievementManager> achievements = AchievementManager::Instance();
    constexpr auto Presents = static_cast<int32_t>(AchievementManager::eConditionTypeInApp::PRESENT_FROM_RESIDENT);
    MissionManager::Instance()->Count(MissionManager::KIND::TAPEVENT_CLEAR);
    achievements->SetProgress(Presents, achievements->GetProgress(Presents) + 1, false);
}

// Adds an item to the list, which has one entry for each kind.
void AddTo(List<WinEntry>& all, const WinEntry& item) {
    // Two of an item followed by three of the same make one entry of five. A new entry takes over
    // only the id and the number, so the merged list doesn't carry the rarity.
    WinEntry* known = all.Find([&](const WinEntry& entry) { return entry.ItemId == item.ItemId; });
    if (known) known->Num += item.Num;
    else all.Add({.ItemId = item.ItemId, .Num = item.Num});
}

// Saves at once, so that nothing is given twice if the game ends.
void SaveGains() {
    ActionLog::SendGetItemInfos();
    // Needs its name: a temporary would end on this line, while this one lives until the three
    // saves below are done.
    const Data::UserData::Together together;
    Save().SaveItemData();
    Save().SaveMissionData();
    Save().SaveIslandData();
}

} // namespace

Task<bool> IslandTapEventManager::StartTapEvent() {
    const Shared<TapEventInfo> event = FindInfo(RequestTapEventId);
    bool plays = false;
    if (event && IsAvailable(event->id)) switch (event->eventtype) {
            case Type::Mewkin: co_await MeetCompanion(event); break;
            case Type::BossQuest: plays = co_await MeetMonster(event); break;
            default: Collect(*event);
        }
    // Reached from each branch, and also if the id is unknown or the find isn't ready. Otherwise
    // the request would stay set and the input wouldn't be enabled here.
    EndTapEvent();
    co_return plays;
}

void IslandTapEventManager::EndTapEvent() {
    RequestTapEventId = -1;
    IslandInputManager::Instance()->EnableInput();
}

void IslandTapEventManager::Collect(const TapEventInfo& event) {
    constexpr int32_t Rarest = 3;
    const WinEntry item = TapEventGain::Take(event, ByTouch, false);
    Count();
    SaveGains();
    const Ref<IslandTapEventUI3D> mark = MarkOf(event.id);
    // The item is given and saved by now. Without a mark, only the sound and the flight are left
    // out.
    if (!mark) return;
    SoundManager::Instance()->Play(item.Rarity == Rarest ? AddressableKeyEnum::RC_SE_292
                                                         : AddressableKeyEnum::RC_SE_019);
    mark->ViewGetItem();
    IslandGains::Fly(item.ItemId, item.Num, mark->GetSceneObject());
    // Only a request. The mark plays it in its own OnLateUpdate, once its empty side shows.
    mark->EmptyOpenAnimRequest = Open::DELAY_OPEN;
}

// Gives everything and ends the event before its story, which may be interrupted at any moment.
Task<> IslandTapEventManager::MeetCompanion(Shared<TapEventInfo> event) {
    const Shared<IslandTapEventRewardData> table = GetTables().IslandTapEventRewardMasterData;
    if (const auto reward = table ? table->GetTapEventReward(event->rewardid) : nullptr)
        for (const auto& item : reward->itemlist)
            Gains::Give(item->itemid, item->itemnum, Gains::GET_SPOT::TAP_EVENT, event->id, false);
    ActionLog::Send_tap_event_receive(
        {.tap_event_id = event->id, .tap_event_type = event->eventtype, .type = static_cast<int32_t>(ByStory)});
    // Makes IsAvailable false for this event, so a tap after an interrupted story can't give the
    // items again.
    Save().mIsland->SetClearTapEvent(event->id);
    SaveGains();
    // The story may call ShowPresent, which sets this. If it were still true from an earlier
    // companion, the call at the end would be left out and the player wouldn't see the items.
    m_HasShownPresent = false;
    for (const int32_t story : {event->startstoryid, event->endstoryid})
        if (story > 0) co_await StoryDemoManager::ShowIslandStory(story);
    // Takes away only the object on the island. RequestTapEventId stays set until EndTapEvent, so
    // ShowPresent can still find the event below.
    RemoveTapEvent(event->id);
    if (!m_HasShownPresent) co_await ShowPresent(LocalizeManager::GetWording("TAPEVENT_GET_ALL_POPUP"));
}

// Builds the list anew from the reward table, the same one that MeetCompanion gives from.
Task<> IslandTapEventManager::ShowPresent(Text title) {
    List<WinEntry> items = List<WinEntry>::Empty();
    const Shared<TapEventInfo> event = FindInfo(RequestTapEventId);
    const Shared<IslandTapEventRewardData> table = GetTables().IslandTapEventRewardMasterData;
    if (const auto reward = event && table ? table->GetTapEventReward(event->rewardid) : nullptr)
        for (const auto& item : reward->itemlist) items.Add({.ItemId = item->itemid, .Num = item->itemnum});
    if (items.IsEmpty()) co_return; // the story wasn't started by a tap
    // Set before the wait, so that the present counts as shown even while the popup is still open.
    m_HasShownPresent = true;
    co_await GetItemPopup::ShowAndCount(items, title, PopupManager::CloseType::Close);
}

Task<bool> IslandTapEventManager::MeetMonster(Shared<TapEventInfo> event) {
    // An id of 0 or less means that there is no stage, and the offer isn't made. The same id names
    // the offer and the stage save that is reset below.
    if (event->repelid <= 0 || !co_await IslandQuests::OfferBoss(event->repelid)) co_return false;
    const auto result = Data::UserData::Instance()->mStages->GetPuzzleStageSave(event->repelid);
    result->SetScore(0); // the monster pays each time that it comes back
    result->SetStar(0);  // before the flags, which also hold the stars
    result->SetFlags(0);
    co_return true;
}

Task<> IslandTapEventManager::ShowBossQuestReward() {
    // Copied and emptied before the first wait, so that a second call during the popup doesn't
    // show the same trophy again.
    const TapEventGain::Trophy trophy = TapEventGain::LastTrophy;
    TapEventGain::LastTrophy = TapEventGain::Trophy();
    if (trophy.Item.ItemId <= 0) co_return;
    co_await GetItemPopup::Show({trophy.Item}, LocalizeManager::GetWording("COMMON_GET_PRESENT_REPEL_QUEST"),
                                PopupManager::CloseType::Close);
    // Looked up only after the popup has closed, as the mark may have gone in the meantime.
    if (const Ref<IslandTapEventUI3D> mark = MarkOf(trophy.EventId)) mark->EmptyOpenAnimRequest = Open::OPEN;
}

// Uses the same filter and the same merging as GetAllEnableTapEventRewards, so the two lists match
// as long as no find becomes ready in between.
List<WinEntry> IslandTapEventManager::ShowAllEnableTapEventRewards() const {
    List<WinEntry> all = List<WinEntry>::Empty();
    for (const int32_t id : TapEventObjectList.Keys())
        if (IsCollectable(id)) AddTo(all, TapEventGain::Offered(id));
    return all;
}

List<WinEntry> IslandTapEventManager::GetAllEnableTapEventRewards() {
    List<WinEntry> all = List<WinEntry>::Empty();
    for (const int32_t id : TapEventObjectList.Keys()) {
        if (!IsCollectable(id)) continue;
        // IsCollectable has just found this event, so FindInfo isn't null here.
        AddTo(all, TapEventGain::Take(*FindInfo(id), WithOthers, false));
        Count();
    }
    // One save covers all finds of the loop. If none was ready, nothing is written.
    if (!all.IsEmpty()) SaveGains();
    return all;
}
