/*
 * Signs the player in at an outside service, turns the user id into a hash and registers that hash
 * with the server as a key to the save. Each step is a coroutine that returns the next State. When
 * a link is being made, the path runs from login through the check for an earlier owner to the
 * registration; in MIGRATE mode it leaves after the login for the steps that fetch the save. The
 * steps share m_AccountType, which must be set beforehand, and m_LinkId, which the login fills for
 * the later requests.
 */
#include "analytics/AccountLogs.h"
#include "assets/LocalizeManager.h"
#include "assets/ServerWording.h"
#include "core/device/ZUNBridge.h"
#include "engine/async/Reply.h"
#include "engine/crypto/Digest.h"
#include "engine/crypto/TextForms.h"
#include "engine/describe/Json.h"
#include "engine/describe/JsonValue.h"
#include "engine/files/Preferences.h"
#include "popups/player/DataTransferSelectPopup.h"
#include "popups/player/MigrateManager.h"
#include "popups/player/SignInWebViewPopup.h"
#include "server/ApiRequest.h"
#include "server/records/BackupRecords.h"
#include "server/records/SessionRecords.h"
#include "social/accounts/SocialManager.h"
#include "social/accounts/ZUNSNSApple.h"
#include "ui/dialogs/CommonPopup.h"

// Links the save to the player's accounts at other services. When they sign in to one of them on another device, they
// find the save there.

using namespace tavro_App_API;
using State = MigrateManager::State;
using CloseType = PopupManager::CloseType;

namespace {

using AccountType = MigrateManager::AccountType;

// Both are empty if the player hasn't signed in.
struct SignedIn {
    // AuthCode is filled only by Apple's own sign-in; the other ways leave it empty.
    Text UserId, AuthCode;
};

// Turns the service's callback into something that can be awaited. If the wait ends without a
// response, the caller gets a default one, so it has to check the fields.
Task<ZUNSNS::Response> LogIn(Shared<ZUNSNS> service) {
    const Reply<std::optional<ZUNSNS::Response>> answer;
    service->Login({Process, [tell = Callback<std::optional<ZUNSNS::Response>>(answer)](const ZUNSNS::Response& told) {
                        tell(told);
                    }});
    const std::optional<ZUNSNS::Response> told = co_await answer.Get();
    co_return told.value_or(ZUNSNS::Response());
}

// Returns true if the response names an account. A response can also be a success without doing so: if the player was
// logged in before, or has come back from the service's app. Only what the service itself has said has a text in
// "detail".
bool NamesAccount(const ZUNSNS::Response& answer) {
    return answer.result == ZUNSNS::RESULT_SUCCESS && std::holds_alternative<Text>(answer.detail);
}

Task<SignedIn> SignInAtFacebook() {
    const Shared<ZUNSNS> facebook = SocialManager::Instance()->Item(SNS::Facebook);
    // A session that is still open could make the login succeed without naming an account, which
    // NamesAccount would reject, so it is ended first.
    if (facebook->IsLogined()) facebook->Logout({});
    const ZUNSNS::Response answer = co_await LogIn(facebook);
    if (!NamesAccount(answer)) co_return SignedIn();
    facebook->Logout({});
    co_return SignedIn{answer.message, ""};
}

Task<SignedIn> SignInAtApple() {
    const auto apple = SocialManager::Instance()->Item(SNS::Apple).As<ZUNSNSApple>();
    // Without the native service the id comes from a web page. There is no auth code then, so
    // OnLoginAccount skips the refresh token step.
    if (!apple || !apple->IsPlatformSupported) {
        const Text id = co_await SignInWebViewPopup::Ask(AccountType::Apple);
        co_return SignedIn{id, ""};
    }
    const ZUNSNS::Response answer = co_await LogIn(apple);
    // NamesAccount isn't needed here, because a response that lacks the account is caught below by
    // its missing auth code.
    if (answer.result != ZUNSNS::RESULT_SUCCESS) co_return SignedIn();
    const JsonValue account = Json::Read<JsonValue>(answer.message.View());
    const SignedIn signedIn{account["userid"].ToText(), account["authcode"].ToText()};
    // An id without an auth code counts as a failed sign-in. If it were passed on, OnLoginAccount
    // would take it for a web sign-in and skip the refresh token.
    co_return signedIn.AuthCode.IsEmpty() ? SignedIn() : signedIn;
}

// Google can be chosen in the menu but has no case here, so it ends in the default and is treated
// like a sign-in that the player gave up.
Task<SignedIn> SignIn(AccountType account) {
    switch (account) {
        case AccountType::Orvane: {
            const Text id = co_await SignInWebViewPopup::Ask(account);
            co_return SignedIn{id, ""};
        }
        case AccountType::Facebook: co_return co_await SignInAtFacebook();
        case AccountType::Apple: co_return co_await SignInAtApple();
        default: co_return SignedIn(); // not supported on this device
    }
}

// The result is 1 for a new link and 2 for a removed one; Cancelled() sends 0.
void Log(bool isLinked, AccountType account) {
    ::ActionLog::Send_sign_in_result({.result = isLinked ? 1 : 2, .type = account});
}

Task<bool> Tell(const Text& text) {
    return CommonPopup::Ask("CommonPopupMini", CommonPopup::ButtonType::Ok, {}, text, CloseType::Close);
}

} // namespace

// The enum's value is the index into the table, so the order of both must stay the same.
Text MigrateManager::LinkName() const { return Define::Migrate::Accounts[static_cast<int>(m_AccountType)].LinkName; }

// OnPrepare reads this entry to decide whether the account is linked already. An empty text stands
// for no link.
void MigrateManager::Remember(const Text& linkId) const {
    Preferences::SetText(Define::Migrate::Accounts[static_cast<int>(m_AccountType)].SaveKey, linkId.View());
    Preferences::Flush();
}

// Doesn't touch m_ErrorCode, so a caller that wants the player to see a code must set it before.
State MigrateManager::Cancelled() const {
    if (m_Mode == Mode::PREPARE) ::ActionLog::Send_sign_in_result({.result = 0, .type = m_AccountType});
    return State::ERROR;
}

State MigrateManager::AfterLogin() const {
    return m_Mode == Mode::MIGRATE ? State::MIGRATE_USEER_INFO : State::CHECK_ACCOUNT;
}

Task<State> MigrateManager::OnLoginAccount() {
    if (!ZUNBridge::IsInternetReachable()) {
        m_ErrorCode = 5001;
        co_return Cancelled();
    }
    const SignedIn account = co_await SignIn(m_AccountType);
    // An empty id can mean a failure as well as a change of mind, so no error code is set.
    if (account.UserId.IsEmpty()) co_return Cancelled();
    // Only the hash is sent, so that nobody else learns the account.
    m_LinkId = HexOf(Digest::Sha256(ByteView(account.UserId)));
    m_AppleAuthCode = account.AuthCode;
    co_return m_AppleAuthCode.IsEmpty() ? AfterLogin() : State::REFRESH_TOKEN;
}

// A retry comes back to this state and sends the same auth code; the player doesn't sign in again.
Task<State> MigrateManager::OnRefreshToken() {
    const PutAppleRefreshTokenRequest request{.AuthCode = m_AppleAuthCode};
    const Shared<ResponseBase> answer = co_await ApiRequest::PutMigrateAppleRefreshToken.Ask(request);
    if (answer) co_return AfterLogin();
    const bool triesAgain = co_await AskToRetry();
    co_return triesAgain ? State::REFRESH_TOKEN : State::ERROR;
}

Task<State> MigrateManager::OnCheckAccount() {
    const Reply<Shared<MigrateUserResponse>> answer;
    // Lives in the coroutine's frame, so the callback can still set it through the reference
    // during the wait below.
    bool isFree = false;
    { // this scope ends before the wait, so that only the request holds the reply; if it is refused, the wait ends
        const auto fail = [&isFree, tell = answer.Tells<>(nullptr)](const Shared<ErrorResponse>& error) {
            isFree = error && error->Code == ApiRequest::GETMIGRATEINFO_CODE_INVALIDCODE;
            tell();
        };
        ApiRequest::GetUserByLinkedID(LinkName(), m_LinkId, answer, {this, fail});
    }
    const Shared<MigrateUserResponse> owner = co_await answer.Get();
    // The account is free if the server reports it as unknown or answers with an empty support id.
    // This must be tested before the missing owner, because an unknown account also arrives as
    // null.
    if (isFree || (owner && owner->SupportID.IsEmpty())) co_return State::PREPARE_ACCOUNT;
    if (!owner) {
        const bool triesAgain = co_await AskToRetry();
        co_return triesAgain ? State::CHECK_ACCOUNT : State::ERROR;
    }
    m_SourceInfo = Describe(*owner);
    // Another save is linked to this account, so the player sees it and has to confirm. Closing
    // the popup gives no value and counts as a no.
    const Nullable<bool> isSure =
        co_await DataTransferSelectPopup::Ask(DataTransferSelectPopup::SelectMode::CONFIRM_LINKID, m_SourceInfo);
    co_return isSure.HasValue() && isSure.Value() ? State::PREPARE_ACCOUNT : State::ERROR;
}

Task<State> MigrateManager::OnPrepareAccount() {
    const LinkedIDRequest request{.LinkedID = m_LinkId, .LinkedName = LinkName()};
    const Shared<ResponseBase> answer = co_await ApiRequest::PutRegisterMigrateLinkedID.Ask(request);
    if (!answer) {
        // The code is set first, since Cancelled() only logs and returns ERROR.
        m_ErrorCode = 1021;
        co_return Cancelled();
    }
    // Noted only after the server has accepted the link, so that a failed request doesn't make
    // OnPrepare offer to unlink it.
    Remember(m_LinkId);
    Log(true, m_AccountType);
    co_await Tell(ServerWording::Get("MIGRATE_SUCCESS_LINK_ACCOUNT"));
    co_return Succeed();
}

Task<State> MigrateManager::OnUnlinkAccount() {
    // In UNLINK mode a success passes without a message, and a failure has its own code: 1032
    // instead of 1031.
    const bool isQuiet = m_Mode == Mode::UNLINK;
    const CancelLinkedIDRequest request{.LinkedName = LinkName()};
    const Shared<ResponseBase> answer = co_await ApiRequest::PutCancelMigrateLinkedID.Ask(request);
    if (!answer) co_return Fail(isQuiet ? 1032 : 1031);
    Remember("");
    Log(false, m_AccountType);
    if (!isQuiet) co_await Tell(LocalizeManager::GetWording("MIGRATE_SUCCESS_UNLINK_ACCOUNT"));
    co_return Succeed();
}
