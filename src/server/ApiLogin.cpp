/*
 * Sends log-ins and their confirmation, which need more than an ordinary ApiCall. PostLogin()
 * describes the device and the player, sends that and registers the call under one of two names.
 * When the response arrives, TakeOver() stores the session, the log-in times and the flags in the
 * save before the caller's callback runs. The flag set there makes later log-ins include the
 * player's ids.
 */
#include "assets/LocalizeManager.h"
#include "core/DateTimeUtil.h"
#include "core/define/Common.h"
#include "core/define/OtherFlag.h"
#include "core/device/ZUNBridge.h"
#include "engine/web/WebRequest.h"
#include "save/UserData.h"
#include "save/analytics/ActRecord.h"
#include "save/analytics/ActRecordInterstitial.h"
#include "save/analytics/ActiionLogSaves.h"
#include "save/player/Player.h"
#include "server/Api.h"
#include "server/RunningCalls.h"
#include "server/ServerHooks.h"
#include "server/records/SessionRecords.h"
#include "session/MasterDataLoader.h"
#include "session/ServiceState.h"

namespace tavro_App_API {
namespace {

constexpr const char *AppName = "zizeze", *StoreName = "Google Play", *OsName = "Android";
constexpr int LongestOsVersion = 45;

LoginDevicesRequest DescribeDevice(int32_t loginType, const Data::UserData& data) {
    const Text osVersion = ZUNBridge::getOSVersion(), currency = data.mActionLogSaves->m_Store_CurrencyCode_Google;
    // The friend code, invitation code and support id let a server that has lost its data restore the player's account.
    const Data::User::Player& player = *data.mPlayer;
    const bool isKnown = player.OtherFlag.IsOn(int32_t(Define::OtherFlag::Id::FirstLogined));
    // Before the first successful log-in, the ids are left out even if the save has some, since
    // FirstLogined is still off.
    const auto ifKnown = [&](const Text& id) { return isKnown && !id.IsEmpty() ? id : Text(); };
    return {
        .AppName = AppName,
        .ApplicationVersion = Define::Common::Ver,
        .AppsFlyerID = "",
        .CountryID = data.mPlayer->Country,
        .DauFlagBody = ServerHooks::LoginLog(loginType),
        .DeviceCc = ZUNBridge::getCountryCode(),
        .DeviceLanguage = ZUNBridge::getLanguageCode(),
        .DeviceName = ZUNBridge::getDeviceModel(),
        .FriendID = ifKnown(player.FriendCode),
        .IDFA = "",
        .InvitationCode = ifKnown(player.InviteCode),
        .IsDownloaded = MasterDataLoader::IsRemoteDataLoaded,
        .Language = LocalizeManager::GetLanguageSettingString(),
        .NotificationToken = ServerHooks::NotificationToken(),
        .OS = OsName,
        .OSVersion = osVersion.Slice16(0, LongestOsVersion),
        .StoreCurrencyCode = currency.IsAbsent() ? Text("") : currency,
        .StoreName = StoreName,
        .SupportID = ifKnown(player.SupportID),
        .Uuid = ZUNBridge::getInstallationUUID(),
    };
}

// Runs before the caller's callback, which can therefore rely on the new session id and times.
void TakeOver(const LoginDevicesResponse& answer, const AppServer::RequestHandle& handle) {
    // Without this header, the review setting stays as it is.
    if (const Text environment = handle.Response->Headers.Get("x-zud-environment"); !environment.IsAbsent())
        SetReview(environment == "review");
    LoginDevicesResponse::SetSessionId(answer.SessionID);

    const Shared<Data::UserData> data = Data::UserData::Instance();
    Data::User::Player& player = *data->mPlayer;
    Data::User::ActiionLogSaves& logs = *data->mActionLogSaves;
    Data::User::ActRecord& record = *data->mActRecord;
    // The old time must be moved before the next line overwrites it. With a stored time of 1000
    // and a server time of 5000, mLastLoginDate becomes 1000 and LatestLoginTime 5000.
    logs.mLastLoginDate = player.LatestLoginTime;
    player.LatestLoginTime = answer.ServerTime;
    player.OtherFlag.Set(int32_t(Define::OtherFlag::Id::FirstLogined), true);
    // 0 means that no log-in has been recorded yet, so later ones keep the first time.
    if (record.mFirstLoginTime == 0) {
        record.mFirstLoginTime = DateTimeUtil::NowSeconds();
        data->SaveActRecord();
    }
    // A reference, so the next line writes into the record. It fills in the date of the previous
    // log-in only if nothing is stored, and relies on mLastLoginDate having been updated above.
    int64_t& loginBefore = record.mInterstitial->mLastLoginTimeForInterstitial;
    if (loginBefore == 0) loginBefore = logs.mLastLoginDate;
    ServerHooks::LogDevice();
    if (answer.IsPrivacyDelete) player.ClearGDPRAgree(Define::Common::GDPR_CATEGORY_AD);
}

// Adapts a callback for one type of record to the general form that RunningCall stores.
template <class Answer>
std::function<void(const Shared<ResponseBase>&)> Handing(const Callback<const Shared<Answer>&>& to) {
    return [to](const Shared<ResponseBase>& answer) { to(answer.As<Answer>()); };
}

} // namespace

namespace ApiRequest {

// Does by itself what ApiCallKind::Start() does for other requests, because the response is needed
// together with its headers. Returns false during a restart, without user data, or while a log-in
// of the same name is running.
bool PostLogin(int32_t loginType, const Callback<const Shared<LoginDevicesResponse>&>& succeeded, const Failed& failed,
               const CallOptions& options, bool isSessionRefresh) {
    RunningCalls& calls = GetRunningCalls();
    const Shared<Data::UserData> data = Data::UserData::Instance();
    if (calls.IsRebooting || !data) return false;
    const LoginDevicesRequest request = DescribeDevice(loginType, *data);
    data->mPlayer->Uuid = request.Uuid;
    data->mPlayer->AppName = request.AppName;
    // With two names, a log-in at the title doesn't block a session refresh, nor the reverse. Both
    // count as log-ins for IsLoggingIn().
    const Text name = isSessionRefresh ? SessionRefreshName : LoginName;
    if (calls.Names.Contains(name)) return false;

    // The success callback is set afterwards, since it needs the handle that Send() returns.
    const auto call = New<RunningCall>(name, AppServer::Send(API::PostLogin, {request}, options.Mute), nullptr, failed);
    // The callback doesn't keep the handle alive. The raw pointer is used only while the weak one
    // shows that the handle still exists.
    call->Succeeded = [succeeded, handle = std::weak_ptr(call->Handle.Pointer()),
                       raw = call->Handle.Get()](const Shared<ResponseBase>& answer) {
        const Shared<LoginDevicesResponse> login = answer.As<LoginDevicesResponse>();
        if (!handle.expired()) TakeOver(*login, *raw);
        succeeded(login);
    };
    // Taken until Finish() or TellCaller() releases it.
    calls.Names.Add(name);
    calls.Add(call, {.Mute = options.Mute, .ShowConnect = true});
    return true;
}

// Checks neither for a restart nor for a running request of this name, and takes no name. That is
// why it also works while other requests are refused.
void PutLoginAck(const Callback<const Shared<ResponseBase>&>& succeeded, const Failed& failed,
                 const CallOptions& options) {
    const auto call =
        New<RunningCall>("PutLoginAck", AppServer::Send(API::PutLoginAck, {}), Handing(succeeded), failed);
    GetRunningCalls().Add(call, {.Mute = options.Mute, .ShowConnect = true});
}

} // namespace ApiRequest

} // namespace tavro_App_API
