/*
 * Answers the wish to play with a small notice: loading this state shows one popup, and its
 * closing leads back to the title through a black fade. The routine ends while the popup may still
 * be open, so the way back runs later, from a callback.
 */
#include "app/GameStatePuzzle.h"

#include "app/GameStateManager.h"
#include "assets/LocalizeManager.h"
#include "popups/CommonPopup.h"
#include "ui/PopupManager.h"

COMPONENT(GameStatePuzzle);

Routine GameStatePuzzle::LoadGameState() {
    GameStateManager::Instance()->ManualFadeInSkip = false;
    const auto leave = [] {
        const Ref<GameStateManager> manager = GameStateManager::Instance();
        manager->SetFadeParam(Color::Black, 0.5f, FadeType::NORMAL, TipsDisplay::GameToTitle);
        manager->SetNextGameState(GameStateManager::GameStateType::Title);
    };
    const auto fill = [this, leave](const Ref<CommonPopup>& popup) {
        popup->InitPopup(CommonPopup::ButtonType::Ok, LocalizeManager::GetWording("COMINGSOON_TITLE"),
                         LocalizeManager::GetWording("COMINGSOON_BODY"));
        popup->OnClose.Append(this, leave);
    };
    PopupManager::Instance()->Show<CommonPopup>("CommonPopupMini", PopupManager::CloseType::Close, {this, fill},
                                                {this, leave});
    // Nothing is awaited here, but the Routine return type needs a coroutine, and this statement
    // makes the function one.
    co_return;
}
