#pragma once

#include "core/ItemGetLog.h"
#include "core/Language.h"
#include "engine/async/Callback.h"

namespace engine {
class Camera;
}
struct EventCoopMonsterBattleESData;
struct EventCoopMonsterBattleNSData;
struct EventFashionFortuneData;
struct EventLogTrialData;
struct EventSearchEventData;
struct MissionDatas;
struct RirePowerData;
namespace tavro_App_API {
struct Schedule;
}
namespace ABTestManager {
enum class Kind : int32_t;
enum class Group : int32_t;
enum class OpeningSkipState : int32_t;
enum class OpeningSkipTiming : int32_t;
} // namespace ABTestManager
namespace Data::User {
class EventCollaboCodeSave;
class EventLogTrialSave;
} // namespace Data::User
namespace Define::ActionLog {
enum class STEP : int32_t;
enum class TutorialPlace : int32_t;
} // namespace Define::ActionLog
namespace Define::Schedule {
enum class EVENTTYPE : int32_t;
}
namespace Define::Stage {
enum class EventType : int32_t;
enum class StageType : int32_t;
} // namespace Define::Stage
namespace Define::OtherFlag {
enum class Id : int32_t;
}
namespace Define::LocalSettingFlag {
enum class Id : int32_t;
}

// What the common ground asks of the subsystems above it. The main object sets these when it wakes; until then, and at
// the start of every test, the answers do no harm.
struct Hooks {
    std::function<LANGUAGE()> Language;
    // The player's choice of a language, none while there is no save or no choice; SaveLanguage stores a new one.
    std::function<Nullable<LANGUAGE>()> PlayerLanguage;
    std::function<void(LANGUAGE language)> SaveLanguage;
    // The design tables that are in use are the downloaded ones.
    std::function<bool()> IsRemoteDataLoaded;
    // The text of a key in the player's language; empty when it is unknown.
    std::function<Text(const Text& key)> GetWording;
    // One of the player's general flags.
    std::function<bool(Define::OtherFlag::Id flag)> OtherFlag;
    // One of the player's options. Until the save has been loaded there are music, effects and vibration.
    std::function<bool(Define::LocalSettingFlag::Id flag)> Option;
    // The id for the support team may be absent; the country's code is empty while it is not known.
    std::function<Text()> SupportId;
    std::function<Text()> UserName;
    std::function<Text()> CountryCode;
    // The design of cat power, or none while it is not loaded, and the player's rank in it.
    std::function<Shared<RirePowerData>()> RirePowerMasterData;
    std::function<int32_t()> RirePowerRank;
    // The player has all that the running event of this type gives for its tokens.
    std::function<bool(Define::Stage::EventType event)> IsEventCompleted;
    // The save of the campaign with this schedule, or none while it is not in force.
    std::function<Shared<Data::User::EventCollaboCodeSave>(const Text& scheduleId)> CollaboCodeSave;
    // The player has cleared every mission of the group. False for a group that is not loaded.
    std::function<bool(int32_t groupId)> IsMissionGroupCleared;
    // The missions of the group, if they are the daily ones; none for others.
    std::function<Shared<MissionDatas>(int32_t groupId)> DailyMissions;
    // What the store asks for a product, in the player's currency; none when it does not list it.
    std::function<Nullable<double>(const Text& productId)> StorePrice;
    // The price in dollars of the subscription that is on sale, 0 when there is none.
    std::function<float()> SubscriptionPrice;
    // How many cats the player has saved on the island, and how many friends the player has. None while that is not
    // known.
    std::function<Nullable<int32_t>()> SavedMewkinCount;
    std::function<Nullable<int32_t>()> FriendCount;
    // How many frames a second the puzzle is set to.
    std::function<int32_t()> PuzzleFrameRate;
    // The id under which the data of the running event of this type stand; none when there is no such event now.
    std::function<Nullable<int32_t>(Define::Stage::EventType event)> EventDataId;
    // A draw of the puzzle's seeded generator: from min up to, but not, end.
    std::function<int(int min, int end)> PuzzleRandom;
    // Whether the stage being played is one of the master quest, or is tried out in the editor of stages.
    std::function<bool()> IsMasterQuestStage;
    std::function<bool()> IsStageEditorTestPlay;
    // The camera through which the island is seen and touched, and the one under it.
    std::function<void(Ref<Camera> camera, Ref<Camera> baseCamera)> SetIslandCameras;
    // Whether the player visits a friend's island, which must not reach the player's own save.
    std::function<bool()> IsFriendMode;
    // Whether that friend has done this step of the island.
    std::function<bool(int32_t step)> IsPassedByFriend;
    // The designs that the friend has chosen for the buildings, by section and by their place there.
    std::function<Dict<int32_t, Dict<int32_t, int32_t>>()> BuildingsOfFriend;
    // The player has a new companion or creature, which may complete a page of the island's picture book.
    std::function<void()> CheckNewMewkinPictureBook;

    // The test about the opening that the player takes part in, and that the player has skipped it.
    std::function<ABTestManager::OpeningSkipState()> GetOpeningSkipState;
    std::function<void(ABTestManager::OpeningSkipTiming timing)> EnableOpeningSkip;

    // The analytics: tells of a section of the save that was lost, and sends what waits.
    std::function<void(int32_t section)> LogDataCorruption;
    std::function<void()> SendLogs;
    std::function<void(int32_t segment, const Text& condition, int32_t adsWatched)> LogUserSegment;
    // The player has been drawn into a group of a test, for the time from start to end.
    std::function<void(ABTestManager::Kind test, ABTestManager::Group group, int64_t start, int64_t end)>
        LogABTestGroup;
    // The player's last stage, and what is without end now, stand beside these.
    std::function<void(const ItemGetLog& log)> LogItemGet;
    std::function<void(Define::ActionLog::STEP step, Define::ActionLog::TutorialPlace place)> LogStep;
    std::function<void(int32_t ticketsBefore, int32_t ticketsAfter)> LogTicketRefill;
    // A present that the game itself has put into the box; the expiry is in Unix seconds.
    std::function<void(const Text& id, int32_t type, int64_t expiry)> LogPresent;
    // A sub-quest has opened, or is finished.
    std::function<void(int32_t setId, int32_t type)> LogSubQuestAdded, LogSubQuestFinished;
    // There is something new to choose for a section of the heroine's area.
    std::function<void(int32_t section)> LogNewBuilding;
    // Reads what the player has bought and not got yet.
    std::function<void()> LoadPurchases;
    // Sends the names and JSON texts of some records. False, and no answer, when it can't be done now.
    std::function<bool(const Text& uuid, const List<std::pair<Text, Text>>& logs, Callback<bool> answered)>
        PutActionLog;

    // The type of the stage being played, its event, if it has one, and its section, which is -1
    // unless it is one of a sub-quest.
    std::function<Define::Stage::StageType()> PlayedStageType;
    std::function<Define::Stage::EventType()> PlayedEvent;
    std::function<int32_t()> PlayedSubQuestSection;
    // How often stages of the running event were played since its statistics were last reset; -1 without one.
    std::function<int32_t(Define::Stage::EventType event)> EventPlayCount;
    // Counts a play for the events that rank players by them. EndContents is the master quest; types other than that
    // and Normal count as one.
    std::function<void(Define::Stage::StageType type)> CountPlayForEvents;
    // Lives that the player has got, but that the screen does not count yet.
    std::function<int32_t()> LivesToShow;
    // What the island's editor offers has changed.
    std::function<void()> UpdateIslandEditor;

    // The camera of the island that is there, or none.
    std::function<Ref<Camera>()> IslandCamera;
    // Whether the island is there to be asked, and to which section and area a step of its progress belongs; it leaves
    // them alone when it does not know the step.
    std::function<bool()> HasIsland;
    std::function<void(int32_t progress, int32_t& section, int32_t& area)> FindIslandSection;
    // The section that a step completes, or -1, and whether one has been begun and not completed.
    std::function<int32_t(int32_t progress)> SectionCompletedBy;
    std::function<bool()> IsSectionProgressing;
    // Shows what can be done next on the island that stands at this step.
    std::function<void(int32_t progress)> UpdateIslandProgress;
    // Whether the home has no story to play yet, and gives it that of a sub-quest. The last one given counts.
    std::function<bool()> CanPlaySubQuestStory;
    std::function<void(int32_t section, int32_t groupIndex)> PlaySubQuestStory;

    // What the server has planned under this id, or none.
    std::function<Shared<tavro_App_API::Schedule>(const Text& id)> FindSchedule;
    // The designs of the running events, each absent when there is no such event now.
    std::function<Shared<EventCoopMonsterBattleESData>()> CoopMonsterBattleESData;
    std::function<Shared<EventCoopMonsterBattleNSData>()> CoopMonsterBattleNSData;
    std::function<Shared<EventSearchEventData>()> SearchEventData;
    std::function<Shared<EventFashionFortuneData>()> FashionFortuneData;
    std::function<Shared<EventLogTrialData>()> LogTrialData;
    // The player has begun to buy the ticket of a season pass, and the purchase is not finished.
    std::function<bool(Define::Schedule::EVENTTYPE event, int32_t eventId)> IsEventTicketPending;
    // The number that the stage being played shows, and whether it is a hard one.
    std::function<int32_t()> PlayedStageNumber;
    std::function<bool()> IsPlayedStageHard;
    // The log trial's gauge has given a point, of which the player holds so many now.
    std::function<void(const Data::User::EventLogTrialSave& save, int32_t held)> LogTrialPoint;
    // It has grown, and given so many points in all; the size is what the next one takes.
    std::function<void(const Data::User::EventLogTrialSave& save, int32_t added, int32_t size, int32_t points)>
        LogTrialGauge;

    Hooks();
};

Hooks& GetHooks();
