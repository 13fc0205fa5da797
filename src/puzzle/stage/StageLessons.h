#pragma once

#include "puzzle/PuzzleGame.h"
#include "puzzle/pieces/PieceRequests.h"

// The lessons of a stage, which accept only the move that they ask for.
class StageLessons : public PuzzleConcern {
public:
    using PuzzleConcern::PuzzleConcern;

    bool mWaitRageTonicTutorial = false;

    bool IsRunning() const;
    bool IsWaiting() const; // one will begin
    void OnDoubleTap(Vector2Int cell);
    bool IsTapEnableSTutorialKindState(int32_t x, int32_t y) const;
    bool IsEndSTutorialKindState(int32_t dragX, int32_t dragY, int32_t x, int32_t y);
    bool IsWaitTutorial(int32_t x, int32_t y) const;
    bool IsTutorialStage() const; // the whole stage is one
    void OnBoosterOpened();
    void OnBoosterAimed(); // at what the lesson wants
    void ExplainSkills();  // once, while the game stands still
};
