#pragma once

#include "core/extensions/TextExtensions.h"
#include "core/types/Posture.h"
#include "engine/describe/Describe.h"
#include "engine/objects/Component.h"

// A place, angles and a scale, each of which may be missing.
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

// Postures from the scene, on their own or as a chain of nodes that may be closed to a ring.
//     for (int node = -1; path->TryGetNextNode(node, posture);) posture.Apply(GetTransform());
class PostureCollection : public Component {
public:
    static constexpr int INDEX_NONE = -1;

    // The parts that are in use. On a ring the index goes round.
    PostureTriple operator[](int i) const;
    int Count() const { return m_Positions.Count(); }
    List<PostureTriple> AsReadOnly() const;

    // Step to the neighbour of the node and tell its posture; false at the end of the chain. On a ring the index goes
    // on beyond the ends.
    bool TryGetNextNode(int& index, Types::Posture& posture) const { return TryStep(index, 1, posture); }
    bool TryGetPrevNode(int& index, Types::Posture& posture) const { return TryStep(index, -1, posture); }
    // Between the first node at 0 and the last at 1.
    bool TryGetProgressNode(float rate, Types::Posture& result) const;

    Vector3 GetCenterPosition() const;
    // The last one of equally near ones, or INDEX_NONE.
    int NearIndex(Vector3 position) const;

    // All that follow do nothing while the collection is read-only, as it is unless the scene says otherwise.
    // What a posture lacks is zero, or the scale 1.
    bool CanEditRuntime() const { return !m_IsReadOnly; }
    void Add(const PostureTriple& posture) { Insert(Count(), posture); }
    void AddRange(const List<PostureTriple>& postures);
    void Insert(int index, const PostureTriple& posture);
    void RemoveAt(int index);
    void Clear() { Clamp(0); }
    void Clamp(int size);
    // The last posture can neither be exchanged nor replaced, and Shuffle leaves it where it is.
    void Swap(int index1, int index2);
    void Edit(int index, const PostureTriple& posture);
    void Shuffle();

private:
    bool Uses(Types::Posture::TransformType part) const { return HasFlag(m_TransformType, part); }
    bool IsRing() const { return m_IsNode && m_ConnectTerminatePosition; }
    bool TryStep(int& index, int step, Types::Posture& posture) const;
    Types::Posture Between(int from, int to, float share) const;

    Types::Posture::TransformType m_TransformType = Types::Posture::TransformType::Position;
    List<Vector3> m_Positions = List<Vector3>::Empty(); // the three lists are equally long
    List<Vector3> m_Angles = List<Vector3>::Empty();
    List<Vector3> m_Scales = List<Vector3>::Empty();
    bool m_IsNode = false;
    bool m_ConnectTerminatePosition = false;
    bool m_IsReadOnly = true;
    DESCRIBED(PostureCollection);
};
