#include "puzzle/stage/StageLessons.h"

// No lesson has begun, so every move is free.
bool StageLessons::IsRunning() const { return false; }
bool StageLessons::IsWaiting() const { return false; }
void StageLessons::OnDoubleTap(Vector2Int) {}
bool StageLessons::IsTapEnableSTutorialKindState(int32_t, int32_t) const { return true; }
bool StageLessons::IsEndSTutorialKindState(int32_t, int32_t, int32_t, int32_t) { return true; }
bool StageLessons::IsWaitTutorial(int32_t, int32_t) const { return false; }
bool StageLessons::IsTutorialStage() const { return false; }
void StageLessons::OnBoosterOpened() {}
void StageLessons::OnBoosterAimed() {}
void StageLessons::ExplainSkills() {}
