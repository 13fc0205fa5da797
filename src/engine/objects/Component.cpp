#include "engine/objects/Component.h"

#include "engine/async/Routine.h"
#include "engine/async/Strands.h"
#include "engine/objects/Lifecycle.h"
#include "engine/objects/Transform.h"

#include <cxxabi.h>

namespace engine {

std::string ShortClassName(const std::type_info& type) {
    int status = 0;
    char* readable = abi::__cxa_demangle(type.name(), nullptr, nullptr, &status);
    std::string name = status == 0 ? readable : type.name();
    std::free(readable);
    const size_t end = std::min(name.find('<'), name.size());
    const size_t start = name.rfind("::", end);
    return start == std::string::npos ? name : name.substr(start + 2);
}

void Component::SetEnabled(bool enabled) {
    m_Enabled = enabled;
    Lifecycle::Sync(*this);
}

Ref<SceneObject> Component::GetSceneObject() const { return m_Host; }
Ref<Transform> Component::GetTransform() const { return m_Host->GetTransform(); }
const Text& Component::Name() const { return m_Host->Name(); }

Routine Component::StartRoutine(Routine routine) {
    if (routine) Strands::StartRoutine(*this, *routine.m_Strand.Get());
    return routine;
}
void Component::StopRoutines() { Strands::StopRoutinesOf(*this); }

} // namespace engine
