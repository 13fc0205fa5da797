/*
 * Handles accounts, sessions and profiles on the local server. Records lie in the Store under a
 * player, a kind and a key; those under an empty player are shared lookups, such as from a device
 * or a session to its player. LogIn finds or registers the player, counts the day, updates the
 * profile and starts a session that replaces the previous one. AddAccounts ties the operations to
 * their API calls, and those that change a profile go through ChangesProfile.
 */
#include "Accounts.h"

#include "Neighbours.h"
#include "server/Api.h"
#include "server/records/ProfileRecords.h"

using AppServer::API;
using namespace tavro_App_API;

DESCRIBE(Account, FIELD(FriendID), FIELD(Uuid), FIELD(SupportID), FIELD(InvitationCode), FIELD(IsConfirmed),
         FIELD(LoginDays), FIELD(LastLoginDay), FIELD(DailyDayReceived), FIELD(DailyReceivedOn), FIELD(DaysAway));

namespace {

constexpr int64_t DaySeconds = 86400, DayChange = 18 * 3600;
constexpr size_t LongestUuid = 64;
constexpr const char* Replaced = "replaced-session"; // the last replaced session of each player
constexpr const char* Deleted = "deleted";           // the friend codes of players who deleted their accounts

// Accepts 8 to 12 capital letters or digits: "AB12CD34" passes, while an empty text, small letters
// or a dash fail.
bool IsId(const Text& id) {
    return id.Size() >= 8 && id.Size() <= 12 &&
           std::ranges::all_of(id.View(), [](char c) { return (c >= 'A' && c <= 'Z') || (c >= '0' && c <= '9'); });
}

// Registers a device with a new player. If the server has lost a player whom the game still knows, restores their old
// ids instead. Returns the friend code.
Text Register(Store& data, const LoginDevicesRequest& request) {
    // Takes the dashes out, since IsId accepts none and the game may send these codes back later.
    const auto code = [] { return RandomCode(3).Replace("-", ""); };
    Account account{.FriendID = code(), .SupportID = code(), .InvitationCode = code().Slice16(0, 10)};
    const bool wasDeleted = WasDeleted(data, request.FriendID);
    // Takes over the old ids only if all three are well formed, the player wasn't deleted and no
    // account has that friend code. Without the last test, the writes below would overwrite the
    // account of an existing player. In all other cases the new random codes stay.
    if (IsId(request.FriendID) && IsId(request.SupportID) && IsId(request.InvitationCode) && !wasDeleted &&
        !HasAccount(data, request.FriendID))
        account = {.FriendID = request.FriendID,
                   .SupportID = request.SupportID,
                   .InvitationCode = request.InvitationCode,
                   .IsConfirmed = true};
    account.Uuid = request.Uuid;
    // Lets the next login from this device find the player without registering again.
    data.PutText("", "device", request.Uuid, account.FriendID);
    if (wasDeleted)
        data.PutText("", "moved", request.Uuid, account.FriendID); // this device is an old one that still has the save
    data.Put(account.FriendID, "account", "", account);
    UserInfoResponse profile;
    profile.FriendID = account.FriendID;
    profile.Name = "Player";
    data.Put(account.FriendID, "profile", "", profile);
    return account.FriendID;
}

void LogIn(Call& call, LoginDevicesResponse& answer) {
    const auto request = call.Read<LoginDevicesRequest>();
    // Refuses an empty or overlong id before it is used as a key in the store.
    if (request.Uuid.IsEmpty() || request.Uuid.Size() > LongestUuid) throw Refusal{400};
    Text player = call.Data.GetText("", "device", request.Uuid);
    if (player.IsAbsent()) player = Register(call.Data, request);
    // Has to come after Register, because it reads the stored account. It returns the account with
    // today already counted.
    const Account account = CountDay(call.Data, player, call.Now);
    UserInfoResponse profile = GetProfile(call.Data, player);
    profile.LastLogin = static_cast<int32_t>(call.Now);
    profile.AppVersion = request.ApplicationVersion;
    profile.InvitationCode = account.InvitationCode;
    call.Data.Put(player, "profile", "", profile);
    DeliverMail(call.Data, player, call.Now);
    Neighbours::Act(call.Data, player, call.Now);

    answer.SessionID = RandomCode(8);
    StartSession(call.Data, player, answer.SessionID, request.Uuid);
    answer.FriendID = player;
    answer.InvitationCode = account.InvitationCode;
    answer.SupportID = account.SupportID;
    // Stays true at each login until PutLoginAck confirms the account, so a game that never
    // received the first answer is still told that it is new. Restored players are confirmed from
    // the start.
    answer.IsNew = !account.IsConfirmed;
    // The mark is set by Register for a device whose old player was deleted, and PutLoginAck
    // removes it.
    answer.HasMoved = answer.IsNew && !call.Data.GetText("", "moved", request.Uuid).IsAbsent();
    answer.IsRestoreData = !call.Data.AllTexts(player, "restore").IsEmpty();
    answer.IsExistConfiscate = !call.Data.AllTexts(player, "confiscate").IsEmpty();
}

template <class Request>
Operation ChangesProfile(void (*change)(UserInfoResponse& profile, const Request& request)) {
    return [change](Call& call, ResponseBase&) {
        UserInfoResponse profile = GetProfile(call.Data, call.Player);
        const auto request = call.Read<Request>();
        change(profile, request);
        call.Keep("profile", "", profile);
        // Other players see these figures as well, but in a record of their own.
        if constexpr (std::is_same_v<Request, PutRirePowerRequest>) {
            call.Keep("figures-shown", "", request);
        } else if constexpr (std::is_same_v<Request, PutLevelRequest>) {
            // Starts from the figures already kept and replaces one of them, since this request
            // doesn't bring the others.
            auto figures = call.Mine<PutRirePowerRequest>("figures-shown");
            figures.MasterQuestLevel = request.MasterQuestLevel;
            call.Keep("figures-shown", "", figures);
        }
    };
}

} // namespace

Account GetAccount(const Store& data, const Text& player) { return data.Get<Account>(player, "account", ""); }
UserInfoResponse GetProfile(const Store& data, const Text& player) {
    return data.Get<UserInfoResponse>(player, "profile", "");
}
bool HasAccount(const Store& data, const Text& player) {
    // The empty code is ruled out first, because the records under an empty player are the shared
    // ones.
    return !player.IsEmpty() && !data.GetText(player, "account", "").IsAbsent();
}
bool WasDeleted(const Store& data, const Text& player) { return !data.GetText("", Deleted, player).IsAbsent(); }
void MustExist(const Store& data, const Text& player) {
    if (!HasAccount(data, player)) throw Refusal{400, 39};
}
// Counts at most one login day per game day: a second login on the same day returns early and
// writes nothing.
Account CountDay(Store& data, const Text& player, int64_t now) {
    Account account = GetAccount(data, player);
    const int64_t day = GameDay(now);
    if (account.LastLoginDay == day) return account;
    ++account.LoginDays;
    // A last day of 0 means a first login, which must not count as a long absence. Otherwise the
    // longest absence is kept: last seen on day 100 and back on day 107 gives 7, and a login on
    // day 108 leaves it at 7.
    if (account.LastLoginDay > 0) // kept until the present for coming back is received
        account.DaysAway = std::max(account.DaysAway, static_cast<int32_t>(day - account.LastLoginDay));
    account.LastLoginDay = day;
    data.Put(player, "account", "", account);
    return account;
}
// Days change 18 hours after midnight UTC when the time is in Unix seconds: 151,199 still belongs
// to day 0, and 151,200 begins day 1.
int64_t GameDay(int64_t time) { return (time - DayChange) / DaySeconds; }
// Returns the whole years to add to "end" so that it lies after "now". An end 2.5 years ago gives
// 3 years, an end equal to now gives one, and a future end gives 0. Without the max, an end more
// than two years ahead would give a negative result and be moved back.
int64_t UntilThisYear(int64_t end, int64_t now) {
    return std::max<int64_t>(now - end + YearSeconds, 0) / YearSeconds * YearSeconds;
}

bool IsReplaced(const Store& data, const Text& session) { return !data.GetText("", Replaced, session).IsAbsent(); }

void StartSession(Store& data, const Text& player, const Text& session, const Text& device) {
    const Text old = data.GetText(player, "session", "");
    for (const char* kind : {"session", "session-device", "restoring"}) data.Remove("", kind, old);
    if (!old.IsAbsent()) {
        // Each player has only one replaced session on record. With sessions A, B and C, starting
        // C forgets A and notes B. The old entry has to go first, as the next line overwrites the
        // only reference to it.
        data.Remove("", Replaced, data.GetText(player, Replaced, ""));
        data.PutText(player, Replaced, "", old);
        data.PutText("", Replaced, old, player);
    }
    // Stored in both directions: from the player, to find the session that the next login
    // replaces, and from the session, to find its player.
    data.PutText(player, "session", "", session);
    data.PutText("", "session", session, player);
    data.PutText("", "session-device", session, device);
}

void AddAccounts(Operations& operations) {
    operations.Put(API::PostLogin, Does<LoginDevicesResponse>(LogIn));
    operations.Put(API::PutLoginAck, Does<ResponseBase>([](Call& call, ResponseBase&) {
                       Account account = GetAccount(call.Data, call.Player);
                       // From the next login on, the player no longer counts as new, and the mark
                       // for a moved device isn't needed any more.
                       account.IsConfirmed = true;
                       call.Data.Remove("", "moved", account.Uuid);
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
                       // Removes the earlier entry of the item first, so the list holds one per id
                       // and the new amount replaces the old: 5 and then 3 leaves 3, not 8.
                       profile.ExtraItemList.RemoveIf([&](const auto& item) { return item.ItemID == in.ItemID; });
                       profile.ExtraItemList.Add({.Amount = in.Amount, .ItemID = in.ItemID});
                   }));
    operations.Put(API::PutHonorReward, ChangesProfile<PutHonorRewardRequest>([](auto& profile, const auto& in) {
                       // Replaces by HonorID in the same way, so sending a reward twice doesn't
                       // list it twice.
                       profile.HonerRewardList.RemoveIf([&](const auto& honor) { return honor.HonorID == in.HonorID; });
                       profile.HonerRewardList.Add({.Amount = in.Amount, .HonorID = in.HonorID});
                   }));
    operations.Put(API::PutIsland, Does<ResponseBase>([](Call& call, ResponseBase&) {
                       call.Keep("island", "", call.Read<PutIslandRequest>());
                   }));
    operations.Put(API::MeAllDelete, Does<ResponseBase>([](Call& call, ResponseBase&) {
                       call.Data.RemovePlayer(call.Player);
                       // This record lies under the empty player and not under the deleted one, so
                       // it is removed by its session.
                       call.Data.Remove("", "session-device", call.Session);
                       // Makes Register refuse to restore these ids when an old device still sends
                       // them; that device gets a new player instead.
                       call.Data.PutText("", Deleted, call.Player, "1");
                   }));
}
