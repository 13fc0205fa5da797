/*
 * Labels the play button in the player's language at the start, and on a press requests the Puzzle
 * state from GameStateManager.
 */
#include "app/TitleScreen.h"

#include "app/GameStateManager.h"
#include "assets/LocalizeManager.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"

COMPONENT(TitleScreen, FIELD(Play), FIELD(PlayText), OPERATION(OnClick_Play));

void TitleScreen::OnStart() { PlayText->SetText(LocalizeManager::GetWording("TITLESCENEROOT_PLAY")); }

void TitleScreen::OnClick_Play() {
    GameStateManager::Instance()->SetNextGameState(GameStateManager::GameStateType::Puzzle);
}
