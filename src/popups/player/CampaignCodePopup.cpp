/*
 * Sends a code that was typed or came with a link to the server, and tells the caller whether it
 * was redeemed. OnClick_Redeem posts the code, and the answer arrives in Accept, which goes on to
 * the presents, or in Refuse, which shows the error. Meanwhile m_IsBusy blocks a second request
 * and the close button, until ShowError clears it for another try. The lock after wrong codes is
 * kept outside the popup, so it still holds when the popup is opened again.
 */
#include "popups/player/CampaignCodePopup.h"

#include "analytics/AccountLogs.h"
#include "assets/LocalizeManager.h"
#include "core/DateTimeUtil.h"
#include "core/StringUtils.h"
#include "engine/async/Reply.h"
#include "engine/files/Log.h"
#include "engine/text/Split.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/TextField.h"
#include "engine/values/Static.h"
#include "save/UserData.h"
#include "save/player/Player.h"
#include "server/ApiRequest.h"
#include "server/records/GoodsRecords.h"
#include "server/records/SessionRecords.h"
#include "social/PresentBox.h"

#include <algorithm>

COMPONENT(CampaignCodePopup, BASE(PopupBase), FIELD(Code), FIELD(ErrorText), FIELD(RedeemButton),
          OPERATION(OnClick_Redeem), OPERATION(OnClick_Close));

namespace {

using namespace tavro_App_API;

constexpr int32_t Locked = 42;
// Errors after which the player needs another code.
constexpr struct CodeError {
    int32_t Code; // the server's error code
    const char* Wording;
} Errors[] = {
    {43, "OPTIONCAMPAIGN_ERROR_1"}, {44, "OPTIONCAMPAIGN_ERROR_3"}, {45, "OPTIONCAMPAIGN_ERROR_2"},
    {54, "OPTIONCAMPAIGN_ERROR_2"}, {52, "OPTIONCAMPAIGN_ERROR_5"}, {55, "OPTIONCAMPAIGN_ERROR_6"},
};

// Locks the player out for a while after too many wrong codes.
struct Lock {
    // The friend code of the player who is locked out, so that the lock doesn't hold for another
    // player.
    Text Player = "";
    int64_t Until = 0; // in Unix seconds
};
Static<Lock> s_Lock;

const Text& Me() { return Data::UserData::Instance()->mPlayer->FriendCode; }

int64_t SecondsLocked() {
    // An expired lock counts as 0: with Until at 1000, the result is 40 at time 960 and 0 at time
    // 1010.
    return s_Lock.Player == Me() ? std::max<int64_t>(s_Lock.Until - DateTimeUtil::NowSeconds(), 0) : 0;
}

} // namespace

Task<bool> CampaignCodePopup::Show(PopupManager::CloseType closeType, Text codeOfLink) {
    // Shared by the callback given to the popup, the last argument of Show, which answers false,
    // and the returned task.
    const Reply<> redeemed;
    const Callback<bool> closed = redeemed;
    const auto fill = [=](const Ref<CampaignCodePopup>& popup) { popup->InitPopup(closed, codeOfLink); };
    PopupManager::Instance()->Show<CampaignCodePopup>("CampaignCodePopup", closeType, {Process, fill},
                                                      redeemed.Tells<>(false));
    return redeemed.Get();
}

void CampaignCodePopup::InitPopup(const Callback<bool>& closed, const Text& codeOfLink) {
    m_Closed = closed;
    m_IsBusy = false;
    // Only an absent code means that there was no link; End logs the difference.
    m_IsFromLink = !codeOfLink.IsAbsent();
    Code->OnChanged.Set(this, &CampaignCodePopup::CheckCode);
    Code->SetTextQuietly(StringUtils::NullTest(codeOfLink));
    // The quiet change above doesn't run CheckCode, so the button gets its first state here.
    CheckCode(codeOfLink);
}

void CampaignCodePopup::CheckCode(const Text& code) {
    // Any edit removes the message about the previous code.
    ErrorText->SetText("");
    RedeemButton->SetInteractable(!StringUtils::CheckBlankString(StringUtils::NullTest(code)));
}

void CampaignCodePopup::OnClick_Redeem() {
    if (m_IsBusy || StringUtils::CheckBlankString(Code->GetText())) return;
    // While the lock lasts, the player sees the remaining time and no request is sent.
    if (SecondsLocked() > 0) return ShowError(Locked);
    const Text code = Trim(Code->GetText()); // pasted codes may have spaces around them
    // If the post returns false, the popup isn't busy and the player can press the button again.
    m_IsBusy = ApiRequest::PostPromotionCodeUse({.Code = code}, {this, &CampaignCodePopup::Accept},
                                                {this, &CampaignCodePopup::Refuse}, {.ShowConnect = true});
}

void CampaignCodePopup::Accept(const Shared<PromotionCodeUseResponse>& answer) {
    // LockedAt is used as the time when the lock ends. Even an accepted request can carry a
    // running lock, and then no code was redeemed; a time in the past means success.
    s_Lock = Lock{Me(), answer->LockedAt};
    if (SecondsLocked() > 0) ShowError(Locked);
    else StartTask(this, TakePresents());
}

// Fetches the presents. If that fails, they wait on the server; the code has been used in any case.
Task<> CampaignCodePopup::TakePresents() {
    try {
        co_await PresentBox::Fetch();
    } catch (...) {
        // The error is only logged, so that End still runs and the popup doesn't stay busy.
        Log::Error("The presents of a code: " + DescribeError(std::current_exception()));
    }
    End(true);
}

void CampaignCodePopup::Refuse(const Shared<ErrorResponse>& error) { ShowError(error->Code); }

void CampaignCodePopup::ShowError(int32_t code) {
    m_IsBusy = false;
    const auto* known = std::ranges::find(Errors, code, &CodeError::Code);
    if (known != std::end(Errors)) {
        Code->SetTextQuietly("");
        // CheckCode doesn't run after the quiet change, so the button is disabled here to match
        // the empty field.
        RedeemButton->SetInteractable(false);
        ErrorText->SetText(LocalizeManager::GetWording(known->Wording));
    } else if (code == Locked && SecondsLocked() > 0) {
        const Text text = LocalizeManager::GetWording("OPTIONCAMPAIGN_ERROR_4");
        // Rounds up to whole minutes: 61 seconds give (61 + 59) / 60 = 2, and 1 second gives 1, so
        // a running lock doesn't show 0.
        ErrorText->SetText(StringUtils::SafeFormat(text, (SecondsLocked() + 59) / 60));
    } else if (code == Locked) {
        // The server reports a lock, but no end of it is stored here, so there is no time to show.
        // Codes that match none of these cases leave the text as it is.
        ErrorText->SetText(LocalizeManager::GetWording("OPTIONCAMPAIGN_ERROR_2"));
    }
}

void CampaignCodePopup::OnClick_Close() {
    if (!m_IsBusy) End(false);
}

void CampaignCodePopup::End(bool isRedeemed) {
    // Stays set while the popup closes, so that the buttons can't start another request or report
    // a second result.
    m_IsBusy = true;
    ::ActionLog::Send_serial_code_dialog({.type = m_IsFromLink ? 1 : 2, .result = isRedeemed});
    m_Closed(isRedeemed);
    Close();
}
