/*
 * Books what a step of the island's progress gives, and plays the show that belongs to each of its
 * events. UpdateProgressData writes to the save and sends logs without showing anything, while
 * Perform is a coroutine that shows one event and waits until it is over. Both walk the same event
 * data, whose param means something different for each type: a reward, a story, a section or a
 * stage. GiveMissed goes over the steps already passed and adds unique items that the player
 * lacks. SlotOf turns a condition of a step into a small number by asking the save and the
 * island's managers.
 */
#include "analytics/IslandLogs.h"
#include "assets/LocalizeManager.h"
#include "core/define/ActionLog.h"
#include "design/DesignTables.h"
#include "design/companions/MewkinData.h"
#include "design/companions/MirelReportData.h"
#include "design/island/IslandRewardData.h"
#include "design/items/ItemHelper.h"
#include "design/puzzle/RepelStageDatas.h"
#include "engine/objects/Transform.h"
#include "engine/text/Format.h"
#include "guide/stories/StoryDemoManager.h"
#include "island/IslandFocus.h"
#include "island/IslandProgressController.h"
#include "island/IslandProgressManager.h"
#include "island/IslandSectionManager.h"
#include "island/celebrations/IslandMist.h"
#include "island/celebrations/IslandPerformance.h"
#include "island/celebrations/TouristAddPerformanceTimelineController.h"
#include "island/companions/IslandAreaManager.h"
#include "island/designs/IslandDesigns.h"
#include "island/quests/IslandQuests.h"
#include "popups/island/ComingSoonPopup.h"
#include "popups/items/GetItemPopup.h"
#include "save/UserData.h"
#include "save/island/Island.h"
#include "save/items/Item.h"
#include "save/player/Player.h"
#include "save/puzzle/StageSaves.h"
#include "social/FriendManager.h"

// What the events of a step give, and how each of them is shown.

using Kind = IslandData::eProgressType;
using Define::ActionLog::GET_SPOT;

namespace {

bool IsPresent(Kind kind) { return kind == Kind::ReceiveSmallPresent || kind == Kind::ReceiveLargePresent; }
// Whatever isn't a small present counts as a large one, so callers must check IsPresent first.
GET_SPOT SpotOf(Kind present) {
    return present == Kind::ReceiveSmallPresent ? GET_SPOT::IslandPresentSmall : GET_SPOT::IslandPresentBig;
}

// Finds a show below the root of the performances. It is inactive until it is played.
template <class T>
Ref<T> FindShow(const Text& name) {
    const Ref<SceneObject> root = IslandManager::Instance()->PerformanceRoot;
    const Ref<Transform> show = root ? root->GetTransform()->Find(name) : nullptr;
    // Null if the root, the child or the component is missing; the callers then leave the show
    // out.
    return show ? show->GetComponent<T>() : nullptr;
}

// Reports the fight that this step leads to, and that belongs to the next step.
void TellOfFight(const IslandData& table, int32_t progressId) {
    const Text key = table.GetProgressObjectNameFromId(progressId);
    // Steps name the steps they depend on by key, not by number. Each step that holds a fight and
    // lists this key is reported, and FindEvent relies on this list having only steps with such an
    // event.
    for (const auto& next : table.GetEventProgressDataList(Kind::RepelQuest))
        if (next->unlockconditions.Contains(key))
            ActionLog::Send_repel_release({.repel_id = next->FindEvent(Kind::RepelQuest)->param});
}

Shared<IslandRewardData::RewardData> RewardOf(int32_t id) {
    const Shared<IslandRewardData> rewards = GetTables().IslandRewardMasterData;
    return rewards ? rewards->GetRewardData(id) : nullptr;
}

// Adds the heroine's report about a cat that has been helped.
void ReportRescue(int32_t mewkinId) {
    const Shared<MirelReportData> reports = GetTables().MirelReportMasterData;
    const auto report = reports ? reports->MirelReportMewkinIdDict.Get(mewkinId) : nullptr;
    if (!report) return;
    Data::User::Player::IslandMenuSaveData& menu = *Data::UserData::Instance()->mPlayer->IslandMenuData;
    menu.LastClearReportMasterId = report->masterid;
    // The latest report is replaced each time, but an id enters the unconfirmed list only once,
    // even if the same cat is reported again.
    if (!menu.UnConfirmedIdList.Contains(report->masterid)) menu.UnConfirmedIdList.Add(report->masterid);
}

// Chooses the first design for a building whose design the player chooses later, in the story.
void TakeFirstDesign(int32_t story, int32_t progressId) {
    const Ref<StoryDemoManager> stories = StoryDemoManager::Instance();
    // The step is captured by value, so the callback may also run after this function has
    // returned.
    stories->CheckIncludeBuildingSelect(story, {stories, [=](int32_t section, int32_t place) {
                                                    IslandDesigns::TakeFirst(progressId, section, place);
                                                }});
}

} // namespace

// Changes the save and the logs only, and doesn't call SaveAll itself, unlike GiveMissed. A step
// may have several events, and each is handled by its own type.
void IslandProgressManager::UpdateProgressData(int32_t progressId) {
    const Shared<IslandData> table = GetTables().IslandMasterData;
    const Shared<Data::UserData> save = Data::UserData::Instance();
    if (!table) return;
    for (const Event& event : table->GetProgressEventList(progressId)) {
        if (event.eventtypeid == Kind::CompleteSection) {
            save->mIsland->GetInfoPerIslandSelected()->AddPurreletCapacity(event.param);
            // The section's MewkinIcon serves as the id of the cat here, as it does in
            // ShowPresent.
            if (const auto section = mIsland.Sections->GetSectionData(progressId)) ReportRescue(section->MewkinIcon);
        }
        if (event.eventtypeid == Kind::IslandStory) TakeFirstDesign(event.param, progressId);
        if (event.eventtypeid == Kind::RepelQuestPrepare) TellOfFight(*table, progressId);
        if (event.eventtypeid == Kind::BossQuestPrepare)
            ActionLog::Send_monster_release({.stage_id = ToText(event.param)});
        // From here on param is the id of a reward, which holds only for presents.
        if (!IsPresent(event.eventtypeid)) continue;
        const Shared<IslandRewardData::RewardData> reward = RewardOf(event.param);
        if (reward)
            for (const auto& item : reward->itemlist)
                save->mItem->AddItemWithActionLog(item->itemid, item->itemnum, SpotOf(event.eventtypeid), progressId, 0,
                                                  true);
    }
}

// Makes up for unique items of passed steps that aren't in the save. Does nothing while the player
// visits a friend.
void IslandProgressManager::GiveMissed() {
    const Shared<IslandData> table = GetTables().IslandMasterData;
    const Shared<Data::UserData> save = Data::UserData::Instance();
    if (!table || FriendManager::IsVisiting()) return;
    // Only unique items can be judged by their number. An ordinary item may be at 0 because it was
    // spent, and giving it again would multiply it.
    const auto isMissed = [&](int32_t item) {
        return ItemHelper::IsUniqueItem(item) && save->mItem->GetItemNum(item) < 1;
    };
    bool isGiven = false;
    for (const auto& step : table->progressList) {
        if (!save->mIsland->IsPassedProgressId(step->id)) continue;
        for (const Event& event : step->eventlist) {
            const auto reward = IsPresent(event.eventtypeid) ? RewardOf(event.param) : nullptr;
            if (!reward) continue;
            for (const auto& item : reward->itemlist) {
                if (!isMissed(item->itemid)) continue;
                save->mItem->AddItemWithActionLog(item->itemid, item->itemnum, SpotOf(event.eventtypeid), step->id, 0,
                                                  true);
                isGiven = true;
            }
        }
    }
    // Saves once after all steps, and only if something was added.
    if (isGiven) save->SaveAll();
}

Task<> IslandProgressManager::ShowPresent(Event present, int32_t progressId) {
    // Reads the same reward as UpdateProgressData, but only to list it; the items themselves are
    // added there.
    const Shared<IslandRewardData::RewardData> reward = RewardOf(present.param);
    if (!reward) co_return;
    List<WinEntry> items = List<WinEntry>::Empty();
    for (const auto& item : reward->itemlist) items.Add({.ItemId = item->itemid, .Num = item->itemnum});

    Text title = LocalizeManager::GetWording("COMMON_GET_PROGRESS_PRESENT_TITLE");
    // The title of a large present has room for a name. It is filled with that of the section's
    // cat, and the wording stays as it is if the section or the cat isn't found.
    if (present.eventtypeid == Kind::ReceiveLargePresent) {
        title = LocalizeManager::GetWording("COMMON_GET_PROGRESS_PRESENT_RARE_TITLE");
        const auto section = mIsland.Sections->GetSectionData(progressId);
        const Shared<MewkinData> mewkins = GetTables().MewkinMasterData;
        if (const auto mewkin = section && mewkins ? mewkins->GetMewkinInfo(section->MewkinIcon) : nullptr)
            title = Format(title, mewkin->LocalizeMewkinName());
    }
    co_await GetItemPopup::ShowAndCount(items, title, PopupManager::CloseType::Close);
}

// The place and the section may each be missing, so every case checks what it uses and leaves out
// the rest. The event is taken by value because the coroutine goes on over many frames.
Task<> IslandProgressManager::Perform(Event event, int32_t progressId) {
    const Ref<IslandProgressController> place = GetProgressController(progressId);
    const auto section = mIsland.Sections->GetSectionData(progressId);
    switch (event.eventtypeid) {
        case Kind::ObjectControl:
            if (place) co_await place->PerformObjectControl();
            break;
        case Kind::DirtyToUnderConstruction:
        case Kind::UnderConstructionToCompletion:
            // Both construction events share the way of the camera: it goes to the place before
            // the change and is released after it.
            if (place) {
                constexpr float ToSeeBuilders = 0.7f;
                co_await mIsland.Focus->GoToProgress(*place, ToSeeBuilders);
            }
            if (section && event.eventtypeid == Kind::DirtyToUnderConstruction) {
                co_await section->PerformDirtyToUnderConstruction(event.param, place);
            } else {
                // Uses ObjectControl and not PerformObjectControl, because the camera is already
                // here and would otherwise be sent and brought back twice.
                if (place) co_await place->ObjectControl();
                if (section) co_await section->PerformUnderConstructionToCompletion(event.param);
            }
            if (place) mIsland.Focus->AfterFocusProgressPerform(*place);
            break;
        case Kind::SectionUniquePeform:
            if (section) co_await section->UniquePerform(event.param, place);
            break;
        case Kind::ClearMyst:
        // Both events take the same path, with param as the id of the section that opens.
        case Kind::ReleaseNextSection: co_await ReleaseNextSection(progressId, event.param); break;
        case Kind::AddMewkinNormal:
        case Kind::CompleteSection: {
            const auto arrival = FindShow<TouristAddPerformanceTimelineController>("Arrival");
            if (!arrival) break;
            if (event.eventtypeid == Kind::AddMewkinNormal) co_await arrival->AddVisitors(event.param);
            else co_await arrival->PlayTimelineRoutine(progressId);
            break;
        }
        case Kind::ReleaseNextArea:
            // Sets up the areas anew, where LetViewGoOn only updates which are released. In both,
            // the bounds of the view come after the areas.
            if (mIsland.IslandAreaManager) mIsland.IslandAreaManager->InitArea();
            mIsland.Focus->InitIslandBounds();
            break;
        case Kind::ReleaseArea:
        case Kind::CompleteArea:
        case Kind::IslandComplete: {
            // Later lands have shows of their own, with their number.
            const Text number = event.param > 0 ? ToText(event.param) : Text();
            // The name of the object is the event's name plus the number: ReleaseArea with param 2
            // looks for "ReleaseArea2", and with 0 for "ReleaseArea".
            const auto show = FindShow<IslandPerformance>(EnumName(event.eventtypeid) + number);
            if (!show) break;
            // Widens the range before the show starts, so that the camera may already reach the
            // new land during it.
            LetViewGoOn();
            co_await show->Perform();
            // The show may have been destroyed while it was awaited, so it is checked again before
            // it is hidden.
            if (show) show->GetSceneObject()->SetActive(false);
            break;
        }
        case Kind::ComingSoon: co_await ComingSoonPopup::Show(ComingSoonPopup::Type::Story); break;
        case Kind::AppearDrubbo: co_await mIsland.Quests->AppearDrubbo(progressId); break;
        // Only sets a flag and ends at once; the same goes for the boss below.
        case Kind::RepelQuestPrepare: mIsland.Quests->IsForceRepelOpen = true; break;
        case Kind::BossQuestPrepare: mIsland.Quests->IsForceBossOpen = true; break;
        case Kind::IslandStory:
        case Kind::ForceIslandStory: co_await StoryDemoManager::ShowIslandStory(event.param, progressId); break;
        // Other types have nothing to show. Among them are RepelQuest, BossQuest and the checks,
        // whose param SlotOf reads.
        default: break;
    }
}

// Extends the camera's range to what this step has opened.
void IslandProgressManager::LetViewGoOn() const {
    if (mIsland.IslandAreaManager) mIsland.IslandAreaManager->UpdateReleased();
    mIsland.Focus->InitIslandBounds();
}

Task<> IslandProgressManager::ReleaseNextSection(int32_t progressId, int32_t sectionId) {
    const Ref<IslandProgressController> place = GetProgressController(progressId);
    // The place must look finished before the camera leaves it. If an earlier event of the step
    // has already played the change, it isn't played a second time.
    if (place && !place->HasChanged()) co_await place->ObjectControl();
    const auto section = mIsland.Sections->GetSectionDataFromSectionId(sectionId);
    const auto first = section ? GetProgressController(section->StartProgressNo) : nullptr;
    // Without a section or a place where it starts, there is nowhere to go, and the view stays as
    // it was.
    if (!first) co_return;
    // Must come before the camera moves, since the next section may lie outside the range allowed
    // until now.
    LetViewGoOn();
    co_await mIsland.Focus->GoToProgress(*first);
    co_await IslandMist::Clear(section);
    // Leaves the cleared section in view for a second before the next event.
    co_await Seconds(1);
}

// Chooses a slot from the condition's number and the params of the step's events. In most cases 0
// stands for fulfilled and a higher number for what is still lacking.
size_t IslandProgressManager::SlotOf(const List<Event>& events, int32_t condition) {
    const auto param = [&](Kind kind) {
        const Event* first = events.Find([=](const Event& event) { return event.eventtypeid == kind; });
        // The first event of the type counts, and 0 is used if the step has none.
        return first ? first->param : 0;
    };
    const auto isWon = [](int32_t stage) {
        return Data::UserData::Instance()->mStages->GetPuzzleStageSave(stage)->IsClear();
    };
    switch (condition) {
        case 1: {
            const Shared<RepelStageDatas> repels = GetTables().RepelStageMasterData;
            const auto repel = repels ? repels->datas.Get(param(Kind::RepelQuest)) : nullptr;
            // The param leads to a fight, and the fight to the puzzle stage whose save is asked. A
            // fight that isn't in the table counts as not won and gives 1.
            return repel && isWon(repel->puzzleStageId) ? 0 : 1;
        }
        case 2: {
            const int32_t area = param(Kind::CheckKeyItemComplete);
            const Ref<IslandAreaManager> areas = IslandManager::Instance()->IslandAreaManager;
            // Three outcomes, from least to most done: 2 while key items are lacking or there is
            // no area manager, 1 if they are complete but the area isn't set, and 0 if both hold.
            if (!areas || !areas->CheckKeyItemCompleteArea(area)) return 2;
            return areas->IsAreaSetting(area) ? 0 : 1;
        }
        case 3: return IslandManager::Instance()->Sections->IsAreaComplete(param(Kind::CheckAreaComplete)) ? 0 : 1;
        case 4: {
            const int32_t place = param(Kind::CheckDrubboAppear);
            // The other way round from the cases above: 1 if one has been cleared, 0 if none has.
            return IslandManager::Instance()->Quests->CheckAnyOneClearDrubbo(place) ? 1 : 0;
        }
        case 5: return isWon(param(Kind::BossQuest)) ? 0 : 1;
        // An unknown condition gives the same slot as a fulfilled one.
        default: return 0;
    }
}
