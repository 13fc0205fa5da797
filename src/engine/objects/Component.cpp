/*
 * Connects a component to its host object and passes the real work on: switching to Lifecycle,
 * named operations to the class description, and routines to Strands.
 */
#include "engine/objects/Component.h"

#include "engine/async/Routine.h"
#include "engine/async/Strands.h"
#include "engine/objects/Lifecycle.h"
#include "engine/objects/Transform.h"

namespace engine {

void Component::SetEnabled(bool enabled) {
    m_Enabled = enabled;
    // Runs OnEnable or OnDisable before it returns, but only if the component really comes on or
    // goes off.
    Lifecycle::Sync(*this);
}

Ref<SceneObject> Component::GetSceneObject() const { return m_Host; }
Ref<Transform> Component::GetTransform() const { return m_Host->GetTransform(); }
const Text& Component::Name() const { return m_Host->Name(); }

bool Component::Call(std::string_view operation, const OperationValue& value) {
    const RecordInfo* description = m_Class->Description;
    if (!description) return false;
    bool known = true; // also when it fails
    // A string_view needn't end with a zero, which c_str() below guarantees.
    const std::string name(operation);
    Lifecycle::Guard(*this, name.c_str(), [&] { known = description->Call(m_Class->ToRecord(this), name, value); });
    return known;
}

Routine Component::StartRoutine(Routine routine) {
    if (routine) Strands::StartRoutine(*this, *routine.m_Strand.Get());
    return routine;
}
void Component::StopRoutines() { Strands::StopRoutinesOf(*this); }

} // namespace engine
