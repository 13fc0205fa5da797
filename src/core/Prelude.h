#pragma once

// Game code uses the engine's names as they are.
#include "engine/Prelude.h"

namespace engine {}
using namespace engine;

// Helpers are called like plain functions: AddIfNeed(list, id).
namespace Extensions {}
using namespace Extensions;
