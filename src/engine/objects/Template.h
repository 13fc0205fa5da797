#pragma once

#include "engine/assets/Asset.h"
#include "engine/objects/SceneObject.h"

namespace engine {

// An authored tree that never wakes, for making copies. Code may change it first: all copies inherit that.
//     const Ref<ShopPopup> popup = Instantiate(shop->Get<ShopPopup>(), canvas);
class Template : public Asset {
public:
    // Takes over the tree, which must stand in Scenes::Templates().
    explicit Template(Ref<SceneObject> root) : m_Root(root) {}
    ~Template() override { Destroy(m_Root); }

    const Ref<SceneObject>& Root() const { return m_Root; }
    // A component of the root, or none.
    template <class T>
    Ref<T> Get() const {
        return m_Root->GetComponent<T>();
    }

private:
    Ref<SceneObject> m_Root;
};

} // namespace engine
