#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"
#include "engine/values/Quaternion.h"
#include "engine/values/Vector3.h"

// Takes what draws a companion for a dialog out of it while the dialog shows, so that the dialog's motion does not move
// it, and back when the dialog is hidden. It goes with its owner.
class MewkinRendererTransformKeeper : public Component {
public:
    void OnAwake() override;
    void OnEnable() override { Follow(); }
    void OnUpdate() override { Follow(); }

private:
    void Follow();
    void MoveOut();

    Vector3 m_Position, m_Scale;
    Quaternion m_Rotation;
    Ref<Transform> m_Owner; // under which it was made
    bool m_IsOut = false;
    DESCRIBED(MewkinRendererTransformKeeper);
};
