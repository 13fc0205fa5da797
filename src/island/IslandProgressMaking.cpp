/*
 * Carries one chosen step of the island from the checks through payment and save to its show.
 * IslandMakeProgress lets the player pick a design, creates a Show, records the step and its price
 * in one block without a suspension, and then awaits the events, the released steps, the
 * congratulations and the quests in turn. IslandMakeProgressFromTheMiddle takes a similar path
 * without design, price or log. Show sets the flags of IslandManager that tell whether another
 * step may begin, and its destructor lowers them and refreshes the island on every way out of the
 * coroutine.
 */
#include "island/IslandProgressMaking.h"

#include "analytics/IslandLogs.h"
#include "analytics/ItemLogs.h"
#include "analytics/MenuLogs.h"
#include "assets/AddressableKeyEnum.h"
#include "assets/ODRManager.h"
#include "assets/SoundManager.h"
#include "core/Attempt.h"
#include "core/DateTimeUtil.h"
#include "core/RaisedFlag.h"
#include "core/define/ActionLog.h"
#include "core/define/Item.h"
#include "design/DesignTables.h"
#include "design/island/IslandData.h"
#include "engine/draw/Camera.h"
#include "engine/objects/Transform.h"
#include "guide/tutorials/FunctionReleaseManager.h"
#include "island/IslandCameraWeatherStormController.h"
#include "island/IslandFocus.h"
#include "island/IslandProgressController.h"
#include "island/IslandProgressManager.h"
#include "island/IslandSectionManager.h"
#include "island/NextProgressMarkers.h"
#include "island/companions/IslandAreaManager.h"
#include "island/companions/IslandCompanions.h"
#include "island/creatures/IslandCreatures.h"
#include "island/designs/IslandDesigns.h"
#include "island/designs/IslandEditModeData.h"
#include "island/quests/IslandQuests.h"
#include "island/tapevents/IslandTapEventManager.h"
#include "popups/island/EpisodeClearPopup.h"
#include "popups/island/IslandRankUpPopup.h"
#include "save/UserData.h"
#include "save/analytics/ActiionLogSaves.h"
#include "save/island/Island.h"
#include "save/items/Item.h"
#include "social/FriendManager.h"
#include "social/UserDataManager.h"

using Released = Data::User::Island::ReleasedSteps;

namespace {

// Steps that pass together with the one that was made, in the order in which they are shown.
constexpr struct {
    // Pointers to members pair each mark with its own list, so that PerformReleased can treat the
    // pairs in one loop. The order of the rows is the order of play.
    bool Released::*Mark;
    List<int32_t> Released::*Steps;
} s_Chains[] = {
    {&Released::IsReleaseNextSection, &Released::ProgressReleaseNextSectionList},
    {&Released::IsReleaseDrubbo, &Released::ProgressReleaseDrubboList},
    {&Released::IsForceProgress, &Released::ProgressForceProgressList},
    {&Released::IsForceMirel, &Released::ProgressForceMirelProgressList},
};

Data::UserData& Save() { return *Data::UserData::Instance(); }

} // namespace

// Exists while a step is shown, and lets the player go on however that ends. If the show doesn't move the camera, the
// player can begin the next step at once.
struct IslandProgressMaking::Show {
    Show(IslandManager& island, int32_t id) : Island(island), Id(id) {
        const Ref<IslandProgressController> place = island.Progress->GetProgressController(id);
        // A step without a place in the scene counts as one that holds the camera.
        HoldsCamera = !place || place->IsFixedFocus;
        island.Making->MakeProgressNext = id;
        island.mIsMakeProgress = HoldsCamera;
        // Only raises the flag: a step that holds the camera must not lower it while one without
        // focus is still in the list.
        island.mIsMakeProgressNoFocus |= !HoldsCamera;
        island.RunningProgressList.Add(id);
        // Keeps the frame rate up, although nobody touches the screen.
        ODRManager::Instance()->Enter(ODRManager::Mode::Event);
    }
    // Runs after a normal end, an early co_return, an exception and the destruction of a suspended
    // coroutine alike. The list and the flags come first, so that the updates below already find
    // the step finished.
    ~Show() {
        Island.RunningProgressList.Remove(Id);
        // Shows without focus can overlap. If 5 and 8 are running and 5 ends, 8 is still in the
        // list, so the flag and the frame rate mode stay until 8 ends too.
        if (Island.RunningProgressList.IsEmpty()) {
            Island.mIsMakeProgressNoFocus = false;
            ODRManager::Instance()->Enter(ODRManager::Mode::Island);
        }
        // A show that didn't hold the camera leaves this flag alone, as it may belong to another
        // show that does.
        if (HoldsCamera) Island.mIsMakeProgress = false;
        Island.Making->MakeProgressNext = 0;
        const auto updateArea = [this] {
            if (Island.IslandAreaManager) Island.IslandAreaManager->UpdateReleased();
            Island.Focus->InitIslandBounds();
        };
        const auto updateSections = [this] {
            Island.Sections->UpdateFacilityEventController();
            Island.Sections->UpdateWays(false);
            Island.Sections->UpdateSection(Id);
        };
        const auto updateStorm = [this] {
            if (const auto storm = IslandCameraWeatherStormController::Of(Island)) storm->CheckAndCreateStorm();
        };
        const auto updateMarkers = [this] {
            Island.Markers->BeginRound();
            Island.Markers->UpdateProgressUI();
        };
        const auto updateCats = [this] {
            Island.Companions->Update();
            Island.Companions->Greet(Id, false);
        };
        const auto updateFinds = [] {
            if (IslandTapEventManager::HasInstance()) IslandTapEventManager::Instance()->CheckUpdateTapEvent();
            if (IslandCreatures::HasInstance()) IslandCreatures::Instance()->InitEnvironmentBiologyBot();
        };
        Attempt("After a step of the island", updateArea, updateSections, updateStorm, updateMarkers, updateCats,
                updateFinds, [] { FunctionReleaseManager::Instance()->ReleaseFunctions(); });
    }
    Show(const Show&) = delete;

    IslandManager& Island;
    int32_t Id;
    bool HoldsCamera = true;
};

// Without the table the answer is no. A price equal to the player's acorns is enough: with 30
// acorns a step for 30 can be made, and 0 are left.
bool IslandProgressMaking::IsEnoughAcornForProgress(int32_t id) const {
    const Shared<IslandData> table = GetTables().IslandMasterData;
    return table && Save().mItem->Acorn() >= table->GetProgressPrice(id);
}

Task<bool> IslandProgressMaking::IslandMakeProgress(int32_t id) {
    const Shared<IslandData> table = GetTables().IslandMasterData;
    // The table is tested first, because Pay and SendProgressActionLog read it later without a
    // test of their own.
    if (!table || !table->GetProgressDataFromId(id) || Save().mIsland->IsPassedProgressId(id)) co_return false;
    if ((mIsland.mIsMakeProgress && !mIsland.mIsMakeProgressNoFocus) || !IsEnoughAcornForProgress(id)) co_return false;

    const Ref<IslandEditModeData> site = mIsland.Designs->SiteOf(id);
    // Stays -1 for a step without a site, where Take isn't called. With a site, a negative answer
    // ends the step before anything is paid or saved.
    int32_t design = -1;
    if (site) {
        const RaisedFlag undecided(IsUndecided), choosing(mIsland.mIsMakeProgress); // no other step can begin meanwhile
        design = co_await mIsland.Designs->SelectDesign(id, site);
        if (design < 0) co_return false;
    }

    // Lives until the coroutine ends. The scope of the two RaisedFlags is over by now, so they
    // can't undo what the constructor sets.
    const Show show(mIsland, id);
    {
        // Saves before the show, which may be interrupted at any moment and isn't played again.
        const Data::UserData::Together together;
        // A failed Take leaves before the step is recorded or paid. The destructor of show still
        // runs.
        if (site && !IslandDesigns::Take(id, *site, design)) co_return false;
        Save().mActionLogSaves->UpdateIslandProgress(id);
        mIsland.Progress->UpdateProgressData(id);
        Save().mIsland->SetProgress(0, id, false);
        // Belongs in the same block as SetProgress: nothing suspends between them, so the
        // coroutine can't be dropped with the step recorded but not paid.
        Pay(id);
    }
    Save().MirrorSave();
    // Must follow Pay, because the log reads the acorns that are left and adds the price to get
    // the amount before.
    SendProgressActionLog(id);
    FriendManager::SendPutMeIsland();

    mIsland.Markers->DestroyNextProgressUI(id);
    mIsland.Sections->UpdateWays(true);
    co_await mIsland.Progress->PerformProgress(id);
    // Left out for a step without focus, during which the player may already be making another
    // one.
    if (show.HoldsCamera) {
        co_await PerformReleased();
        co_await Celebrate(id);
        co_await mIsland.Quests->Arrive(id);
    }
    if (table->GetProgressObjectNameFromId(id) == "S0000_02")
        ActionLog::Send_step(
            {.step = Define::ActionLog::STEP::ISLAND_FIRST_TASK, .place = Define::ActionLog::TutorialPlace::Island});
    co_return true;
}

Task<> IslandProgressMaking::IslandMakeProgressFromTheMiddle(int32_t id, int32_t indexFromTheMiddle) {
    // The only test here: it keeps a step from being recorded twice. Acorns and camera aren't
    // checked, as nothing is paid.
    if (Save().mIsland->IsPassedProgressId(id)) co_return;
    const Show show(mIsland, id);
    {
        const Data::UserData::Together together;
        mIsland.Progress->UpdateProgressData(id);
        Save().mIsland->SetProgress(0, id, false);
    }
    Save().MirrorSave();
    FriendManager::SendPutMeIsland();
    mIsland.Markers->DestroyNextProgressUI(id);
    mIsland.Sections->UpdateWays(true);
    mIsland.Quests->UpdateSections();
    // The index counts from 0 in the whole event list of the step, so 3 starts with the fourth
    // event.
    co_await mIsland.Progress->PerformProgress(id, indexFromTheMiddle);
    co_await PerformReleased();
    co_await Celebrate(id);
    co_await mIsland.Quests->Arrive(id);
}

void IslandProgressMaking::Pay(int32_t id) const {
    const int32_t price = GetTables().IslandMasterData->GetProgressPrice(id);
    // A free step makes no sound and shows no effect.
    if (price < 1) return;
    SoundManager::Instance()->Play(AddressableKeyEnum::RC_SE_068, {.Volume = 50});
    SoundManager::Instance()->Play(AddressableKeyEnum::RC_SE_020);
    Save().mItem->AddAcorn(-price);
    const Ref<IslandProgressController> place = mIsland.Progress->GetProgressController(id);
    // The acorns are already taken here, so a missing place, root or camera costs only the effect
    // and not the payment.
    if (!place || !mIsland.mEffectTemporaryRoot || !mIsland.Camera || !UserDataManager::IsExist()) return;
    constexpr float BeforeHouses = 6;
    const Vector3 icon = place->GetProgressIconPosition();
    // Has length 1 and points from the icon to the camera. With the icon at 0, 0, 0 and the camera
    // at 0, 0, 20 the effect is placed at 0, 0, 6.
    const Vector3 view = (mIsland.Camera->GetTransform()->Position() - icon).Normalized();
    const Ref<UserDataManager> effects = UserDataManager::Instance();
    // Started as a routine and not awaited, so that the save doesn't wait for the effect.
    effects->StartRoutine(effects->ConsumeAcorn(price, mIsland.mEffectTemporaryRoot->GetTransform(),
                                                icon + view * BeforeHouses, Vector3::One));
}

// Marks are lowered and lists taken out before anything is awaited, so an interrupted show isn't
// repeated, and steps added during the play don't disturb the loop that is running.
Task<> IslandProgressMaking::PerformReleased() {
    Released& released = Save().mIsland->Released;
    if (std::exchange(released.IsForceStory, false))
        co_await mIsland.Progress->PerformProgress(Save().mIsland->GetProgressNow());
    for (const auto& [mark, steps] : s_Chains) {
        // A list whose mark is down stays untouched in the save.
        if (!std::exchange(released.*mark, false)) continue;
        const List<int32_t> chain = std::exchange(released.*steps, List<int32_t>::Empty());
        for (const int32_t next : chain) co_await mIsland.Progress->PerformProgress(next);
    }
}

// The story of the step may already have shown the first dialog.
Task<> IslandProgressMaking::Celebrate(int32_t id) const {
    // A negative id means that the step doesn't end a section.
    if (mIsland.Sections->GetSectionIdIfEndProgress(id) < 0) co_return;
    co_await EpisodeClearPopup::ShowOnce();
    co_await IslandRankUpPopup::ShowIfDue();
}

void IslandProgressMaking::SendProgressActionLog(int32_t id) const {
    const Shared<IslandData> table = GetTables().IslandMasterData;
    const auto section = mIsland.Sections->GetSectionData(id);
    // The price is already gone from left: with 70 left and a price of 30 the log gets 100 before
    // and 70 after.
    const int32_t price = table->GetProgressPrice(id), left = Save().mItem->Acorn();
    int32_t passed = 0, paid = 0, priced = 0;
    // Without section data the list is empty, and all three counters stay 0.
    for (const auto& step :
         section ? table->ProgressGroupDic.Get(section->MissionKeyword) : List<Shared<IslandData::ProgressData>>()) {
        const bool isPassed = Save().mIsland->IsPassedProgressKey(step->objectname);
        // Free steps count in passed, but not in the rate. If two free steps and one of three
        // priced steps are passed, passed is 3, paid is 1 and priced is 3.
        passed += isPassed;
        priced += step->price > 0;
        paid += isPassed && step->price > 0;
    }
    ActionLog::Send_item_uses({.item_id = Define::Item::Id::Acorn,
                               .use_num = price,
                               .num_before = left + price,
                               .num_after = left,
                               .source = Define::ActionLog::USE_SPOT::IslandTaskClear,
                               .source_id1 = id,
                               .use_id = DateTimeUtil::NowSeconds(),
                               .play_id = ""});
    // The rate is rounded to three decimals: 1 of 3 gives 333 / 1000 = 0.333. A section without
    // priced steps gives 0 instead of a division by zero.
    ActionLog::Send_island_task({.task_id = id,
                                 .task_name = table->GetProgressObjectNameFromId(id),
                                 .section_progress = passed,
                                 .section_progress_rate = priced ? std::nearbyint(1000.0 * paid / priced) / 1000 : 0,
                                 .acorn_use = price,
                                 .acorn_num = left});
    if (table->IsIncludeEventType(id, IslandData::eProgressType::CompleteSection)) ActionLog::Send_island_section();
}
