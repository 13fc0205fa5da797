/*
 * Counts the enabled covers, so that the screen stays covered until the last of several is
 * disabled.
 */
#include "engine/draw/ScreenCover.h"

#include "engine/values/Static.h"

namespace engine {

COMPONENT(ScreenCover);

static Static<int> s_Covers;

bool ScreenCover::IsThere() { return s_Covers > 0; }
void ScreenCover::OnEnable() { s_Covers += 1; }
void ScreenCover::OnDisable() { s_Covers -= 1; }

} // namespace engine
