#pragma once

#include "engine/values/Text.h"

// Small values that last from run to run. A change is stored by the next Flush; the frame loop flushes when the game
// pauses or quits. Any thread.
namespace engine::Preferences {

// The default also answers when the value is of the other kind.
int32_t GetInt(std::string_view key, int32_t otherwise = 0);
Text GetText(std::string_view key, std::string_view otherwise = "");
void SetInt(std::string_view key, int32_t value);
void SetText(std::string_view key, std::string_view value);

bool Contains(std::string_view key);
void Delete(std::string_view key);
void DeleteAll();

// A failure is logged, and the next call tries again.
void Flush();

} // namespace engine::Preferences
