/*
 * Turns a schedule that is due into a running event. ApplyEvent finds the row for the event's
 * type, reads the manifest, makes the schedule the current one of its kind and requests the design
 * table whose number the manifest gives. Kinds without a row go through ApplyWithoutDesign
 * instead. Designs and missions arrive through callbacks, so OnLoadFinishedEvent, not the return
 * of ApplyEvent, tells that an event can be used. The same rows serve to find a design's type by
 * its address and to load a single design for ReturnToSeason.
 */
#include "assets/AddressablePseudo.h"
#include "assets/ResManager.h"
#include "assets/ScheduleHelper.h"
#include "core/DateTimeUtil.h"
#include "core/define/Schedule.h"
#include "design/DesignTable.h"
#include "design/events/CompetitionData.h"
#include "design/events/EventBeginnerEventData.h"
#include "design/events/EventBingoData.h"
#include "design/events/EventCollaboCodeManifest.h"
#include "design/events/EventCoopMonsterBattleNSData.h"
#include "design/events/EventEatingContestManifest.h"
#include "design/events/EventEmergencyQuestData.h"
#include "design/events/EventFashionFortuneData.h"
#include "design/events/EventLogTrialData.h"
#include "design/events/EventMissionManifest.h"
#include "design/events/EventPopularityVoteData.h"
#include "design/events/EventPowerUpData.h"
#include "design/events/EventPuzzleCampaignManifest.h"
#include "design/events/EventSearchEventData.h"
#include "design/events/EventSeasonPassNSData.h"
#include "design/events/ReadManifest.h"
#include "design/events/Schedule.h"
#include "engine/assets/TextAsset.h"
#include "engine/text/Format.h"
#include "engine/text/Parse.h"
#include "events/EventDesigns.h"
#include "events/MissionManager.h"
#include "events/ScheduleHooks.h"
#include "events/ScheduleManager.h"
#include "popups/events/NoticePopup.h"
#include "save/UserData.h"
#include "save/events/EventBeginnerEventSave.h"
#include "save/events/EventBingoSave.h"
#include "save/events/EventCoopMonsterBattleNSSave.h"
#include "save/events/EventEatingContestSave.h"
#include "save/events/EventEmergencyQuestSave.h"
#include "save/events/EventFashionFortuneSave.h"
#include "save/events/EventGrunbelRaceSave.h"
#include "save/events/EventLogTrialSave.h"
#include "save/events/EventPowerUpSave.h"
#include "save/events/EventSaves.h"
#include "save/events/EventSearchEventSave.h"
#include "save/events/EventSeasonPassNSSave.h"
#include "save/events/PopularityVoteEventSave.h"
#include "session/MasterDataLoader.h"

using namespace Data::User;

namespace {

using Define::Schedule::EVENTTYPE;
using tavro_App_API::Schedule;

// The rule decides three things in ApplyEvent: a Boost stops at InvalidAt while the others go on
// to BufferedAt, a Contest may have to give way to the one selected before, and only a Goal has
// its ids written into the save.
enum class Rule {
    Goal,    // the save contains the design's id
    Contest, // against other players; a contest that was started is finished before the next one begins
    Boost,   // ends without results
};

// A kind of event with a design. The number of the design completes the address.
struct EventKind {
    EVENTTYPE Type;
    Rule Follows;
    const char* Address;
    const TypeInfo* Design;
    // A pointer to the manager's member, so that the shared code can both read and replace the
    // current schedule of this kind.
    Shared<Schedule> ScheduleManager::*Running;
    Shared<IEventSave> (*FindSave)(const ScheduleManager& manager);
    // Returns false if the bytes can't be read; the manager then keeps the design it had.
    bool (*TakeDesign)(ScheduleManager& manager, ByteView bytes);

    template <auto Running, auto Design, auto Save>
    static constexpr EventKind Row(EVENTTYPE type, Rule rule, const char* address) {
        // The members are template arguments, so the lambdas capture nothing and convert to plain
        // function pointers. This is what allows the table to be constexpr.
        return {type,
                rule,
                address,
                &TypeOf<typename std::remove_reference_t<decltype(std::declval<ScheduleManager&>().*Design)>::Element>,
                Running,
                [](const ScheduleManager& manager) -> Shared<IEventSave> { return (manager.*Save)(); },
                [](ScheduleManager& manager, ByteView bytes) {
                    using T = typename std::remove_reference_t<decltype(manager.*Design)>::Element;
                    // The table is read into a new object that is assigned only on success.
                    // Whoever still holds the previous design keeps it unchanged.
                    const auto design = New<T>();
                    if (!ReadDesignTable(TypeOf<T>, design.Get(), bytes)) return false;
                    manager.*Design = design;
                    return true;
                }};
    }

    static std::span<const EventKind> All() {
        using M = ScheduleManager;
        using enum EVENTTYPE;
        using enum Rule;
// The names in the manager must follow this pattern: EVENT(Bingo) needs mCurrentSchedule_Bingo,
// mCurrentSchedule_BingoData and mCurrentSave_Bingo.
#define EVENT(name) Row<&M::mCurrentSchedule_##name, &M::mCurrentSchedule_##name##Data, &M::mCurrentSave_##name>
        // The table must be static, as Find returns pointers into it and the callbacks in
        // LoadDesign keep a reference to a row until the asset arrives.
        static constexpr EventKind s_Kinds[] = {
            EVENT(PowerUp)(POWERUP, Boost, "EventPowerUpData{0:D5}"),
            EVENT(SpRanking)(SP_RANKING, Contest, "EventSpRankingData{0:D5}"),
            EVENT(SeasonPassES)(SEASONPASS_ES, Goal, "EventSeasonPassData{0:D5}"),
            EVENT(Bingo)(BINGO, Goal, "EventBingoData{0:D5}"),
            EVENT(GrunbelRace)(GRUNBEL_RACE, Contest, "EventGrunbelRaceData{0:D5}"),
            EVENT(EatingContest)(EATING_CONTEST, Contest, "EventEatingContestData{0:D5}"),
            EVENT(CoopMonsterBattleES)(COOPMONSTERBATTLE_ES, Goal, "EventCoopMonsterBattleData{0:D5}"),
            EVENT(SearchEvent)(SEARCHEVENT, Goal, "EventSearchEventData{0:D5}"),
            EVENT(BeginnerEvent)(BEGINNEREVENT, Goal, "EventBeginnerEventData{0:D5}"),
            EVENT(PopularityVote)(POPULARITY_VOTE, Goal, "EventPopularityVoteData{0:D5}"),
            EVENT(FashionFortune)(FASHIONFORTUNE, Goal, "EventFashionFortuneData{0:D5}"),
            EVENT(SeasonPassNS)(SEASONPASS_NS, Goal, "EventSeasonPassNSData{0:D5}"),
            EVENT(CoopMonsterBattleNS)(COOPMONSTERBATTLE_NS, Goal, "EventCoopMonsterBattleNSData{0:D5}"),
            EVENT(EmergencyQuest)(EMERGENCYQUEST, Goal, "EventEmergencyQuestData{0:D5}"),
            EVENT(LogTrial)(LOGTRIAL, Goal, "EventLogTrialData{0:D5}"),
        };
#undef EVENT
        return s_Kinds;
    }
    // Returns null for a type without a design of its own, such as EVENTMISSION or PUZZLECAMPAIGN.
    // ApplyEvent uses this to choose the other path.
    static const EventKind* Find(EVENTTYPE type) {
        for (const EventKind& kind : All())
            if (kind.Type == type) return &kind;
        return nullptr;
    }
};

// The schedule must already be the running one of its kind, because its id is remembered here and
// compared when the asset arrives.
void LoadDesign(const Ref<ScheduleManager>& manager, const EventKind& kind, int32_t number, const Text& scheduleId) {
    const auto tell = [manager, &kind, scheduleId] { manager->OnLoadFinishedEvent(kind.Type, scheduleId); };
    // No design can be requested yet, but the handlers are told all the same, so they must cope
    // with a design that is null or belongs to the previous event.
    if (!MasterDataLoader::IsRemoteDataLoaded) return tell();
    const Text address = Format(kind.Address, number);
    const auto running = [manager, &kind] {
        const Shared<Schedule> schedule = (*manager).*kind.Running;
        return schedule ? schedule->ScheduleID : "";
    };
    // Another event may have begun meanwhile, and its design may have been loaded first.
    const auto take = [manager, &kind, tell, running, before = running()](const Shared<TextAsset>& asset) {
        // If the running id has changed, the asset is left unread, so it can't overwrite the newer
        // event's design, and the handlers are still told. If the id is the same, they are told
        // only once the design has been read.
        if (running() != before || kind.TakeDesign(*manager, asset->Content())) tell();
    };
    // Deletes the file, so that it is downloaded again.
    const auto drop = [address] { AddressablePseudo::Instance()->DeleteRemoteAssetInDevice(address); };
    ResManager::Instance()->AddressableLoadAsset<TextAsset>(address, {manager, take}, ResManager::CachePriority::Scene,
                                                            {}, {manager, drop});
}

// True if the player isn't finished with the contest that was selected before.
bool GivesWay(const Schedule& schedule, const Shared<IEventSave>& chosen) {
    if (!chosen) return false;
    // An open save of the selected contest settles the matter, whatever the state of the new one.
    if (chosen->IsOpen()) return true;
    // Otherwise the new contest's own save decides. It gives way if it isn't in its buffer and its
    // start popup was watched or its time has run out; without such a save it takes over.
    const auto own = Data::UserData::Instance()->mEventSaves->GetSave(schedule.ScheduleID).As<EventRankingSave>();
    return own && !own->IsBuffer() &&
           (own->Has(IEventSave::FlagBit::WatchedStartPopup) || DateTimeUtil::NowSeconds() >= own->InValidAt);
}

// Copies into the save what later code needs without the manifest. An id or argument that is no
// number becomes 0, so a missing second argument leaves the first-time bonus off. The two casts
// give null for other kinds of save, which skip that setting.
void TellSave(const Shared<IEventSave>& save, const EventManifest& manifest, int32_t number) {
    save->ScheduleId = ParseOr(save->ID.View(), 0);
    save->EventId = number;
    const int32_t firstCountsTwice = ParseOr(manifest.Argument(1).View(), 0);
    if (const auto pass = save.As<EventSeasonPassESSave>()) pass->EnableFirstTwiceChance = firstCountsTwice;
    if (const auto battle = save.As<EventCoopMonsterBattleESSave>()) battle->EnableFirstTwiceChance = firstCountsTwice;
}

void ShowBanner(const EventManifest& manifest, const Schedule& schedule) {
    const Text url = manifest.LocalizeBanner();
    if (url.IsEmpty()) return;
    const auto color = static_cast<NoticePopup::ColorType>(manifest.info_title_color);
    NoticePopup::RegisterEventInfo(ScheduleHelper::GetEventTypeFromScheduleType(schedule.ScheduleType),
                                   {url, manifest.info_title, color, manifest.banner_y}, schedule.ScheduleID);
}

} // namespace

// Works back from an address to the type of its design: "EventBingoData00012" loses its last five
// characters, and "EventBingoData" matches the row "EventBingoData{0:D5}". The brace must follow
// directly, so a mere beginning such as "EventBingo" is refused. Returns null if no row matches.
const TypeInfo* FindEventDesign(std::string_view address) {
    constexpr size_t Digits = 5;
    // Without this, the length passed to substr would wrap around for a short address.
    if (address.size() <= Digits) return nullptr;
    const std::string_view name = address.substr(0, address.size() - Digits);
    for (const EventKind& kind : EventKind::All())
        if (std::string_view(kind.Address).starts_with(name) && kind.Address[name.size()] == '{') return kind.Design;
    return nullptr;
}

// The type must have a row in the table, because the result of Find is used without a check. The
// reader is taken by value, as it has to outlive the wait for the asset.
Task<bool> LoadEventDesign(EVENTTYPE type, int32_t number, std::function<bool(ByteView)> read) {
    const Text address = Format(EventKind::Find(type)->Address, number);
    const auto design = co_await AddressablePseudo::Instance()->LoadAssetAsync<TextAsset>(address);
    // The bytes are read before the asset is released, so the reader must not keep the view. An
    // asset that is null counts as not read.
    const bool isRead = design && read(design->Content());
    AddressablePseudo::Instance()->Release(address);
    co_return isRead;
}

// Applies one schedule if it is due, and otherwise leaves everything as it was. True means that
// ids were written into the save, so the caller has something to store.
bool ScheduleManager::ApplyEvent(const Shared<Schedule>& schedule, int64_t now) {
    const EVENTTYPE type = ScheduleHelper::GetEventTypeFromScheduleType(schedule->ScheduleType);
    const EventKind* kind = EventKind::Find(type);
    // With ValidAt 1000, InvalidAt 2000 and BufferedAt 2500, a bingo is still applied at 2200 so
    // that its results can be seen, but a POWERUP event isn't.
    const bool endsAtOnce = type == EVENTTYPE::COLLABOCODE || (kind && kind->Follows == Rule::Boost);
    if (now < schedule->ValidAt || now >= (endsAtOnce ? schedule->InvalidAt : schedule->BufferedAt)) return false;
    if (!kind) {
        ApplyWithoutDesign(schedule, type);
        return false;
    }
    // This must come before the schedule is stored below, since FindSave has to return the save of
    // the contest selected so far.
    if (kind->Follows == Rule::Contest && GivesWay(*schedule, kind->FindSave(*this))) return false;

    // The other contests' manifests have the same fields.
    const auto manifest = ReadManifest<EventEatingContestManifest>(*schedule);
    if (!manifest) return false;
    const Nullable<int32_t> number = Parse<int32_t>(manifest->Argument(0));
    // The number completes the design's address, so the event can't run without it. Nothing in the
    // manager has been changed at this point.
    if (!number.HasValue()) ThrowError(ErrorKind::Format, "its first argument is no number");
    if (type != EVENTTYPE::POPULARITY_VOTE) ShowBanner(*manifest, *schedule);
    if (type == EVENTTYPE::EATING_CONTEST) mCurrent_EatingContestManifest = manifest;
    // Stored before the save is looked up and the design requested, as both depend on the current
    // schedule.
    this->*kind->Running = schedule;
    const Shared<IEventSave> save = kind->Follows == Rule::Goal ? kind->FindSave(*this) : nullptr;
    if (save) TellSave(save, *manifest, number.Value());
    LoadDesign(this, *kind, number.Value(), schedule->ScheduleID);
    return static_cast<bool>(save);
}

// A season that is already running with its own design needs nothing. Otherwise the design is
// loaded first and the selection changed afterwards, so a failed load leaves the current season in
// place.
Task<bool> ScheduleManager::ReturnToSeason(Shared<EventSeasonPassESSave> season) {
    const bool isRunning = season == mCurrentSave_SeasonPassES();
    const auto& known = mCurrentSchedule_SeasonPassESData; // null while it is being loaded
    // The ids are compared because the loaded design may still be that of the previous season.
    if (isRunning && known && known->SeasonPassBaseData->DataId == season->EventId) co_return true;
    const auto take = [this](ByteView bytes) {
        return EventKind::Find(EVENTTYPE::SEASONPASS_ES)->TakeDesign(*this, bytes);
    };
    const bool isThere = co_await LoadEventDesign(EVENTTYPE::SEASONPASS_ES, season->EventId, take);
    // For the running season only the design was lacking, so its schedule stays.
    if (!isThere || isRunning) co_return isThere;
    // With no running schedule, the returned season can stand in for the current one.
    mCurrentSchedule_SeasonPassES = nullptr;
    m_ReturnedSeason = season;
    co_return true;
}

// Handles the kinds that need no design table. Campaigns and codes are complete once their
// manifest is read, so the handlers are told at once; missions are told by LoadMissions when their
// table has arrived. A manifest that can't be read leaves the event out without a call.
void ScheduleManager::ApplyWithoutDesign(const Shared<Schedule>& schedule, EVENTTYPE type) {
    if (type == EVENTTYPE::EVENTMISSION) return LoadMissions(schedule);
    if (type == EVENTTYPE::PUZZLECAMPAIGN) {
        const auto manifest = ReadManifest<EventPuzzleCampaignManifest>(*schedule);
        if (!manifest) return;
        ShowBanner(*manifest, *schedule);
        manifest->schedule = schedule;
        mCurrentSchedule_PuzzleCampaign = schedule;
        mCurrent_PuzzleCampaignManifest = manifest;
    } else {
        const auto manifest = ReadManifest<EventCollaboCodeManifest>(*schedule);
        if (!manifest) return;
        manifest->schedule = schedule;
        // Codes are collected in a list, as several can run at the same time, whereas a campaign
        // replaces the one before.
        mCurrent_CollaboCodeManifest.Add(manifest);
    }
    OnLoadFinishedEvent(type, schedule->ScheduleID);
}

void ScheduleManager::LoadMissions(const Shared<Schedule>& schedule) {
    if (!MasterDataLoader::IsRemoteDataLoaded) return;
    const auto manifest = ReadManifest<EventMissionManifest>(*schedule);
    if (!manifest || manifest->address.IsEmpty()) return;
    // Counted before the request, so that the answer can lower the number again even if it comes
    // at once.
    ++mLoadingCount;
    const auto answer = [this, schedule, manifest](bool isLoaded) {
        // Lowered on failure too; otherwise OnUpdate would go on treating the table as being
        // loaded.
        --mLoadingCount;
        if (!isLoaded) return;
        // Entered only after the table is loaded, so whoever finds a schedule here can rely on its
        // missions.
        mCurrentSchedule_EventToDo.Put(schedule->ScheduleID, schedule);
        ShowBanner(*manifest, *schedule);
        OnLoadFinishedEvent(EVENTTYPE::EVENTMISSION, schedule->ScheduleID);
    };
    MissionManager::Instance()->LoadEventMission(manifest->address, *schedule, {this, answer});
}

// Only a running Goal event with a readable manifest can hold the player back; in every other case
// the answer is true.
bool ScheduleManager::IsReleaseConditinoEvent(EVENTTYPE type) const {
    const EventKind* kind = EventKind::Find(type);
    if (!kind || kind->Follows != Rule::Goal || !(this->*kind->Running)) return true;
    const auto manifest = ReadManifest<EventManifest>(*(this->*kind->Running));
    return !manifest || CheckReleaseCondition(manifest->release_condition, manifest->release_condition_param);
}
