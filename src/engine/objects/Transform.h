#pragma once

#include "engine/describe/Describe.h"
#include "engine/objects/Component.h"
#include "engine/values/Matrix4.h"
#include "engine/values/Vector3.h"

#include <vector>

namespace engine {

class PaintOrder;
class RectTransform;

// The place of an object in the tree and in space: x to the right, y up, z away from the viewer. Angles are in degrees;
// rotations are about z, then x, then y.
class Transform : public Component {
public:
    ~Transform() override;

    Ref<Transform> Parent() const { return m_Parent; }
    // Moves the object below another parent, or to the roots of its scene if parent is null. Keeps the placement in the
    // world, or else the local one.
    void SetParent(Ref<Transform> parent, bool keepWorld = true);
    bool IsChildOf(const Transform& other) const; // also true for the transform itself
    int ChildCount() const { return static_cast<int>(m_Children.size()); }
    Ref<Transform> Child(int index) const;
    // Returns a copy, so that a loop may destroy or move the children.
    List<Ref<Transform>> Children() const;
    // Finds a child by name or path "A/B", including inactive ones. Returns null if there is none.
    Ref<Transform> Find(std::string_view path) const;
    int SiblingIndex() const;
    void SetSiblingIndex(int index); // an index that is too large means last
    Ref<Transform> Root() const;

    virtual Vector3 LocalPosition() const { return m_Position; }
    virtual void SetLocalPosition(Vector3 position);
    Quaternion LocalRotation() const { return m_Rotation; }
    void SetLocalRotation(Quaternion rotation);
    // Returns the angles as they were set, normalised to 0 to 360, until the rotation is set in another way.
    Vector3 LocalEulerAngles() const;
    void SetLocalEulerAngles(Vector3 degrees);
    Vector3 LocalScale() const { return m_Scale; }
    void SetLocalScale(Vector3 scale);

    Vector3 Position() const;
    void SetPosition(Vector3 position);
    Quaternion Rotation() const;
    void SetRotation(Quaternion rotation);
    Vector3 EulerAngles() const;
    void SetEulerAngles(Vector3 degrees);
    Vector3 WorldScale() const;
    Vector3 Forward() const;
    Vector3 Up() const;
    Vector3 Right() const;
    void LookAt(Vector3 point, Vector3 up = {0, 1, 0});

    // Called when components or children were added, removed or reordered, so that canvases and layouts are updated.
    void TreeChanged();
    // Called when an object got another parent. Only set if somebody listens.
    static inline void (*s_WhenReparented)(Transform& moved) = nullptr;

    // Returns this if it is a RectTransform, else null.
    RectTransform* AsRect();
    const RectTransform* AsRect() const { return const_cast<Transform*>(this)->AsRect(); }

    const Matrix4& LocalToWorld() const;
    Vector3 ToWorld(Vector3 localPoint) const;
    Vector3 ToLocal(Vector3 worldPoint) const;

protected:
    // Marks the cached placement in the world as outdated, for this object and everything below it.
    void Moved();

private:
    friend class Lifecycle;
    friend class Layout;
    friend class PaintOrder;
    friend class RectTransform;
    friend class Scene;
    friend class Scenes;
    friend class SceneObject;
    friend class TreeCopy;

    DESCRIBED(Transform);
    void AfterRead() { SetLocalEulerAngles(m_WrittenAngles); } // templates contain rotations only as angles

    struct WorldPlace {
        Vector3 Position;
        Quaternion Rotation;
        Vector3 Scale;
    };
    WorldPlace GetWorldPlace() const { return {Position(), Rotation(), WorldScale()}; }
    void SetWorldPlace(const WorldPlace& place);

    void Unlink();
    void Leave();
    void Detach();
    void Link(Transform* parent, Scene* scene);
    std::vector<Transform*>& Siblings() const;

    Transform* m_Parent = nullptr;
    std::vector<Transform*> m_Children;
    std::vector<Transform*> m_LeavingChildren; // destroyed, but not freed until the end of the frame
    Vector3 m_Position{0, 0, 0};
    Vector3 m_Scale{1, 1, 1};
    Quaternion m_Rotation{0, 0, 0, 1};
    Vector3 m_WrittenAngles{0, 0, 0};
    bool m_AnglesHold = true;
    // The cached placement in the world. If it is outdated, so are those of all children.
    mutable bool m_WorldHolds = false;
    mutable Matrix4 m_World;
    // The paint order that contains this transform. Reset when components or children here or below change.
    const PaintOrder* m_SeenBy = nullptr;
};

} // namespace engine
