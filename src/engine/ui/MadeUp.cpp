#include "engine/ui/MadeUp.h"

#include "engine/ui/MadeUpTree.h"

namespace engine {

COMPONENT(MadeUp);

void MadeUp::AfterRead() {
    const Ref<SceneObject> object = GetSceneObject();
    MadeUpTree tree(object);
    for (const Ref<Component>& component : object->Components())
        if (component != Ref<Component>(this)) tree.Complete(component);
}

} // namespace engine
