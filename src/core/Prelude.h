#pragma once

// Makes the engine's names available to game code without their namespace.
#include "engine/Prelude.h"

namespace engine {}
using namespace engine;

// Allows calling the helpers as plain functions: AddIfNeed(list, id).
namespace Extensions {}
using namespace Extensions;
