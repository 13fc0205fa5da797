/*
 * Shows the daily calendar from the player's saved list and the server's progress, and stamps
 * today's card when the button is pressed. IsGetTodayBouns decides whether a gift is due, both for
 * the display in InitPopup and for the click. StampToday closes the dialog at its end, and clicks
 * are ignored while it runs.
 */
#include "popups/items/LoginBonusDailyPopup.h"

#include "assets/AddressableKeyEnum.h"
#include "assets/LocalizeManager.h"
#include "assets/SoundManager.h"
#include "core/RaisedFlag.h"
#include "design/items/ItemHelper.h"
#include "engine/async/Wait.h"
#include "engine/ui/Label.h"
#include "popups/items/LoginBonusDay.h"
#include "save/UserData.h"
#include "save/player/Player.h"
#include "server/records/LoginBonusRecords.h"
#include "session/LoginBonusState.h"

COMPONENT(LoginBonusDailyPopup, BASE(PopupBase), FIELD(Days), FIELD(ButtonText), FIELD(MessageInfinityItem),
          FIELD(Later), OPERATION(OnClick_Receive));

namespace {

using Item = Data::User::Player::LoginBonusDailyDispData;

const List<Item>& Calendar() { return Data::UserData::Instance()->mPlayer->LoginBonusDailyDispDataList; }

// Falls back to a default record if there is no answer or no daily part in it, so callers needn't
// check.
tavro_App_API::LoginBonusDailyMaster Progress() {
    const auto answer = GetLoginBonus().mLoginBonusResponse;
    return answer && answer->Daily ? *answer->Daily : tavro_App_API::LoginBonusDailyMaster();
}

} // namespace

Task<> LoginBonusDailyPopup::Show(bool isConfirmation) {
    const auto fill = [=](const Ref<LoginBonusDailyPopup>& popup) { popup->InitPopup(isConfirmation); };
    co_await PopupManager::Instance()->ShowAndWait<LoginBonusDailyPopup>(PopupManager::CloseType::Close, fill);
}

// Day equal to PrevDay means that no new day was reached. The upper bound keeps Day - 1 a valid
// index for both Calendar() and Days, which InitPopup and StampToday rely on.
bool LoginBonusDailyPopup::IsGetTodayBouns() const {
    const auto progress = Progress();
    return !m_IsConfirmation && progress.Day > 0 && progress.Day != progress.PrevDay &&
           progress.Day <= std::min(Calendar().Count(), Days.Count());
}

void LoginBonusDailyPopup::InitPopup(bool isConfirmation) {
    m_IsConfirmation = isConfirmation;
    m_IsReceiving = false;
    SetBackKeyEvent({this, &LoginBonusDailyPopup::OnClick_Receive});
    if (!isConfirmation) SoundManager::Instance()->Play(AddressableKeyEnum::RC_SE_025);
    const auto progress = Progress();
    const bool isDue = IsGetTodayBouns();
    // "next" is the index of the highlighted day: today, as long as its gift is due.
    const int32_t received = isConfirmation ? progress.Day : progress.PrevDay;
    // With PrevDay 2 and Day 3, cards 0 and 1 are checked and card 2 glows. As a confirmation, Day
    // 3 checks cards 0 to 2 and card 3 glows. If nothing is due, Days.Count() matches no card.
    const int32_t next = isConfirmation ? progress.Day : isDue ? progress.Day - 1 : Days.Count();
    for (int32_t i = 0; i < Days.Count(); ++i) {
        const bool isThere = i < Calendar().Count();
        Days[i]->GetSceneObject()->SetActive(isThere);
        if (!isThere) continue;
        const auto [item, num] = Calendar()[i];
        Days[i]->Show({i + 1, {{item, num}}, i < received, i == next});
    }
    // isDue must be tested first, because only then is next sure to lie within Calendar().
    MessageInfinityItem->SetActive(isDue && ItemHelper::IsInfinityItem(Calendar()[next].ItemID));
    Later->SetActive(isConfirmation && GetLoginBonus().mLoginBonusResponse && progress.Day == 0);
    ButtonText->SetText(LocalizeManager::GetWording(isDue ? "LOGINBONUSDAILY_BTN" : "COMMON_CLOSE"));
}

void LoginBonusDailyPopup::OnClick_Receive() {
    if (m_IsReceiving) return;
    if (IsGetTodayBouns()) StartRoutine(OrClose(StampToday()));
    else Close();
}

Routine LoginBonusDailyPopup::StampToday() {
    const RaisedFlag receiving(m_IsReceiving);
    const int32_t today = Progress().Day - 1;
    SoundManager::Instance()->PlaySeItemGet(static_cast<Define::Item::Id>(Calendar()[today].ItemID));
    co_await Days[today]->Receive();
    // On the last card of the board every card cheers, which adds 0.9 seconds to the usual 0.2
    // before closing.
    if (today == Days.Count() - 1) {
        for (const Ref<LoginBonusDay>& day : Days) day->Cheer();
        co_await RealSeconds(0.9f);
    }
    co_await RealSeconds(0.2f);
    Close();
}
