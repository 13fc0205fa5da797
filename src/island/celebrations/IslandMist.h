#pragma once

#include "core/Prelude.h"
#include "engine/async/Task.h"
#include "engine/objects/Ref.h"
#include "engine/values/Vector3.h"

namespace engine {
class Transform;
}
class IslandSectionBaseController;

// The mist over parts of the island that the player hasn't opened yet.
namespace IslandMist {

// Sets up the mist as the save has it.
void Init();
bool IsOver(const IslandSectionBaseController& section);
// Lets the mist over a section drift away, if the section has been opened.
Task<> Clear(Ref<IslandSectionBaseController> section);
// Lets everything below this object drift away, without waiting. Returns how many seconds that takes.
float Clear(const Ref<Transform>& mist);

// Returns this place, or one to its left or right if the mist there would hide a cat.
Vector3 Beside(Vector3 place);

// Hides the mist between these two points, until ComeBack() is called.
void StepAside(Vector3 eye, Vector3 seen);
void ComeBack();

} // namespace IslandMist
