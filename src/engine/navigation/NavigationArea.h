#pragma once

#include "engine/objects/Component.h"
#include "engine/values/Bounds.h"
#include "engine/values/Text.h"

namespace engine {

// A box that gives a part of the ground a name, such as "Port".
class NavigationArea : public Component {
public:
    const Text& Area() const { return m_Area; }
    void Set(Text area, Vector3 size);
    Bounds Box() const;

private:
    Text m_Area;
    Vector3 m_Size{1, 1, 1};
    DESCRIBED(NavigationArea);
};

} // namespace engine
