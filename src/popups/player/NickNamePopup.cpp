/*
 * Asks for the player's name, checks it and stores it in the save, then hands a Choice to the
 * coroutine that awaits Show(). The popup serves two cases: the first naming, which can't be
 * cancelled but offers random names, and a later change. Typed text passes through Clean, and both
 * the OK button and the enter key end in OnClick_OK. m_IsBusy blocks the buttons while a refusal
 * is shown and once the popup is closing.
 */
#include "popups/player/NickNamePopup.h"

#include "analytics/MenuLogs.h"
#include "assets/AddressableKeyEnum.h"
#include "assets/LocalizeManager.h"
#include "assets/SoundManager.h"
#include "core/RaisedFlag.h"
#include "core/StringUtils.h"
#include "engine/async/Reply.h"
#include "engine/objects/Transform.h"
#include "engine/tween/TransformTweens.h"
#include "engine/ui/Pointers.h"
#include "engine/ui/TextField.h"
#include "save/UserData.h"
#include "save/player/Player.h"
#include "text/NGWordManager.h"
#include "ui/dialogs/CommonPopup.h"

COMPONENT(NickNamePopup, BASE(PopupBase), FIELD(mInputField), FIELD(mBtnRandom), FIELD(mCancelBtn),
          FIELD(mFollowMessage), OPERATION(OnClick_RandomName), OPERATION(OnClick_OK), OPERATION(OnClick_Close));

namespace {

Text& PlayerName() { return Data::UserData::Instance()->mPlayer->UserName; }

} // namespace

// The last argument lets the popup manager end the wait with a default choice, without the popup's
// own callback.
Task<NickNamePopup::Choice> NickNamePopup::Show(bool canCancel) {
    const Reply<Choice> closed;
    const auto fill = [=](const Ref<NickNamePopup>& popup) { popup->InitPopup(closed, canCancel); };
    PopupManager::Instance()->Show<NickNamePopup>("OptionNamePopup", PopupManager::CloseType::Hide, {Process, fill},
                                                  closed.Tells<>({}));
    co_return co_await closed.Get();
}

// Sets the choice and the busy flag anew, so that nothing of an earlier showing is carried over.
void NickNamePopup::InitPopup(const Callback<Choice>& closed, bool canCancel) {
    SEType = PopupSounds::OpenOnly;
    mCloseCallBack = closed;
    m_Choice = {};
    m_IsBusy = false;
    mCancelBtn->SetActive(canCancel);
    mFollowMessage->SetActive(!canCancel);
    mBtnRandom->SetActive(!canCancel);
    mInputField->OnChanged.Set(this, &NickNamePopup::Clean);
    mInputField->OnEntered.Set(this, [this](const Text&) { OnClick_OK(); });
    // So that the player can type without a tap.
    OnOpend.Append(this, [this] { Pointers::Select(mInputField->GetSceneObject()); });
    mInputField->SetTextQuietly(canCancel ? StringUtils::NullTest(PlayerName()) : Text(""));
    if (!canCancel)
        ActionLog::Send_step(
            {.step = Define::ActionLog::STEP::ISLAND_NAME, .place = Define::ActionLog::TutorialPlace::Island});
}

void NickNamePopup::Clean(const Text& typed) {
    // Set quietly, because a normal change would call this method again.
    mInputField->SetTextQuietly(StringUtils::CleanPlayerName(typed));
    m_Choice.IsRandom = false;
}

void NickNamePopup::OnClick_RandomName() {
    mInputField->SetText(LocalizeManager::GetWording(StringUtils::GetRandomNameKey()));
    // Must come after SetText, whose change passes through Clean and resets the flag.
    m_Choice.IsRandom = true;
    SoundManager::Instance()->Play(AddressableKeyEnum::RC_SE_011);
}

void NickNamePopup::OnClick_OK() {
    const Text name = mInputField->GetText();
    // The enter key comes here too, so hiding or covering the button wouldn't be enough.
    if (m_IsBusy) return;
    if (StringUtils::CheckBlankString(name)) {
        AskForName();
        return;
    }
    // An unchanged name is neither checked nor saved; the popup closes with IsChanged still false.
    if (name != PlayerName()) {
        if (NGWordManager::Contains(name)) {
            StartTask(this, Refuse());
            return;
        }
        PlayerName() = name;
        Data::UserData::Instance()->SavePlayerData();
        m_Choice.IsChanged = true;
    }
    _Close_sub(AddressableKeyEnum::RC_SE_009);
}

// Empties the field, which then shows its placeholder, and shakes it.
void NickNamePopup::AskForName() {
    mInputField->SetTextQuietly("");
    Pointers::Select(mInputField->GetSceneObject());
    m_Shake.Complete(); // returns the field to its place first
    // Only the x axis has a strength, so the field shakes sideways.
    m_Shake = TweenShake(mInputField->GetTransform(), 0.5f, {24, 0, 0}, 14, 0);
}

Task<> NickNamePopup::Refuse() {
    // Keeps the flag raised until this coroutine ends, so OK and Close do nothing behind the
    // message.
    const RaisedFlag busy(m_IsBusy);
    co_await CommonPopup::Ask("CommonPopupMini", CommonPopup::ButtonType::Ok,
                              LocalizeManager::GetWording("SYSTEM_ERROR_INPUTNAME_TITLE"),
                              LocalizeManager::GetWording("SYSTEM_ERROR_INPUTNAME_BODY"));
    // Puts the stored name back. As a normal change it runs through Clean, which also takes back
    // IsRandom.
    mInputField->SetText(StringUtils::NullTest(PlayerName()));
}

void NickNamePopup::OnClick_Close() {
    // IsChanged is still false here, so the caller can tell a cancelled change from a new name.
    if (!m_IsBusy) _Close_sub(AddressableKeyEnum::RC_SE_014);
}

void NickNamePopup::_Close_sub(int32_t sound) {
    // Raised first, so that a second tap during the closing can't answer the callback twice.
    m_IsBusy = true;
    SoundManager::Instance()->Play(sound, {.Port = Define::Common::Port::SE3, .Priority = 9});
    mCloseCallBack(m_Choice);
    Close();
}
