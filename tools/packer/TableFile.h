#pragma once

#include "engine/describe/JsonValue.h"
#include "engine/values/Text.h"

// A design table that people write as JSON, in the form that the game reads. Throws with the row and the field when the
// game's table of this address has other ones. Of a table that the game does not list a key of digits is a number.
engine::Bytes PackTable(const engine::Text& address, const engine::JsonValue& table);
