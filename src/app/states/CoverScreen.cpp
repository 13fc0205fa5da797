/*
 * Starts a black fade through the GameStateManager if the screen isn't in the wanted state yet,
 * and ends when the fade has finished or the manager is gone.
 */
#include "app/states/CoverScreen.h"

#include "app/states/GameStateManager.h"
#include "engine/async/Wait.h"

Task<> CoverScreen(bool isCovered, float seconds, FadeType type) {
    const Ref<GameStateManager> screen = GameStateManager::IsExist() ? GameStateManager::Instance() : nullptr;
    if (!screen || screen->IsFadeout == isCovered) co_return;
    screen->SetFadeParam(Color::Black, seconds, type, TipsDisplay::PuzzleOther);
    isCovered ? screen->FadeOut() : screen->FadeIn();
    co_await Until([=] { return !screen || screen->IsFadeFinished; });
}
