#pragma once

namespace Define::ActionLog {
enum class STEP : int;
}
namespace Define::OtherFlag {
enum class Id : int;
}

// Tells the analytics how far a new player has come. The flag stays, so that each step counts once; false when it was
// there already.
bool NoteFirstStep(Define::OtherFlag::Id flag, Define::ActionLog::STEP step);
