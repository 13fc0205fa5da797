#pragma once

#include "engine/assets/Asset.h"
#include "engine/objects/SceneObject.h"

namespace engine {

// A tree of objects that is never woken, from which copies are created. If code changes it, later copies have the
// change.
//     const Ref<ShopPopup> popup = Instantiate(shop->Get<ShopPopup>(), canvas);
class Template : public Asset {
public:
    // Takes ownership of the tree, which must be in Scenes::Templates().
    explicit Template(Ref<SceneObject> root) : m_Root(root) {}
    ~Template() override { Destroy(m_Root); }

    const Ref<SceneObject>& Root() const { return m_Root; }
    // Returns a component of the root, or null.
    template <class T>
    Ref<T> Get() const {
        return m_Root->GetComponent<T>();
    }

private:
    Ref<SceneObject> m_Root;
};

} // namespace engine
