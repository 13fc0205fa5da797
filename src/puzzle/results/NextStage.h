#pragma once

// Whether the result of a won stage leads on to another one, or only back.
namespace NextStage {

bool IsOffered(bool isAwaitedOnIsland);
bool IsHard(); // the next one

} // namespace NextStage
