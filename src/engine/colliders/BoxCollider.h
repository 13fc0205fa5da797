#pragma once

#include "engine/colliders/Collider.h"

namespace engine {

class BoxCollider : public Collider {
public:
    Vector3 Center() const { return m_Center; }
    void SetCenter(Vector3 center) { m_Center = center; }
    Vector3 Size() const { return m_Size; }
    void SetSize(Vector3 size) { m_Size = size; }

protected:
    float Meet(Vector3 origin, Vector3 direction) const override;
    Vector3 LocalMiddle() const override { return m_Center; }

private:
    Vector3 m_Center;
    Vector3 m_Size{1, 1, 1};

    DESCRIBED(BoxCollider);
};

} // namespace engine
