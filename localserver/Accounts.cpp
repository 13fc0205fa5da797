#include "Accounts.h"

#include "engine/files/Files.h"
#include "server/records/LoginBonusRecords.h"
#include "server/records/ProfileRecords.h"

using AppServer::API;
using namespace tavro_App_API;

DESCRIBE(Account, FIELD(FriendID), FIELD(Uuid), FIELD(SupportID), FIELD(InvitationCode), FIELD(IsConfirmed),
         FIELD(LoginDays), FIELD(LastLoginDay), FIELD(DailyDayReceived), FIELD(BeginnerDay));

namespace {

constexpr int64_t DaySeconds = 86400, DayChange = 18 * 3600; // days begin at 18:00 UTC
constexpr int32_t BonusDays = 7;

// The bonuses in force, as the server's people write them.
LoginBonusResponse Bonuses() {
    static const Text s_Text = Files::ReadText(LOCALSERVER_DATA "/bonuses.json");
    return Json::Read<LoginBonusResponse>(s_Text.View());
}

void LogIn(Call& call, LoginDevicesResponse& answer) {
    const auto request = call.Read<LoginDevicesRequest>();
    if (request.Uuid.IsEmpty()) throw Refusal{400};
    Text player = call.Data.GetText("", "device", request.Uuid);
    if (player.IsAbsent()) {
        player = RandomCode(2).Replace("-", "");
        call.Data.PutText("", "device", request.Uuid, player);
        call.Data.Put(player, "account", "",
                      Account{.FriendID = player,
                              .Uuid = request.Uuid,
                              .SupportID = RandomCode(3).Replace("-", ""),
                              .InvitationCode = RandomCode(3).Replace("-", "").Slice16(0, 10)});
        UserInfoResponse profile;
        profile.FriendID = player;
        profile.Name = "Player";
        call.Data.Put(player, "profile", "", profile);
    }
    Account account = GetAccount(call.Data, player);
    const int64_t day = (call.Now - DayChange) / DaySeconds;
    if (account.LastLoginDay != day) ++account.LoginDays;
    account.LastLoginDay = day;
    call.Data.Put(player, "account", "", account);
    UserInfoResponse profile = GetProfile(call.Data, player);
    profile.LastLogin = static_cast<int32_t>(call.Now);
    profile.AppVersion = request.ApplicationVersion;
    profile.InvitationCode = account.InvitationCode;
    call.Data.Put(player, "profile", "", profile);

    answer.SessionID = RandomCode(8);
    StartSession(call.Data, player, answer.SessionID, request.Uuid);
    answer.FriendID = player;
    answer.InvitationCode = account.InvitationCode;
    answer.SupportID = account.SupportID;
    answer.IsNew = !account.IsConfirmed;
    answer.IsRestoreData = !call.Data.AllTexts(player, "restore").IsEmpty();
    answer.IsExistConfiscate = !call.Data.AllTexts(player, "confiscate").IsEmpty();
}

Shared<LoginBonusBeginnerMaster> BeginnerBonus(const Account& account) {
    const Shared<LoginBonusBeginnerMaster> bonus = Bonuses().Beginner;
    bonus->TotalLoginDay = std::min(account.LoginDays, BonusDays);
    const bool isOver = account.BeginnerDay >= BonusDays;
    bonus->Status = isOver ? 4 : account.BeginnerDay < bonus->TotalLoginDay ? 1 : 2;
    if (isOver) bonus->TotalLoginDay = 0;
    return bonus;
}

template <class Request>
Operation ChangesProfile(void (*change)(UserInfoResponse& profile, const Request& request)) {
    return [change](Call& call, ResponseBase&) {
        UserInfoResponse profile = GetProfile(call.Data, call.Player);
        change(profile, call.Read<Request>());
        call.Keep("profile", "", profile);
    };
}

} // namespace

Account GetAccount(const Store& data, const Text& player) { return data.Get<Account>(player, "account", ""); }
UserInfoResponse GetProfile(const Store& data, const Text& player) {
    return data.Get<UserInfoResponse>(player, "profile", "");
}
void MustExist(const Store& data, const Text& player) {
    if (data.GetText(player, "account", "").IsAbsent()) throw Refusal{400, 39};
}

void StartSession(Store& data, const Text& player, const Text& session, const Text& device) {
    const Text old = data.GetText(player, "session", "");
    for (const char* kind : {"session", "session-device"}) data.Remove("", kind, old);
    data.PutText(player, "session", "", session);
    data.PutText("", "session", session, player);
    data.PutText("", "session-device", session, device);
}

void AddAccounts(Operations& operations) {
    operations.Put(API::PostLogin, Does<LoginDevicesResponse>(LogIn));
    operations.Put(API::PutLoginAck, Does<ResponseBase>([](Call& call, ResponseBase&) {
                       Account account = GetAccount(call.Data, call.Player);
                       account.IsConfirmed = true;
                       call.Keep("account", "", account);
                   }));
    operations.Put(API::GetLoginBonuses, Does<LoginBonusResponse>([](Call& call, LoginBonusResponse& answer) {
                       const Account account = GetAccount(call.Data, call.Player);
                       const int64_t time = answer.ServerTime;
                       answer = Bonuses();
                       answer.ServerTime = time;
                       answer.Daily->Day = (account.LoginDays - 1) % BonusDays + 1;
                       answer.Daily->PrevDay = account.DailyDayReceived;
                       answer.Beginner = BeginnerBonus(account);
                       answer.Comeback = New<LoginBonusComebackMaster>();
                       answer.ReceivedDate = ToText(account.LastLoginDay);
                   }));
    operations.Put(API::GetLoginBonusesBeginnerProgress,
                   Does<LoginBonusBeginnerResponse>([](Call& call, LoginBonusBeginnerResponse& answer) {
                       answer.Beginner = BeginnerBonus(GetAccount(call.Data, call.Player));
                   }));
    operations.Put(API::PutLoginBonusesAck, Does<ResponseBase>([](Call& call, ResponseBase&) {
                       Account account = GetAccount(call.Data, call.Player);
                       account.DailyDayReceived = call.Read<LoginBonusAckRequest>().DailyDay;
                       account.BeginnerDay = std::min(account.LoginDays, BonusDays);
                       call.Keep("account", "", account);
                   }));

    operations.Put(API::PutMeProfile, ChangesProfile<UserInfoUpdateRequest>(
                                          [](auto& profile, const auto& in) { profile.Name = in.Name; }));
    operations.Put(API::PutLevel,
                   ChangesProfile<PutLevelRequest>([](auto& profile, const auto& in) { profile.Level = in.Level; }));
    operations.Put(API::PutMeRirePower, ChangesProfile<PutRirePowerRequest>([](auto& profile, const auto& in) {
                       profile.RirePower = in.RirePower;
                       profile.Level = in.Level;
                   }));
    operations.Put(API::PutActivity, ChangesProfile<PutActivityRequest>([](auto& profile, const auto& in) {
                       profile.ActivityData = in.ActivityData;
                   }));
    operations.Put(API::PutMewkin, ChangesProfile<PutMewkinRequest>(
                                       [](auto& profile, const auto& in) { profile.MewkinData = in.MewkinData; }));
    operations.Put(API::PutMasterRankingRibbon,
                   ChangesProfile<PutMasterRankingRibbonRequest>([](auto& profile, const auto& in) {
                       profile.MasterRankingRibbonID = in.MasterRankingRibbonID;
                       profile.MasterRankingRibbonLimitedAt = static_cast<int32_t>(in.MasterRankingRibbonLimitedAt);
                   }));
    operations.Put(API::PutExtraItem, ChangesProfile<PutExtraItemRequest>([](auto& profile, const auto& in) {
                       profile.ExtraItemList.RemoveIf([&](const auto& item) { return item.ItemID == in.ItemID; });
                       profile.ExtraItemList.Add({.Amount = in.Amount, .ItemID = in.ItemID});
                   }));
    operations.Put(API::PutHonorReward, ChangesProfile<PutHonorRewardRequest>([](auto& profile, const auto& in) {
                       profile.HonerRewardList.RemoveIf([&](const auto& honor) { return honor.HonorID == in.HonorID; });
                       profile.HonerRewardList.Add({.Amount = in.Amount, .HonorID = in.HonorID});
                   }));
    operations.Put(API::PutIsland, Does<ResponseBase>([](Call& call, ResponseBase&) {
                       call.Keep("island", "", call.Read<PutIslandRequest>());
                   }));
    operations.Put(API::MeAllDelete,
                   Does<ResponseBase>([](Call& call, ResponseBase&) { call.Data.RemovePlayer(call.Player); }));
}
