#pragma once

namespace Define::ActionLog {
enum class STEP : int;
}
namespace Define::OtherFlag {
enum class Id : int;
}

// Reports to the analytics that a new player has reached a step. Sets the flag, so that each step is reported once.
// Returns false if the flag was set before. The caller saves the player.
bool NoteFirstStep(Define::OtherFlag::Id flag, Define::ActionLog::STEP step);
