/*
 * Shows the name and model of a companion, plays a jingle once the dialog is open and gives a
 * one-time explanation. Show fills the popup through InitPopup, which ties the jingle and Teach to
 * the opening and a cleanup to the closing. A saved flag decides whether Teach does anything.
 */
#include "popups/companions/GetMewkinPopup.h"

#include "analytics/MenuLogs.h"
#include "assets/AddressableKeyEnum.h"
#include "assets/LocalizeManager.h"
#include "assets/SoundManager.h"
#include "core/define/ActionLog.h"
#include "core/define/IslandTutorialData.h"
#include "design/companions/MewkinData.h"
#include "engine/frame/Time.h"
#include "engine/ui/Label.h"
#include "guide/tutorials/TutorialUIManager.h"
#include "save/UserData.h"
#include "save/player/Player.h"
#include "ui/dialogs/UiHooks.h"

COMPONENT(GetMewkinPopup, BASE(PopupBase), FIELD(Companion), FIELD(Message), FIELD(Buttons));

Task<> GetMewkinPopup::Show(int32_t mewkinId, PopupManager::CloseType closeType) {
    const auto fill = [mewkinId](const Ref<GetMewkinPopup>& popup) { popup->InitPopup(mewkinId); };
    co_await PopupManager::Instance()->ShowAndWait<GetMewkinPopup>(closeType, fill);
}

void GetMewkinPopup::InitPopup(int32_t mewkinId) {
    const auto info = MewkinData::Find(mewkinId);
    Message->SetText(info ? info->LocalizeMewkinName() : "");
    if (info) UiHooks::ShowMewkin(Companion, mewkinId, info->chanceresultanimation);
    OnOpend.Append(this, [this] {
        SoundManager::Instance()->PlayJingle(AddressableKeyEnum::RC_SE_003_c);
        StartRoutine(OrClose(Teach()));
    });
    OnClose.Append(this, [this] {
        // Teach hides the buttons while its window is up, so inactive buttons mean that it didn't
        // reach its end. Its last two steps are then made up for here.
        if (Buttons->IsActive()) return;
        // The dialog was closed during the explanation.
        if (TutorialUIManager::IsExist()) TutorialUIManager::Instance()->DestroyTutorialWindow();
        Buttons->SetActive(true);
    });
}

Routine GetMewkinPopup::Teach() {
    constexpr float Before = 1.5f;
    constexpr double LongestWait = 3; // for the tutorial window to open
    BigBitFlag& taught = Data::UserData::Instance()->mPlayer->IslandTutorialFlag;
    // Without a tutorial manager the flag stays off, so the explanation can still come with a
    // later companion.
    if (taught.IsOn(Define::IslandTutorialData::Id::MewkinChanceResult) || !TutorialUIManager::IsExist()) co_return;
    // Set and saved before the first wait, so closing the dialog halfway doesn't bring the
    // explanation back.
    taught.On(Define::IslandTutorialData::Id::MewkinChanceResult);
    Data::UserData::Instance()->SavePlayerData();
    ActionLog::Send_step(
        {.step = Define::ActionLog::STEP::ISLAND_GET_MEWKIN, .place = Define::ActionLog::TutorialPlace::Island});
    // Created before the pause, so it covers the 1.5 seconds in which nothing is shown yet.
    const Hold untilItIsRead(this);
    co_await Seconds(Before);
    const Ref<TutorialUIManager> tutorials = TutorialUIManager::Instance();
    const Shared<bool> isThere = New<bool>(false); // shared, since the window may open after the wait has ended
    Buttons->SetActive(false);                     // they would overlap the window
    tutorials->SetTutorialWindow({.Parent = GetSceneObject(), .Position = {0, -290, 0}},
                                 LocalizeManager::GetWording("TUTORIAL_MEWKIN_CHANCE_RESULT"),
                                 {.Open = TutorialPanel::OpenType::Scale}, {this, [isThere] { *isThere = true; }});
    // If the window hasn't opened after 3 seconds, the wait ends without it.
    const double latest = Time::RealSeconds() + LongestWait;
    co_await Until([&] { return *isThere || Time::RealSeconds() > latest; });
    // A tap is awaited only if the window did open. Otherwise the routine goes straight on to give
    // the buttons back, and the player isn't stuck.
    if (*isThere) co_await tutorials->TapWait();
    tutorials->DestroyTutorialWindow();
    Buttons->SetActive(true);
}
