/*
 * Describes the fields of a clip's event, and passes all three values along when calling its
 * operation.
 */
#include "engine/anim/ClipEvent.h"

#include "engine/objects/SceneObject.h"

namespace engine {

DESCRIBE(ClipEvent, FIELD(Time), FIELD(Operation), FIELD(Integer), FIELD(Float), FIELD(String));

void ClipEvent::Call(SceneObject& on) const {
    on.Call(Operation, {.Integer = Integer, .Float = Float, .String = String});
}

} // namespace engine
