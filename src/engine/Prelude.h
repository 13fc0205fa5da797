#pragma once

// The values that nearly every file uses; precompiled.
#include "engine/describe/Describe.h"
#include "engine/objects/Ref.h"
#include "engine/values/Dict.h"
#include "engine/values/Error.h"
#include "engine/values/List.h"
#include "engine/values/Nullable.h"
#include "engine/values/Set.h"
#include "engine/values/Shared.h"
#include "engine/values/Static.h"
#include "engine/values/Text.h"

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>
