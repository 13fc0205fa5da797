/*
 * Shows a trunk that costs stars and reports whether the player opened it. InitPopup compares the
 * player's stars with Price to set up the lock, the counter and the lesson. A tap counts the stars
 * again and leads either to Open or to a message about the shortage. No stars are taken here: Show
 * only passes on m_IsOpened after the dialog has closed.
 */
#include "popups/items/StarTrunkEffectPopup.h"

#include "assets/LocalizeManager.h"
#include "core/RaisedFlag.h"
#include "engine/frame/Time.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "save/UserData.h"
#include "save/items/Item.h"
#include "session/GameInput.h"
#include "ui/dialogs/CommonPopup.h"

COMPONENT(StarTrunkEffectPopup, BASE(RewardTrunkPopup), FIELD(Lock), FIELD(Lesson), FIELD(StarNum), FIELD(Words),
          OPERATION(OnClick_Tap));

Task<bool> StarTrunkEffectPopup::Show(Shared<Row> row, bool isFirst) {
    const auto fill = [=](const Ref<StarTrunkEffectPopup>& popup) { popup->InitPopup(*row, isFirst); };
    const auto closed =
        co_await PopupManager::Instance()->ShowAndWait<StarTrunkEffectPopup>(PopupManager::CloseType::Back, fill);
    co_return closed && closed->m_IsOpened;
}

void StarTrunkEffectPopup::InitPopup(const Row& row, bool isFirst) {
    Fill(row, true);
    m_IsOpened = m_IsBusy = false;
    const int32_t stars = Data::UserData::Instance()->mItem->Star();
    // With isFirst but only 19 stars, m_IsFirst stays false. The close button then remains, so a
    // player who can't open the trunk can still leave.
    m_IsFirst = isFirst && stars >= Price;
    Lock->SetActive(stars < Price);
    StarNum->SetText(Format("{0}/{1}", stars, Price));
    CloseBtn->SetActive(!m_IsFirst);
    Lesson->SetActive(m_IsFirst);
    Words->SetText(LocalizeManager::GetWording("TUTORIAL_NEW_04"));
}

void StarTrunkEffectPopup::OnClick_Tap() {
    if (m_IsBusy || IsOpening()) return;
    const bool canOpen = Data::UserData::Instance()->mItem->Star() >= Price;
    StartTask(this, canOpen ? OrClose(Open()) : TellShortage());
}

Task<> StarTrunkEffectPopup::TellShortage() {
    // Keeps m_IsBusy raised while the message is awaited, so that more taps don't open a second
    // one.
    const RaisedFlag busy(m_IsBusy);
    co_await CommonPopup::Ask("CommonPopupMini", CommonPopup::ButtonType::Ok,
                              LocalizeManager::GetWording("COMMON_STARTRUNK_SHORTAGE_TITLE"),
                              LocalizeManager::GetWording("COMMON_STARTRUNK_SHORTAGE_DESC"));
}

// Opens the trunk, and closes the dialog after a second or at a tap. Beginners can look as long as they like.
Task<> StarTrunkEffectPopup::Open() {
    constexpr double LookSeconds = 1;
    Lesson->SetActive(false);
    co_await OpenTrunk();
    // Set only after OpenTrunk has finished; if the dialog ends earlier, Show returns false.
    m_IsOpened = true;
    Lesson->SetActive(m_IsFirst);
    Words->SetText(LocalizeManager::GetWording("TUTORIAL_NEW_06"));
    const double end = Time::Seconds() + LookSeconds;
    co_await Until([=, this] { return GetGameInput().mTouchDownTrg || (!m_IsFirst && Time::Seconds() >= end); });
    Close();
}
