/*
 * Starts a routine that keeps the loading flag set until the player's data and the stage's row are
 * both there.
 */
#include "puzzle/stage/PuzzleGameScreen.h"

#include "engine/async/Wait.h"
#include "session/StageContext.h"
#include "social/UserDataManager.h"

COMPONENT(PuzzleGameScreen);

void PuzzleGameScreen::InitLoadStart() {
    mLoading = true;
    StartRoutine(InitLoadRoutine());
}

Routine PuzzleGameScreen::InitLoadRoutine() {
    const auto isReady = [] {
        // Without a UserDataManager there is no save to wait for.
        const bool hasData = !UserDataManager::IsExist() || UserDataManager::Instance()->IsInitilized;
        return hasData && GetStageContext().mPuzzleStage;
    };
    if (!isReady()) co_await Until(isReady);
    mLoading = false;
}
