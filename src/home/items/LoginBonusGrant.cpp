/*
 * Turns a server response with log-in bonuses into items in the player's save. Receive first
 * settles the response noted in LoginBonusInDoubt, if there is one, by comparing it with the
 * current one. It then notes the current response there, saves, tells the server, and gives the
 * items once an answer has come. The note has to be in the save before the server hears of it, so
 * that a later call can make up for a lost answer. GiveAll clears the note in the same batch in
 * which it adds the items.
 */
#include "home/items/LoginBonusGrant.h"

#include "analytics/SessionLogs.h"
#include "assets/LocalizeManager.h"
#include "core/DateTimeUtil.h"
#include "core/define/ActionLog.h"
#include "core/define/Common.h"
#include "design/DesignTables.h"
#include "design/events/LoginBonusIndividualManifest.h"
#include "design/events/Schedule.h"
#include "design/events/SettingManifest.h"
#include "design/items/ItemHelper.h"
#include "engine/files/Log.h"
#include "engine/text/Parse.h"
#include "events/LoginBonusSchedules.h"
#include "save/UserData.h"
#include "save/analytics/ActiionLogSaves.h"
#include "save/items/Item.h"
#include "save/items/Present.h"
#include "save/player/Player.h"
#include "server/ApiRequest.h"
#include "server/records/LoginBonusRecords.h"
#include "session/LoginBonusState.h"
#include "session/ServiceState.h"
#include "social/UserDataManager.h"

namespace {

using namespace tavro_App_API;
using Define::ActionLog::GET_SPOT;
using Define::Common::BEGINNER_LOGINBONUS_AGAIN_ID, Define::Common::BEGINNER_LOGINBONUS_AGAIN_AGAIN_ID;

// These values go to the analytics as login_type, so their numbers must stay as they are. Event is
// 3 and Beginner 4; 5 is skipped, and Clothes follows SecondAgain as 7.
enum LoginType { Daily = 1, Comeback, Event, Beginner, SecondAgain = 6, Clothes };
// MostOfDay caps how many entries of a day's item list are given, for the beginner and the
// individual bonuses.
constexpr int32_t LastBeginnerDay = 7, MostOfDay = 3;
constexpr auto Jewel = static_cast<int32_t>(Define::Item::Id::FreeJewel);

Data::UserData& Save() { return *Data::UserData::Instance(); }
// An id that isn't a number becomes 0.
int32_t Number(const Text& id) { return ParseOr(id.View(), 0); }

// Returns the first record of the day, or null if the list has none. The pointer leads into the
// list, so the response must outlive it.
template <class Records>
auto* FindDay(const Records& records, int32_t day) {
    return records.Find([=](const auto& record) { return record.Day == day; });
}

// --- Which bonuses are due

bool HasDaily(const LoginBonusResponse& bonuses) {
    // The day must have moved on since the last confirmed one: Day 3 with PrevDay 2 is due, Day 3
    // with PrevDay 3 isn't. Day 0 means that there is no bonus.
    return bonuses.Daily && bonuses.Daily->Day != 0 && bonuses.Daily->Day != bonuses.Daily->PrevDay;
}
// Days 1 to 7 count; on day 0 or 8 nothing is given.
bool HasBeginner(const LoginBonusResponse& bonuses) {
    return bonuses.Beginner && bonuses.Beginner->TotalLoginDay >= 1 &&
           bonuses.Beginner->TotalLoginDay <= LastBeginnerDay;
}
bool HasComeback(const LoginBonusResponse& bonuses) { return bonuses.Comeback && bonuses.Comeback->Day != 0; }

// Looks for the first old bonus, with the same event and the same day, among the new ones. The old
// list must not be empty, which IsStillOffered checks before it calls this.
template <class Bonuses>
bool IsSameDay(const Bonuses& old, const Bonuses& now) {
    return now.Find([&](const auto& bonus) {
        return bonus.EventID == old.First().EventID && bonus.TotalLoginDay == old.First().TotalLoginDay;
    });
}

// Returns whether the server holds back a campaign at the moment. Then the days that it has counted show whether it
// knows that this one was received.
bool IsHeldBack(const LoginBonusIndividualMaster& old, const LoginBonusResponse& now) {
    const auto isSame = [&](const LoginBonusIndividualMaster& bonus) { return bonus.EventID == old.EventID; };
    const auto progress = GetLoginBonus().mLoginBonusIndivualResponse;
    // Stays null if the new response contains the campaign, because IsSameDay has then already
    // compared the days. Otherwise the separate progress response decides.
    const auto* counted = progress && !now.Individual.Find(isSame) ? progress->Individual.Find(isSame) : nullptr;
    // If day 4 was noted and the server has counted 3, it doesn't know of day 4 and will offer it
    // again. If it has counted 4, it knows, and the result is false.
    return counted && counted->TotalLoginDay < old.TotalLoginDay;
}

// Returns whether the server still offers these bonuses, because it doesn't know that they were received. All bonuses
// of a response are confirmed together, so checking one is enough.
bool IsStillOffered(const LoginBonusResponse& old, const LoginBonusResponse& now) {
    // PrevDay is compared, not Day, since a confirmation is what moves it. With a note of Day 3
    // and PrevDay 2, a new PrevDay of 2 means that the server never heard, and 3 that it did.
    if (HasDaily(old)) return now.Daily && now.Daily->PrevDay == old.Daily->PrevDay;
    if (HasBeginner(old)) return now.Beginner && now.Beginner->TotalLoginDay == old.Beginner->TotalLoginDay;
    if (!old.Individual.IsEmpty())
        return IsSameDay(old.Individual, now.Individual) || IsHeldBack(old.Individual.First(), now);
    if (!old.PeriodLimited.IsEmpty()) return IsSameDay(old.PeriodLimited, now.PeriodLimited);
    // Reached if the old response had none of the other kinds. A comeback bonus has no day to
    // compare here, so its mere presence counts as still offered.
    return HasComeback(now);
}

// --- Giving the items

// Collects all items of a response, so that they can be shown together.
class Gifts {
public:
    // Lists the endless items too, although they go to the presents and not to the inventory.
    List<WinEntry> Got = List<WinEntry>::Empty();

    void Give(const LoginBonusItem& item, GET_SPOT source, int32_t id, int32_t day) {
        Got.Add({.ItemId = item.ItemID, .Num = item.ItemNum});
        if (!ItemHelper::IsInfinityItem(item.ItemID))
            return Save().mItem->AddItemWithActionLog(item.ItemID, item.ItemNum, source, id, day, false);
        // Endless items become a present, since the player chooses when their time starts.
        const Text title = LocalizeManager::GetWording("OPTIONMENU_LOGINBONUS_PRESENTTITLE");
        Save().mPresent->AddLocalPresent(Data::User::Present::ENUM_TYPE::LOGIN_BONUS, title,
                                         {{item.ItemID, item.ItemNum}});
    }
    // Gives the first entries up to the cap: with a cap of 3, a list of five loses its last two,
    // while a list of two is given whole.
    void Give(const List<LoginBonusItem>& items, int32_t most, GET_SPOT source, int32_t id, int32_t day) {
        for (int32_t i = 0; i < std::min(items.Count(), most); ++i) Give(items[i], source, id, day);
    }
};

void Tell(int32_t id, int32_t reward, LoginType type, int32_t day) {
    ActionLog::Send_login_bonuses(
        {.login_bonus_id = id, .reward_id = reward, .login_type = static_cast<int32_t>(type), .bonus_no = day}, false);
}

void GiveDaily(const LoginBonusDailyMaster& bonus, Gifts& gifts) {
    const int32_t id = Number(bonus.EventID);
    Tell(id, bonus.TodayItemSetID, Daily, bonus.Day);
    // Of the day's list, the first item alone is given. A day without a record is still reported
    // to the analytics but gives nothing.
    if (const auto* today = FindDay(bonus.DailyItemList, bonus.Day))
        gifts.Give(today->ItemList, 1, GET_SPOT::LoginBonusReward, id, bonus.Day);
}

void GiveBeginner(const LoginBonusBeginnerMaster& bonus, Gifts& gifts) {
    // Stands in for the event and the item set, which this bonus doesn't report.
    constexpr int32_t None = -1;
    Tell(None, None, Beginner, bonus.TotalLoginDay);
    GetLoginBonus().isLoginBonusBeginnerACK = true;
    if (const auto* today = FindDay(bonus.BeginnerRecords, bonus.TotalLoginDay))
        gifts.Give(today->ItemSet, MostOfDay, GET_SPOT::LoginBonusBeginnerReward, None, bonus.TotalLoginDay);
}

// The two fixed ids are compared before the schedules are searched. An id without a schedule
// counts as an ordinary event.
LoginType TypeOf(const Text& id) {
    if (id == BEGINNER_LOGINBONUS_AGAIN_ID) return Beginner;
    if (id == BEGINNER_LOGINBONUS_AGAIN_AGAIN_ID) return SecondAgain;
    const Shared<Schedule> schedule = LoginBonusSchedules::Find(id);
    return schedule && LoginBonusSchedules::ManifestOf(*schedule).IsCostume() ? Clothes : Event;
}

void GiveIndividual(const LoginBonusIndividualMaster& bonus, Gifts& gifts) {
    if (bonus.EventID == BEGINNER_LOGINBONUS_AGAIN_ID) GetLoginBonus().isLoginBonusIndivualACK = true;
    const int32_t day = bonus.TotalLoginDay;
    const auto* today = FindDay(bonus.IndividualRecords, day);
    Tell(Number(bonus.EventID), today ? today->ItemSetID : -1, TypeOf(bonus.EventID), day);
    // The record found above serves the analytics. The items come from all records with this day,
    // so records that share a day are each given, with up to three items apiece.
    for (const LoginBonusIndividualRecord& record : bonus.IndividualRecords)
        if (record.Day == day) gifts.Give(record.ItemSet, MostOfDay, GET_SPOT::LimitedLoginBonusReward, 0, day);
}

void GiveComeback(const LoginBonusComebackMaster& bonus, Gifts& gifts) {
    const int32_t id = Number(bonus.EventID);
    // GiveAll overwrites this date after the bonuses have been given, so the days away are still
    // counted from the earlier value here.
    const int64_t last = Save().mActionLogSaves->mLastLoginDate;
    const int64_t days = DateTimeUtil::BetweenDays(DateTime::FromUnixSeconds(last), DateTimeUtil::Now());
    ActionLog::Send_comeback_users(
        {.type = 1, .last_date = last, .interval = days, .reward_id = bonus.ItemSetID, .reward_id_num = 1}, false);
    Tell(id, bonus.ItemSetID, Comeback, bonus.Day);
    gifts.Give(bonus.ItemSet, bonus.ItemSet.Count(), GET_SPOT::ComeBackLoginBonusReward, id, bonus.Day);
}

void GivePeriodLimited(const LoginBonusPeriodLimitedMaster& bonus, Gifts& gifts) {
    const int32_t id = Number(bonus.EventID), day = bonus.TotalLoginDay;
    const auto* today = FindDay(bonus.PeriodLimitedRecords, day);
    // A day without a record is reported as item set 0 and day 0, and gives nothing.
    Tell(id, today ? today->ItemSetID : 0, Event, today ? day : 0);
    if (today) gifts.Give(today->ItemSet, today->ItemSet.Count(), GET_SPOT::LimitedLoginBonusReward, id, day);
}

// Gives a bonus. If it can't be read, only this one is lost.
void Try(const char* what, const std::function<void()>& give) {
    // An exception must not get out of here, or GiveAll would skip the bonuses that follow and
    // leave the note in place. Items given before the exception stay in the list.
    try {
        give();
    } catch (const std::exception& error) {
        Log::Error(std::string("Log-in bonus, ") + what + ": " + error.what());
    }
}

List<WinEntry> GiveAll(const LoginBonusResponse& bonuses) {
    Gifts gifts;
    {
        // The inner braces end the life of this object before the upload below, so that the batch
        // is closed by then.
        const Data::UserData::Together together; // saves the items together with the mark that they were given
        if (HasDaily(bonuses)) Try("of the day", [&] { GiveDaily(*bonuses.Daily, gifts); });
        if (HasBeginner(bonuses)) Try("for beginners", [&] { GiveBeginner(*bonuses.Beginner, gifts); });
        for (const LoginBonusIndividualMaster& bonus : bonuses.Individual)
            Try(bonus.EventID.Str().c_str(), [&] { GiveIndividual(bonus, gifts); });
        if (HasComeback(bonuses)) Try("for coming back", [&] { GiveComeback(*bonuses.Comeback, gifts); });
        for (const LoginBonusPeriodLimitedMaster& bonus : bonuses.PeriodLimited)
            Try(bonus.EventID.Str().c_str(), [&] { GivePeriodLimited(bonus, gifts); });
        // This belongs in the same batch as the items. If the two were saved apart, a break
        // between them could lose the items or give them twice.
        Save().mPlayer->LoginBonusInDoubt = nullptr;
        Save().mActionLogSaves->mLastLoginDate = DateTimeUtil::NowSeconds();
    }
    ActionLog::SendStack();
    const Shared<SettingManifest> settings = GetTables().mSettingManifest;
    // The upload is left out in offline mode, without settings, or with an interval of 0 or less.
    if (!GetService().OfflineMode && settings && settings->backupIntervalType > 0)
        UserDataManager::Instance()->UploadSaveImmediate({}, {}, {.Mute = true, .ShowConnect = true});
    return gifts.Got;
}

// Hides jewels and hearts from the header's counters for now. Jewels are added when the player sees the dialog of their
// bonus, and hearts when they fly to the header afterwards.
void HoldBack(const List<WinEntry>& gifts) {
    constexpr auto Heart = static_cast<int32_t>(Define::Item::Id::Life);
    for (const WinEntry& gift : gifts)
        if (gift.ItemId == Jewel || gift.ItemId == Heart)
            UserDataManager::Instance()->CheckAndAddEffectJewelHeart(gift.ItemId, gift.Num, false);
}

// --- The server

template <class Bonuses>
List<Text> IdsOf(const Bonuses& bonuses) {
    auto ids = List<Text>::Empty();
    for (const auto& bonus : bonuses) ids.Add(bonus.EventID);
    return ids;
}

// The pointer is taken by value, so that the response stays alive during the wait even if the
// session drops it.
Task<bool> TellServer(Shared<LoginBonusResponse> bonuses) {
    const LoginBonusAckRequest request{.ABTestDivision = bonuses->Beginner ? bonuses->Beginner->ABTestDivision : 0,
                                       .DailyDay = bonuses->Daily ? bonuses->Daily->Day : 0,
                                       .EventIDs = IdsOf(bonuses->PeriodLimited),
                                       .IndividualEventIDs = IdsOf(bonuses->Individual),
                                       .ReceivedDate = bonuses->ReceivedDate};
    // Any answer counts as heard. Null means that none came, which makes Receive put the bonuses
    // off and keep the note.
    const Shared<ResponseBase> heard = co_await ApiRequest::PutLoginBonusesACK.Ask(request, {.Mute = true});
    co_return heard;
}

// Shows nothing until the server is asked again, at the player's next return to the home.
void PutOff() {
    LoginBonusState& state = GetLoginBonus();
    state.mLoginBonusResponse = nullptr;
    state.mLoginBonusConnectionRequest = true;
}

} // namespace

bool LoginBonusGrant::IsDue() {
    const LoginBonusState& state = GetLoginBonus();
    // An unsettled note is a reason to call Receive even without a new request, but it needs a
    // response to be compared with.
    return state.mLoginBonusReceivedRequest || (state.mLoginBonusResponse && Save().mPlayer->LoginBonusInDoubt);
}

Task<List<WinEntry>> LoginBonusGrant::Receive() {
    LoginBonusState& state = GetLoginBonus();
    // The request is cleared before the first wait, so that another call in the meantime doesn't
    // take it up again.
    const bool isDue = std::exchange(state.mLoginBonusReceivedRequest, false);
    const Shared<LoginBonusResponse> bonuses = state.mLoginBonusResponse;
    auto missed = List<WinEntry>::Empty();
    if (!bonuses) co_return missed;

    // The note is taken out in either case. If the server still offers the bonuses, they come with
    // a regular response, and giving them here as well would double them. If it doesn't, it has
    // heard of them while the player got nothing, so GiveAll makes up for it.
    const Shared<LoginBonusResponse> old = std::exchange(Save().mPlayer->LoginBonusInDoubt, nullptr);
    if (old && !IsStillOffered(*old, *bonuses)) missed = GiveAll(*old);
    if (!isDue) co_return missed;

    Save().mPlayer->LoginBonusInDoubt = bonuses;
    // The order of the operands matters: if saving fails, the server isn't told, and if the server
    // isn't heard, nothing is given. In the second case the note stays in the save and the next
    // response shows whether the message had arrived.
    if (Save().SavePlayerData() && co_await TellServer(bonuses)) HoldBack(GiveAll(*bonuses));
    else PutOff();
    co_return missed;
}

void LoginBonusGrant::CountJewels(const List<LoginBonusItem>& items) {
    int32_t& held = UserDataManager::Instance()->mGainJewelRemain;
    // Lowers the amount held back, which lets the counter show that many more jewels. It stops at
    // 0: with 5 held and an item of 10, none are held afterwards.
    for (const auto& [id, num] : items)
        if (id == Jewel) held = std::max(held - num, 0);
}
