/*
 * Holds a table of replaceable functions through which lower-level code reaches subsystems that it
 * doesn't include. The constructor gives each entry a harmless default, and GetHooks hands out the
 * shared table, in which the owning subsystem overwrites entries by plain assignment. Callers go
 * through the table at the time of the call, so they get the default before the assignment and the
 * real answer after it, without having to test whether an entry is set.
 */
#include "core/Hooks.h"

#include "core/define/LocalSettingFlag.h"
#include "engine/draw/Camera.h"
#include "engine/values/Random.h"
#include "engine/values/Static.h"

// A new hook needs a default here, because calling an empty std::function throws. Defaults mostly
// mean no, none or nothing done, but some carry a convention that callers depend on: -1 stands for
// no section or no count, FindIslandSection leaves its two references untouched, so callers must
// initialize them, and PutActionLog returns false without ever calling the callback. Keep the
// entries in the order of their declaration, which is the order in which they are initialized.
Hooks::Hooks()
    : Language([] { return LANGUAGE::ENGLISH; }),
      PlayerLanguage([] { return nullptr; }),
      SaveLanguage([](LANGUAGE) {}),
      IsRemoteDataLoaded([] { return false; }),
      GetWording([](const Text&) { return Text(""); }),
      OtherFlag([](Define::OtherFlag::Id) { return false; }),
      Option([](Define::LocalSettingFlag::Id flag) {
          using Define::LocalSettingFlag::Id;
          // These three options start switched on; others read as off until the real function is
          // set.
          return flag == Id::UseBGM || flag == Id::UseSE || flag == Id::Vibration;
      }),
      SupportId([] { return Text(); }),
      UserName([] { return Text(""); }),
      CountryCode([] { return Text(""); }),
      RirePowerMasterData([] { return nullptr; }),
      RirePowerRank([] { return 0; }),
      IsEventCompleted([](Define::Stage::EventType) { return false; }),
      CollaboCodeSave([](const Text&) { return nullptr; }),
      IsMissionGroupCleared([](int32_t) { return false; }),
      DailyMissions([](int32_t) { return nullptr; }),
      StorePrice([](const Text&) { return nullptr; }),
      SubscriptionPrice([] { return 0.f; }),
      SavedMewkinCount([] { return nullptr; }),
      FriendCount([] { return nullptr; }),
      PuzzleFrameRate([] { return 60; }),
      EventDataId([](Define::Stage::EventType) { return Nullable<int32_t>(); }),
      PuzzleRandom(static_cast<int (*)(int, int)>(Random::Range)),
      IsMasterQuestStage([] { return false; }),
      IsStageEditorTestPlay([] { return false; }),
      SetIslandCameras([](Ref<Camera>, Ref<Camera>) {}),
      IsFriendMode([] { return false; }),
      IsPassedByFriend([](int32_t) { return false; }),
      BuildingsOfFriend([] { return Dict<int32_t, Dict<int32_t, int32_t>>(); }),
      CheckNewMewkinPictureBook([] {}),
      GetOpeningSkipState([] { return ABTestManager::OpeningSkipState(); }),
      EnableOpeningSkip([](ABTestManager::OpeningSkipTiming) {}),
      LogDataCorruption([](int32_t) {}),
      SendLogs([] {}),
      LogUserSegment([](int32_t, const Text&, int32_t) {}),
      LogABTestGroup([](ABTestManager::Kind, ABTestManager::Group, int64_t, int64_t) {}),
      LogItemGet([](const ItemGetLog&) {}),
      LogStep([](Define::ActionLog::STEP, Define::ActionLog::TutorialPlace) {}),
      LogTicketRefill([](int32_t, int32_t) {}),
      LogPresent([](const Text&, int32_t, int64_t) {}),
      LogSubQuestAdded([](int32_t, int32_t) {}),
      LogSubQuestFinished([](int32_t, int32_t) {}),
      LogNewBuilding([](int32_t) {}),
      LoadPurchases([] {}),
      PutActionLog([](const Text&, const List<std::pair<Text, Text>>&, const Callback<bool>&) { return false; }),
      PlayedStageType([] { return Define::Stage::StageType(); }),
      PlayedEvent([] { return Define::Stage::EventType(); }),
      PlayedSubQuestSection([] { return -1; }),
      EventPlayCount([](Define::Stage::EventType) { return -1; }),
      CountPlayForEvents([](Define::Stage::StageType) {}),
      LivesToShow([] { return 0; }),
      UpdateIslandEditor([] {}),
      IslandCamera([] { return Ref<Camera>(); }),
      HasIsland([] { return false; }),
      FindIslandSection([](int32_t, int32_t&, int32_t&) {}),
      SectionCompletedBy([](int32_t) { return -1; }),
      IsSectionProgressing([] { return false; }),
      UpdateIslandProgress([](int32_t) {}),
      CanPlaySubQuestStory([] { return true; }),
      PlaySubQuestStory([](int32_t, int32_t) {}),
      FindSchedule([](const Text&) { return nullptr; }),
      CoopMonsterBattleESData([] { return nullptr; }),
      CoopMonsterBattleNSData([] { return nullptr; }),
      SearchEventData([] { return nullptr; }),
      FashionFortuneData([] { return nullptr; }),
      LogTrialData([] { return nullptr; }),
      IsEventTicketPending([](Define::Schedule::EVENTTYPE, int32_t) { return false; }),
      PlayedStageNumber([] { return 0; }),
      IsPlayedStageHard([] { return false; }),
      LogTrialPoint([](const Data::User::EventLogTrialSave&, int32_t) {}),
      LogTrialGauge([](const Data::User::EventLogTrialSave&, int32_t, int32_t, int32_t) {}) {}

// Returns a reference, so assigning to a member changes the answer for whoever calls it next. A
// copy of the table would keep the functions it had when it was made and miss later assignments.
Hooks& GetHooks() {
    // Being local, it is constructed at the first call, so it doesn't depend on the order in which
    // the globals of different source files are initialized.
    static Static<Hooks> s_Hooks;
    return s_Hooks;
}
