#pragma once

#include "engine/describe/JsonValue.h"

// A design table that people write as JSON, in the form that the game reads: MessagePack, where a key of digits is a
// number.
engine::Bytes PackTable(const engine::JsonValue& table);
