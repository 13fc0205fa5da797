#pragma once

#include "core/extensions/TextExtensions.h"
#include "core/types/Posture.h"
#include "engine/describe/Describe.h"
#include "engine/objects/Component.h"

// A position, angles and a scale, each of which may be missing.
struct PostureTriple {
    Nullable<Vector3> Position;
    Nullable<Vector3> Angle;
    Nullable<Vector3> Scale;

    PostureTriple(Nullable<Vector3> position = {}, Nullable<Vector3> angle = {}, Nullable<Vector3> scale = {})
        : Position(position), Angle(angle), Scale(scale) {}
    PostureTriple(Nullable<Vector3> position, Nullable<Vector3> angle, float scale)
        : PostureTriple(position, angle, Vector3::All(scale)) {}
    PostureTriple(const Types::Posture& posture)
        : PostureTriple(posture.Position(), posture.EularAngles(), posture.Scale()) {}
};

// A list of postures from the scene. It can also be a path of connected nodes, and the path can be closed to a ring.
//     for (int node = -1; path->TryGetNextNode(node, posture);) posture.Apply(GetTransform());
class PostureCollection : public Component {
public:
    static constexpr int INDEX_NONE = -1;

    // Returns the parts that the collection uses. On a ring, the index wraps around.
    PostureTriple operator[](int i) const;
    int Count() const { return m_Positions.Count(); }
    List<PostureTriple> AsReadOnly() const;

    // Moves the index to the next or previous node and returns its posture. Returns false at the end of an open path.
    // On a ring, the index keeps growing or falling beyond the ends.
    bool TryGetNextNode(int& index, Types::Posture& posture) const { return TryStep(index, 1, posture); }
    bool TryGetPrevNode(int& index, Types::Posture& posture) const { return TryStep(index, -1, posture); }
    // Returns the interpolated posture on the path. The rate goes from 0 for the first node to 1 for the last.
    bool TryGetProgressNode(float rate, Types::Posture& result) const;

    Vector3 GetCenterPosition() const;
    // Returns the index of the nearest posture, the last one if several are equally near, or INDEX_NONE.
    int NearIndex(Vector3 position) const;

    // The functions below do nothing if the collection is read-only, which is the default. Missing parts of a posture
    // become zero, or 1 for the scale.
    bool CanEditRuntime() const { return !m_IsReadOnly; }
    void Add(const PostureTriple& posture) { Insert(Count(), posture); }
    void AddRange(const List<PostureTriple>& postures);
    void Insert(int index, const PostureTriple& posture);
    void RemoveAt(int index);
    void Clear() { Clamp(0); }
    void Clamp(int size);
    // These never change the last posture.
    void Swap(int index1, int index2);
    void Edit(int index, const PostureTriple& posture);
    void Shuffle();

private:
    bool Uses(Types::Posture::TransformType part) const { return HasFlag(m_TransformType, part); }
    bool IsRing() const { return m_IsNode && m_ConnectTerminatePosition; }
    bool TryStep(int& index, int step, Types::Posture& posture) const;
    Types::Posture Between(int from, int to, float share) const;

    Types::Posture::TransformType m_TransformType = Types::Posture::TransformType::Position;
    List<Vector3> m_Positions = List<Vector3>::Empty(); // these three lists have the same length
    List<Vector3> m_Angles = List<Vector3>::Empty();
    List<Vector3> m_Scales = List<Vector3>::Empty();
    bool m_IsNode = false;
    bool m_ConnectTerminatePosition = false;
    bool m_IsReadOnly = true;
    DESCRIBED(PostureCollection);
};
