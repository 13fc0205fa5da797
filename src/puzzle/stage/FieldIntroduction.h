#pragma once

#include "engine/async/Callback.h"

// Presents the first stage of all, and each field that the player comes to.
namespace FieldIntroduction {

// Both are called, one after the other; at once where there is nothing to present.
void Show(const Callback<>& opened, const Callback<>& closed);

} // namespace FieldIntroduction
