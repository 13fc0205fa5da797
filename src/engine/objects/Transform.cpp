/*
 * Maintains the tree of transforms and converts between local and world placement. Position,
 * rotation and scale are stored relative to the parent; LocalToWorld computes the world matrix
 * when it is needed and caches it until Moved. Link and Unlink enter a transform into the list
 * that Siblings selects and take it out again. When an object is destroyed, Leave shifts its
 * transform to the parent's leaving list, where it stays until Detach or the parent's destructor.
 * Tree changes reset m_SeenBy upwards, while movements reset m_WorldHolds downwards.
 */
#include "engine/objects/Transform.h"

#include "engine/objects/Lifecycle.h"
#include "engine/objects/RectTransform.h"
#include "engine/objects/Scene.h"

#include <cmath>

namespace engine {

// Only the angles are stored. AfterRead derives the rotation from them and sets m_AnglesHold
// again.
COMPONENT(Transform, FIELD_AS(m_Position, "Position"), FIELD_AS(m_WrittenAngles, "Angles"), FIELD_AS(m_Scale, "Scale"),
          FIELD_AS(m_Rotation, "Rotation", NotStored), FIELD_AS(m_AnglesHold, "AnglesHold", NotStored));

Transform::~Transform() {
    for (std::vector<Transform*>* children : {&m_Children, &m_LeavingChildren}) {
        // Each child removes itself from the list when it is freed.
        while (!children->empty()) {
            // Taken off the list and cut from its parent first, so that its destruction can't
            // reach this transform through m_Parent. Deleting the host also frees the child
            // transform, which is one of its components.
            Transform* child = children->back();
            children->pop_back();
            child->m_Parent = nullptr;
            delete child->m_Host;
        }
    }
}

// A transform with neither parent nor scene has no siblings, and the call throws. This is the
// state of a child after Detach.
std::vector<Transform*>& Transform::Siblings() const {
    if (m_Parent) return m_Parent->m_Children;
    if (!m_Host->m_Scene) ThrowAbsent("the scene of a root object");
    return m_Host->m_Scene->m_Roots;
}

void Transform::Link(Transform* parent, Scene* scene) {
    // Both are set first, because Siblings chooses the list by them. Callers pass either a parent
    // or a scene.
    m_Parent = parent;
    m_Host->m_Scene = scene;
    Siblings().push_back(this);
    if (m_Parent) m_Parent->TreeChanged();
    Moved();
    if (RectTransform* rect = AsRect()) rect->Resized();
}

// Leaves m_Parent set: Leave still needs it afterwards, and Link overwrites it.
void Transform::Unlink() {
    std::erase(Siblings(), this);
    if (m_Parent) m_Parent->TreeChanged();
}

RectTransform* Transform::AsRect() { return Class().Roles & IsRect ? static_cast<RectTransform*>(this) : nullptr; }

void Transform::TreeChanged() {
    m_SeenBy = nullptr;
    // Climbs only while the ancestors have a paint order, so a second change in the same place
    // ends at once.
    for (Transform* place = m_Parent; place && place->m_SeenBy; place = place->m_Parent) place->m_SeenBy = nullptr;
    if (RectTransform* rect = AsRect(); rect && RectTransform::s_WhenChanged) RectTransform::s_WhenChanged(*rect);
}

// The transform no longer counts as a child, but Moved still reaches it and the parent's
// destructor can still free it.
void Transform::Leave() {
    Unlink();
    if (m_Parent) m_Parent->m_LeavingChildren.push_back(this);
}

// Afterwards the parent's destructor no longer frees this object.
void Transform::Detach() {
    if (m_Parent) std::erase(m_Parent->m_LeavingChildren, this);
    m_Parent = nullptr;
}

bool Transform::IsChildOf(const Transform& other) const {
    for (const Transform* place = this; place; place = place->m_Parent)
        if (place == &other) return true;
    return false;
}

void Transform::SetWorldPlace(const WorldPlace& place) {
    SetPosition(place.Position);
    SetRotation(place.Rotation);
    const Vector3 above = m_Parent ? m_Parent->WorldScale() : Vector3{1, 1, 1};
    // Divides out the parent's scale for each axis: a world scale of 6 below a parent with 2 gives
    // 3. Below a parent with 0 the result is 0.
    const auto share = [](float part, float whole) { return whole == 0 ? 0 : part / whole; };
    SetLocalScale({share(place.Scale.x, above.x), share(place.Scale.y, above.y), share(place.Scale.z, above.z)});
}

void Transform::SetParent(Ref<Transform> parent, bool keepWorld) {
    if (!IsLive()) return;
    // An object that is moved below a destroyed one is destroyed with it.
    if (!parent && !parent.IsGone()) return Destroy(m_Host);
    if (parent.Get() == m_Parent) return;
    // A cycle would make every climb along m_Parent endless.
    if (parent && parent->IsChildOf(*this))
        ThrowError(ErrorKind::Argument, (m_Host->Path() + " can't stand below itself").View());
    // The placement and the scene are read before unlinking, because both depend on the old
    // parent. An object that becomes a root thus stays in its scene.
    const WorldPlace place = GetWorldPlace();
    const Ref<Scene> scene = m_Host->GetScene();
    Unlink();
    Link(parent.Get(), parent ? nullptr : scene.Get());
    if (keepWorld) SetWorldPlace(place);
    Lifecycle::Refresh(*m_Host);
    // Refresh may run handlers that destroy the object, so IsLive is tested again.
    if (s_WhenReparented && IsLive()) s_WhenReparented(*this);
}

Ref<Transform> Transform::Child(int index) const {
    if (index < 0 || index >= ChildCount()) ThrowIndex(index, m_Children.size());
    return m_Children[index];
}

List<Ref<Transform>> Transform::Children() const {
    List<Ref<Transform>> children = List<Ref<Transform>>::Empty();
    children.Reserve(m_Children.size());
    for (Transform* child : m_Children) children.Add(child);
    return children;
}

// Tries each child with the first name: if two children are called A and the first has no B, "A/B"
// is still found below the second.
Ref<Transform> Transform::Find(std::string_view path) const {
    const size_t slash = path.find('/');
    const std::string_view name = path.substr(0, slash);
    for (Transform* child : m_Children) {
        if (child->m_Host->m_Name != name) continue;
        if (slash == std::string_view::npos) return child;
        if (const Ref<Transform> found = child->Find(path.substr(slash + 1))) return found;
    }
    return {};
}

int Transform::SiblingIndex() const {
    if (!IsLive()) return 0;
    const std::vector<Transform*>& siblings = Siblings();
    return static_cast<int>(std::find(siblings.begin(), siblings.end(), this) - siblings.begin());
}

void Transform::SetSiblingIndex(int index) {
    if (!IsLive()) return;
    std::vector<Transform*>& siblings = Siblings();
    // Removed first, so that the index refers to the list without this transform: moving A to 2 in
    // A, B, C gives B, C, A. A negative index means first.
    std::erase(siblings, this);
    siblings.insert(siblings.begin() + std::clamp(index, 0, static_cast<int>(siblings.size())), this);
    if (m_Parent) m_Parent->TreeChanged();
}

Ref<Transform> Transform::Root() const {
    return m_Parent ? m_Parent->Root() : Ref<Transform>(const_cast<Transform*>(this));
}

// Can stop at an outdated transform, because everything below it is outdated too. LocalToWorld
// keeps this rule by bringing the parent up to date before it marks its own matrix as valid.
void Transform::Moved() {
    if (!m_WorldHolds) return;
    m_WorldHolds = false;
    for (const std::vector<Transform*>* children : {&m_Children, &m_LeavingChildren})
        for (Transform* child : *children) child->Moved();
}

const Matrix4& Transform::LocalToWorld() const {
    if (m_WorldHolds) return m_World;
    m_World = Matrix4::Placement(LocalPosition(), m_Rotation, m_Scale);
    if (m_Parent) m_World = m_Parent->LocalToWorld() * m_World;
    m_WorldHolds = true;
    return m_World;
}

void Transform::SetLocalPosition(Vector3 position) {
    if (position == m_Position) return;
    m_Position = position;
    Moved();
}

void Transform::SetLocalRotation(Quaternion rotation) {
    // Cleared even if the rotation stays equal, so the angles are computed from the rotation from
    // now on.
    m_AnglesHold = false;
    if (rotation == m_Rotation) return;
    m_Rotation = rotation;
    Moved();
}

Vector3 Transform::LocalEulerAngles() const { return m_AnglesHold ? m_WrittenAngles : m_Rotation.EulerAngles(); }

void Transform::SetLocalEulerAngles(Vector3 degrees) {
    const auto turn = [](float angle) {
        // fmod keeps the sign of the angle, so negative rests are shifted: -90 becomes 270, and
        // 450 becomes 90.
        const float rest = std::fmod(angle, 360.0f);
        return rest < 0 ? rest + 360.0f : rest;
    };
    m_WrittenAngles = {turn(degrees.x), turn(degrees.y), turn(degrees.z)};
    m_Rotation = Quaternion::Euler(degrees);
    m_AnglesHold = true;
    Moved();
}

void Transform::SetLocalScale(Vector3 scale) {
    if (scale == m_Scale) return;
    m_Scale = scale;
    Moved();
}

Vector3 Transform::Position() const { return m_Parent ? m_Parent->ToWorld(LocalPosition()) : LocalPosition(); }
void Transform::SetPosition(Vector3 position) { SetLocalPosition(m_Parent ? m_Parent->ToLocal(position) : position); }

Quaternion Transform::Rotation() const { return m_Parent ? m_Parent->Rotation() * m_Rotation : m_Rotation; }
void Transform::SetRotation(Quaternion rotation) {
    // The world rotation is the parent's times the local one, so the parent's inverse is applied
    // from the left.
    SetLocalRotation(m_Parent ? m_Parent->Rotation().Inverse() * rotation : rotation);
}
Vector3 Transform::EulerAngles() const { return m_Parent ? Rotation().EulerAngles() : LocalEulerAngles(); }
void Transform::SetEulerAngles(Vector3 degrees) {
    // A root takes the local path, which preserves the angles as set. SetRotation would drop them.
    if (m_Parent) SetRotation(Quaternion::Euler(degrees));
    else SetLocalEulerAngles(degrees);
}

Vector3 Transform::WorldScale() const {
    if (!m_Parent) return m_Scale;
    // Measures the axes in the world after undoing the rotation.
    const Vector3 origin = ToWorld({0, 0, 0});
    // Reading one component instead of a length keeps the sign of a mirrored axis. For a scale of
    // 3 below a parent with 2, both unrotated, the x axis measures 6.
    const Quaternion back = Rotation().Inverse();
    return {(back * (ToWorld({1, 0, 0}) - origin)).x, (back * (ToWorld({0, 1, 0}) - origin)).y,
            (back * (ToWorld({0, 0, 1}) - origin)).z};
}

Vector3 Transform::Forward() const { return Rotation() * Vector3{0, 0, 1}; }
Vector3 Transform::Up() const { return Rotation() * Vector3{0, 1, 0}; }
Vector3 Transform::Right() const { return Rotation() * Vector3{1, 0, 0}; }
void Transform::LookAt(Vector3 point, Vector3 up) {
    const Vector3 way = point - Position();
    // At a distance of zero there is no direction to look in, so the rotation stays.
    if (way != Vector3{0, 0, 0}) SetRotation(Quaternion::LookRotation(way, up));
}

Vector3 Transform::ToWorld(Vector3 point) const { return LocalToWorld().Point(point); }

// Undoes the placements from the root downwards, at each level first the position, then the
// rotation, then the scale. For an unrotated root at x 10 with scale 2, the world x 14 becomes (14
// - 10) / 2 = 2. An axis with scale 0 gives 0.
Vector3 Transform::ToLocal(Vector3 point) const {
    const Vector3 above = m_Parent ? m_Parent->ToLocal(point) : point;
    const Vector3 turned = m_Rotation.Inverse() * (above - LocalPosition());
    // Dividing by a scale of 0 is impossible, so the value is kept.
    const auto undo = [](float value, float scale) { return scale == 0 ? 0 : value / scale; };
    return {undo(turned.x, m_Scale.x), undo(turned.y, m_Scale.y), undo(turned.z, m_Scale.z)};
}

} // namespace engine
