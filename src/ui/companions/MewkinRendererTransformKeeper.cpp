/*
 * Moves its object between the original parent and the popup manager, depending on whether that
 * parent is active. OnAwake notes the parent and the local placement before it moves out; Follow
 * then keeps m_IsOut in step at each enable and update.
 */
#include "ui/companions/MewkinRendererTransformKeeper.h"

#include "engine/objects/SceneObject.h"
#include "engine/objects/Transform.h"
#include "ui/dialogs/PopupManager.h"

COMPONENT(MewkinRendererTransformKeeper);

void MewkinRendererTransformKeeper::OnAwake() {
    const Ref<Transform> own = GetTransform();
    m_Position = own->LocalPosition();
    m_Rotation = own->LocalRotation();
    m_Scale = own->LocalScale();
    m_Owner = own->Parent();
    MoveOut();
}

void MewkinRendererTransformKeeper::MoveOut() {
    GetTransform()->SetParent(PopupManager::Instance()->GetTransform(), false);
    m_IsOut = true;
}

void MewkinRendererTransformKeeper::Follow() {
    if (!m_Owner) {
        Destroy(GetSceneObject());
        return;
    }
    if (m_Owner->GetSceneObject()->IsActiveInHierarchy() == m_IsOut) return;
    const Ref<Transform> own = GetTransform();
    if (m_IsOut) {
        own->SetParent(m_Owner, false);
        m_IsOut = false;
    } else {
        // Starts again from the placement that the first move in OnAwake had.
        own->SetLocalPosition(m_Position);
        own->SetLocalRotation(m_Rotation);
        own->SetLocalScale(m_Scale);
        MoveOut();
    }
}
