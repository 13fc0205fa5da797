#pragma once

#include "core/Prelude.h"
#include "engine/async/Task.h"
#include "engine/objects/Ref.h"
#include "engine/values/Vector3.h"

namespace engine {
class Transform;
}
class IslandSectionBaseController;

// Parts of the island that nobody has come to yet lie in mist.
namespace IslandMist {

// As the save has it.
void Init();
bool IsOver(const IslandSectionBaseController& section);
// It drifts away from a part that has been opened. None of it is there for the others.
Task<> Clear(Ref<IslandSectionBaseController> section);
// The same for all that lies below this, without waiting. Tells how many seconds it takes.
float Clear(const Ref<Transform>& mist);

// This place, or one to its left or right where the mist that lies there hides nobody.
Vector3 Beside(Vector3 place);

// Nothing hangs between these places until it may come back.
void StepAside(Vector3 eye, Vector3 seen);
void ComeBack();

} // namespace IslandMist
