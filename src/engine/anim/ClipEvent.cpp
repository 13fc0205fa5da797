#include "engine/anim/ClipEvent.h"

namespace engine {

DESCRIBE(ClipEvent, FIELD(Time), FIELD(Operation), FIELD(Integer), FIELD(Float), FIELD(String));

static void (*s_Caller)(SceneObject&, const ClipEvent&) = nullptr;

void ClipEvent::SetCaller(void (*caller)(SceneObject&, const ClipEvent&)) { s_Caller = caller; }

void ClipEvent::Call(SceneObject& on) const {
    if (s_Caller) s_Caller(on, *this);
}

} // namespace engine
