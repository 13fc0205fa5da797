#pragma once

#include "core/Prelude.h"
#include "engine/async/Task.h"

#include <functional>

namespace Define::Schedule {
enum class EVENTTYPE : int32_t;
}

// Returns the type of an event's design, given an address such as "EventBingoData00001". Returns null for other
// addresses.
const TypeInfo* FindEventDesign(std::string_view address);

// Loads the design with this number, also if the event isn't listed any more, and passes it to "read". Returns its
// result, or false if the bundle has no such design. Throws if the bundle can't be loaded.
Task<bool> LoadEventDesign(Define::Schedule::EVENTTYPE type, int32_t number, std::function<bool(ByteView)> read);
