#pragma once

// Decides whether the dialog after a won stage offers the next stage, or only the way back.
namespace NextStage {

bool IsOffered(bool isAwaitedOnIsland); // after a monster, also returns the context to the master quest
bool IsHard();                          // true if the next stage is hard

} // namespace NextStage
