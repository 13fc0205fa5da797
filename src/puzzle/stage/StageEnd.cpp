#include "puzzle/stage/StageEnd.h"

#include "app/StageContext.h"
#include "engine/frame/Time.h"
#include "puzzle/define/Tables.h"

// While the game stands still, so does the clock of the stage.
void StageEnd::OnPause(bool isPaused) {
    IsPause = isPaused;
    Time::SetScale(isPaused ? 0 : Define::Puzzle::TimeScaleTbl[static_cast<size_t>(GetStageContext().PuzzleTimeScale)]);
}

void StageEnd::OnResumePopup(bool isPaused) { OnPause(isPaused); }
void StageEnd::OnClickPauseRetry() { OnPause(false); }
void StageEnd::OnClickPauseMap() { OnPause(false); }
