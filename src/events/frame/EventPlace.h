#pragma once

#include "core/Prelude.h"

namespace engine {
class SceneObject;
class Template;
} // namespace engine
class HiddenCompanions;

// The place of an event that has one of its own, before a camera of its own. The island rests as long as it stands.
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
