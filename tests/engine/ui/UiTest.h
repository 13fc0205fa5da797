#pragma once

#include "engine/objects/RectTransform.h"
#include "engine/testing/GameTest.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"

namespace engine {

// A canvas of 1920 by 1080 units, which covers the screen, and boxes on it.
struct UiTest : GameTest {
    // Creates a box. The position is relative to the centre of the parent.
    static Ref<SceneObject> Box(const char* name, Ref<SceneObject> parent, Vector2 at = {}, Vector2 size = {100, 100}) {
        const Ref<SceneObject> box = SceneObject::CreateRect(name, parent->GetTransform());
        box->GetRect()->SetSizeDelta(size);
        box->GetRect()->SetAnchoredPosition(at);
        box->AddComponent<Image>();
        return box;
    }

    Ref<SceneObject> Screen = SceneObject::CreateRect("screen")->AddComponent<Canvas>()->GetSceneObject();
};

} // namespace engine
