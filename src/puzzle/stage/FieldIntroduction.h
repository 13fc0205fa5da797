#pragma once

#include "engine/async/Callback.h"

// Plays the opening before the very first stage, and introduces each new field.
namespace FieldIntroduction {

// Calls opened and then closed. If there is nothing to introduce, calls both at once.
void Show(const Callback<>& opened, const Callback<>& closed);

} // namespace FieldIntroduction
