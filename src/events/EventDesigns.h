#pragma once

#include "core/Prelude.h"

// The record of an event's design, by an address such as "EventBingoData00001". None for another one.
const TypeInfo* FindEventDesign(std::string_view address);
