#pragma once

#include "core/Prelude.h"

// Returns the type of an event's design, given an address such as "EventBingoData00001". Returns null for other
// addresses.
const TypeInfo* FindEventDesign(std::string_view address);
