/*
 * Goes through the known schedules once and rebuilds from them what is selected right now:
 * notices, sales, settings, tests, login bonuses and events. UpdateActiveSchedules clears the old
 * selection and hands each schedule to Pass::Apply, which treats it by its category. Some
 * decisions need the whole list, such as dropping rules that no schedule supplies any more, so
 * Pass gathers flags and adverts until the loop is over. The sales hooks enclose the loop:
 * BeginSales comes before the first schedule, EndSales after the last.
 */
#include "analytics/SessionLogs.h"
#include "assets/AddressablePseudo.h"
#include "assets/ScheduleHelper.h"
#include "core/DateTimeUtil.h"
#include "core/define/Schedule.h"
#include "design/DesignTables.h"
#include "design/events/ABTestData.h"
#include "design/events/AdSettingManifest.h"
#include "design/events/InterstitialManifest.h"
#include "design/events/NoticeManifest.h"
#include "design/events/ReadManifest.h"
#include "design/events/Schedule.h"
#include "design/events/SegmentationManifest.h"
#include "design/events/SettingManifest.h"
#include "design/shop/SaleSettingDaily.h"
#include "design/shop/SaleSettingOfferOrder.h"
#include "design/shop/SaleSettingOrder.h"
#include "engine/files/Log.h"
#include "engine/text/Format.h"
#include "events/MissionManager.h"
#include "events/ScheduleHooks.h"
#include "events/ScheduleManager.h"
#include "save/UserData.h"
#include "save/analytics/ActRecordInterstitial.h"
#include "save/analytics/ActRecordUserSegment.h"
#include "save/events/EventSaves.h"
#include "save/player/Player.h"
#include "server/records/GoodsRecords.h"

// The state of one pass through the list, for decisions that are only made at its end.
struct ScheduleManager::Pass {
    ScheduleManager& Manager;
    // Read once, so that the whole pass judges periods by the same second, however long it takes.
    const int64_t Now = DateTimeUtil::NowSeconds();
    List<Shared<AdSettingManifest>> Adverts = List<Shared<AdSettingManifest>>::Empty();
    // Stays 0 unless settings in force could be read; the check at the end of the update then
    // compares the player's version with 0.
    int32_t BundleVersion = 0;
    bool HasTests = false, HasRulesForFilms = false, HasThresholds = false;
    bool HasChangedEvents = false;

    void Apply(const Shared<Schedule>& schedule);

private:
    void ApplyNotice(const Schedule& schedule);
    void ApplySale(const Shared<Schedule>& schedule);
    void ApplyControl(const Shared<Schedule>& schedule);
};

void ScheduleManager::Pass::Apply(const Shared<Schedule>& schedule) {
    using enum Define::Schedule::CATEGORY;
    // The end is exclusive: with ValidAt 100 and InvalidAt 200, the seconds 100 to 199 are in
    // force and 200 is not.
    const bool isInForce = schedule->ValidAt <= Now && Now < schedule->InvalidAt;
    switch (ScheduleHelper::GetTypeFromScheduleCategory(schedule->ScheduleCategory)) {
        case NOTICE:
            if (isInForce) ApplyNotice(*schedule);
            break;
        case EVENT:
            // Called outside the period too, since ApplyEvent gets the time itself. A single
            // change is enough to have the event data saved after the loop.
            if (Manager.ApplyEvent(schedule, Now)) HasChangedEvents = true;
            break;
        case SALE:
            // A sale is also applied in the very second in which it ends: at 200 in the example
            // above, but not at 201.
            if (isInForce || Now == schedule->InvalidAt) ApplySale(schedule);
            break;
        case CONTROL:
            if (isInForce) ApplyControl(schedule);
            break;
        case ABTEST:
            // Set before the period is checked, so JudgeTests also learns of tests that are over
            // or haven't begun.
            HasTests = true;
            if (!isInForce) break;
            if (const auto group = ReadManifest<ABTestData>(*schedule)) ScheduleHooks::AddTestGroup(group, schedule);
            break;
        case LOGINBONUS:
            // Login bonuses stay listed until BufferedAt, not InvalidAt.
            if (schedule->ValidAt <= Now && Now < schedule->BufferedAt)
                Manager.mCurrentSchedule_LoginBonusList.Add(schedule);
            break;
        case SEGMENTATION:
            if (!isInForce) break;
            if (const auto thresholds = ReadManifest<SegmentationManifest>(*schedule)) {
                GetTables().mSegmantationManifest = thresholds;
                HasThresholds = true;
                // The segment is judged only after the new thresholds are in the tables.
                Data::UserData::Instance()->mActRecord->mUserSegment->JudgeSegment();
            }
            break;
        case CAMPAIGN: break;
    }
}

void ScheduleManager::Pass::ApplyNotice(const Schedule& schedule) {
    const auto notice = ReadManifest<NoticeManifest>(schedule);
    if (!notice) return;
    // The notice takes over the times of its schedule, so whoever finds it in one of the lists
    // needn't look up the schedule.
    notice->ValidAt = schedule.ValidAt;
    notice->InvalidAt = schedule.InvalidAt;
    notice->BufferedAt = schedule.BufferedAt;
    const NOTICETYPE type = ScheduleHelper::GetNoticeTypeFromScheduleType(schedule.ScheduleType);
    (type == NOTICETYPE::IMPORTANT   ? Manager.mCurrentSchedule_ImportantNotice
     : type == NOTICETYPE::EMERGENCY ? Manager.mCurrentSchedule_EmergencyNotice
                                     : Manager.mCurrentSchedule_OtherNotice)
        .Add(notice);
    Manager.OnLoadFinishedNotice(type, notice, schedule.ScheduleID);
}

void ScheduleManager::Pass::ApplySale(const Shared<Schedule>& schedule) {
    // T is deduced from the hook, so a case only has to name its hook and the matching manifest
    // type is read. Without a manifest the hook isn't called and the result is false.
    const auto hand = [&]<class T>(const ScheduleHooks::Takes<T>& to) {
        const Shared<T> manifest = ReadManifest<T>(*schedule);
        if (manifest) to(manifest, schedule);
        return static_cast<bool>(manifest);
    };
    const SALETYPE type = ScheduleHelper::GetSaleTypeFromScheduleType(schedule->ScheduleType);
    bool isApplied = false;
    switch (type) {
        using enum SALETYPE;
        case SALE: isApplied = hand(ScheduleHooks::AddSale); break;
        case ORDER: isApplied = hand(ScheduleHooks::AddOrder); break;
        case DAILY: isApplied = hand(ScheduleHooks::SetDailySale); break;
        case OFFER_ORDER: isApplied = hand(ScheduleHooks::AddOfferOrder); break;
        case DRESSUP: isApplied = hand(ScheduleHooks::AddClothesSale); break;
        case INTERSTITIAL:
            if (const auto rules = ReadManifest<InterstitialManifest>(*schedule)) {
                GetTables().mInterstitialManifest = rules;
                Data::UserData::Instance()->mActRecord->mInterstitial->IsJudgeExclude_ReturnUser(false);
                // Besides reporting the sale below, this keeps the new rules from being dropped
                // after the loop.
                isApplied = HasRulesForFilms = true;
            }
            break;
    }
    // A sale without a manifest, or of a type without a case above, isn't reported.
    if (isApplied) Manager.OnLoadFinishedSale(type, schedule->ScheduleID, schedule->ValidAt);
}

void ScheduleManager::Pass::ApplyControl(const Shared<Schedule>& schedule) {
    if (ScheduleHelper::GetControlTypeFromScheduleType(schedule->ScheduleType) == Define::Schedule::CONTROLTYPE::AD) {
        // Several advert settings can be in force together, so they are collected here and replace
        // the list in the tables after the loop.
        if (const auto adverts = ReadManifest<AdSettingManifest>(*schedule)) Adverts.Add(adverts);
        return;
    }
    // Control types other than AD all count as settings. If several are in force, the one
    // processed last replaces the others, in the selection as well as in the tables.
    Manager.mCurrentSchedule_Setting = schedule;
    const Shared<SettingManifest> settings = GetTables().mSettingManifest = ReadManifest<SettingManifest>(*schedule);
    if (!settings) return;
    BundleVersion = settings->asset_bundle_version;
    const Shared<AddressablePseudo> layer = AddressablePseudo::Instance();
    layer->ResetUpdatableCatalogFlag();
    StartProcessTask(layer->EqualsRemoteCatalog());
}

void ScheduleManager::UpdateActiveSchedules() {
    if (!mScheduleResponse) return;
    if (ScheduleHooks::IsIslandUndecided()) {
        mLateUpdate = true;
        return;
    }
    // Nothing has been cleared before this point, so both early returns keep the previous
    // selection. The pass only adds to the lists; without this call each notice and login bonus
    // would be listed again with every update.
    ClearSelection();
    ScheduleHooks::BeginSales();
    Pass pass{*this};
    for (const auto& [id, schedule] : mSchedulesDict.Snapshot()) {
        // What a schedule has changed before it throws stays changed. Settings, for example, are
        // already selected when reading their manifest fails.
        try {
            pass.Apply(schedule);
        } catch (const std::exception& error) { // the other schedules are processed all the same
            Log::Warning(Format("Schedule {0} ({1}, {2}) is left out: {3}", id, schedule->ScheduleCategory,
                                schedule->ScheduleType, error.what()));
        }
    }
    GetTables().mAdSettingManifestList = pass.Adverts;
    if (!pass.HasRulesForFilms) GetTables().mInterstitialManifest = nullptr; // the rules for videos have ended
    if (!pass.HasThresholds) GetTables().mSegmantationManifest = nullptr;
    ScheduleHooks::EndSales();
    MissionManager::Instance()->RegisterCollaboCodeMission(mCurrent_CollaboCodeManifest);

    Data::UserData& data = *Data::UserData::Instance();
    // Comes before the saves, so that they follow the synchronization with the response.
    data.mEventSaves->SyncSchedules(*mScheduleResponse);
    if (pass.HasChangedEvents) data.SaveEventData();
    ScheduleHooks::JudgeTests(pass.HasTests);
    data.SavePlayerData();
    OnFinishedUpdateSchedules();
    const int32_t bundleVersion = data.mPlayer->AssetBundleVersion;
    // A player with version 12 and settings with 13 send "12, 13"; equal versions send nothing.
    if (bundleVersion != pass.BundleVersion)
        ActionLog::Send_error_research(
            {.title = "Schedule AssetBundleVersion", .body = Format("{0}, {1}", bundleVersion, pass.BundleVersion)});
}

// Applies only the puzzle campaigns again, without clearing the selection or saving. The category
// is tested first because ScheduleType is read differently for each category.
void ScheduleManager::UpdatePuzzleCampaign() {
    using namespace Define::Schedule;
    for (const auto& [id, schedule] : mSchedulesDict.Snapshot())
        if (ScheduleHelper::GetTypeFromScheduleCategory(schedule->ScheduleCategory) == CATEGORY::EVENT &&
            ScheduleHelper::GetEventTypeFromScheduleType(schedule->ScheduleType) == EVENTTYPE::PUZZLECAMPAIGN)
            ApplyEvent(schedule, DateTimeUtil::NowSeconds());
}

void ScheduleManager::ClearSelection() {
    // The list holds addresses, so the loop resets the members themselves and not copies. A new
    // member that the pass fills belongs in this method, or it outlives its schedule.
    for (Shared<Schedule>* selected :
         {&mCurrentSchedule_PowerUp, &mCurrentSchedule_SpRanking, &mCurrentSchedule_PuzzleCampaign,
          &mCurrentSchedule_GrunbelRace, &mCurrentSchedule_EatingContest, &mCurrentSchedule_Setting})
        *selected = nullptr;
    mCurrent_PuzzleCampaignManifest = nullptr;
    m_ReturnedSeason = nullptr;
    mCurrentSchedule_ImportantNotice.Clear();
    mCurrentSchedule_OtherNotice.Clear();
    mCurrentSchedule_EmergencyNotice.Clear();
    mCurrentSchedule_LoginBonusList.Clear();
    mCurrent_CollaboCodeManifest.Clear();
}

void ScheduleManager::ResetSchedule() {
    ClearResponce();
    ClearSelection();
}
