#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"
#include "engine/values/Quaternion.h"
#include "engine/values/Vector3.h"

// Moves a companion's renderer out of its dialog while the dialog is visible, so that the dialog's animation doesn't
// move it. Moves it back when the dialog is hidden, and destroys it together with its owner.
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
    Ref<Transform> m_Owner; // the original parent
    bool m_IsOut = false;
    DESCRIBED(MewkinRendererTransformKeeper);
};
