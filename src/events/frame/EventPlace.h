#pragma once

#include "core/Prelude.h"

namespace engine {
class SceneObject;
class Template;
} // namespace engine
class HiddenCompanions;

// Shows the 3D scene of an event, which has its own camera. While it exists, the island isn't rendered.
class EventPlace {
public:
    explicit EventPlace(const Shared<Template>& place);
    ~EventPlace();
    EventPlace(const EventPlace&) = delete;

    const Ref<SceneObject>& Root() const { return m_Root; }

private:
    Ref<SceneObject> m_Root;
    std::unique_ptr<HiddenCompanions> m_Hidden;
};
