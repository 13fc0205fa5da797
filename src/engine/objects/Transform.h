#pragma once

#include "engine/describe/Describe.h"
#include "engine/objects/Component.h"
#include "engine/values/Matrix4.h"
#include "engine/values/Vector3.h"

#include <vector>

namespace engine {

class PaintOrder;
class RectTransform;

// An object's place in the tree and in space. x to the right, y up, z away from the viewer.
// Angles are degrees and turn about z, then x, then y.
class Transform : public Component {
public:
    ~Transform() override;

    Ref<Transform> Parent() const { return m_Parent; }
    // Keeps the placement in the world, or the local one. None makes the object a root of its scene.
    void SetParent(Ref<Transform> parent, bool keepWorld = true);
    bool IsChildOf(const Transform& other) const; // true for itself
    int ChildCount() const { return static_cast<int>(m_Children.size()); }
    Ref<Transform> Child(int index) const;
    // A copy, so that a loop may destroy or move what it walks.
    List<Ref<Transform>> Children() const;
    // By name or path "A/B", inactive ones too; none when there is no such child.
    Ref<Transform> Find(std::string_view path) const;
    int SiblingIndex() const;
    void SetSiblingIndex(int index); // too large means last
    Ref<Transform> Root() const;

    virtual Vector3 LocalPosition() const { return m_Position; }
    virtual void SetLocalPosition(Vector3 position);
    Quaternion LocalRotation() const { return m_Rotation; }
    void SetLocalRotation(Quaternion rotation);
    // Read back as they were written, within 0 to 360, until the rotation is set in another way.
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

    // Components or children came, went or changed their order: canvases and layouts look again.
    void TreeChanged();
    // Called when an object got another parent, once somebody wants to know.
    static inline void (*s_WhenReparented)(Transform& moved) = nullptr;

    // Itself, when it is a rectangle.
    RectTransform* AsRect();
    const RectTransform* AsRect() const { return const_cast<Transform*>(this)->AsRect(); }

    const Matrix4& LocalToWorld() const;
    Vector3 ToWorld(Vector3 localPoint) const;
    Vector3 ToLocal(Vector3 worldPoint) const;

protected:
    // Its place in the world, and with it that of all below it, is not what it was.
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
    void AfterRead() { SetLocalEulerAngles(m_WrittenAngles); } // content has no other form of rotation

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
    std::vector<Transform*> m_LeavingChildren; // destroyed, until the frame's end
    Vector3 m_Position{0, 0, 0};
    Vector3 m_Scale{1, 1, 1};
    Quaternion m_Rotation{0, 0, 0, 1};
    Vector3 m_WrittenAngles{0, 0, 0};
    bool m_AnglesHold = true;
    // Computed when somebody asks; while it does not hold, that of no child holds.
    mutable bool m_WorldHolds = false;
    mutable Matrix4 m_World;
    // What shows it, when nothing came, went or changed its order here or below since that has looked.
    const PaintOrder* m_SeenBy = nullptr;
};

} // namespace engine
