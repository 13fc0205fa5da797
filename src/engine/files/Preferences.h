#pragma once

#include "engine/values/Text.h"

// Small persistent values. Changes are written by the next Flush; the frame loop flushes when the game is paused or
// quits. Thread-safe.
namespace engine::Preferences {

// Returns "otherwise" if the value is missing or of the other type.
int32_t GetInt(std::string_view key, int32_t otherwise = 0);
Text GetText(std::string_view key, std::string_view otherwise = "");
void SetInt(std::string_view key, int32_t value);
void SetText(std::string_view key, std::string_view value);

bool Contains(std::string_view key);
void Delete(std::string_view key);
void DeleteAll();

// Writes all changes. A failure is logged, and the next call tries again.
void Flush();

} // namespace engine::Preferences
