/*
 * Gives an object with a rectangle but no graphic a cream background, then completes each of its
 * other components through one shared MadeUpTree.
 */
#include "engine/ui/MadeUp.h"

#include "engine/ui/Image.h"
#include "engine/ui/MadeUpTree.h"

namespace engine {

COMPONENT(MadeUp);

void MadeUp::AfterRead() {
    const Ref<SceneObject> object = GetSceneObject();
    if (object->GetRect() && !object->GetComponent<Graphic>())
        object->AddComponent<Image>()->SetColor({1, 0.97f, 0.89f, 1});
    MadeUpTree tree(object);
    for (const Ref<Component>& component : object->Components())
        if (component != Ref<Component>(this)) tree.Complete(component);
}

} // namespace engine
