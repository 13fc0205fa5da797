#pragma once

#include "engine/describe/JsonValue.h"
#include "engine/values/Text.h"

// Converts a design table from JSON into the game's format. If the game knows a table with this address, throws an
// error with row and field when they don't match. In an unknown table, keys made of digits become numbers.
engine::Bytes PackTable(const engine::Text& address, const engine::JsonValue& table);
