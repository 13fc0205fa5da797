/*
 * Keeps positions, angles and scales in three parallel lists and serves them as single postures,
 * as steps along a path or as a blend at a given rate. Postures are read through operator[], which
 * wraps ring indices and leaves out unused parts, and both path functions build their result with
 * Between. Edits end in Insert, RemoveAt or Swap, which treat the three lists alike and do nothing
 * while the collection is read-only.
 */
#include "core/drawing/PostureCollection.h"

#include "engine/values/Numbers.h"
#include "engine/values/Random.h"

using Types::Posture;

COMPONENT(PostureCollection, FIELD(m_TransformType), FIELD(m_Positions), FIELD(m_Angles), FIELD(m_Scales),
          FIELD(m_IsNode), FIELD(m_ConnectTerminatePosition), FIELD(m_IsReadOnly));

PostureTriple PostureCollection::operator[](int i) const {
    // Adding Count() makes negative remainders positive: with 4 postures, -1 becomes 3 and 5
    // becomes 1. An empty ring must skip this, as it would divide by zero.
    if (IsRing() && Count() > 0) i = (i % Count() + Count()) % Count();
    PostureTriple triple;
    if (Uses(Posture::TransformType::Position)) triple.Position = m_Positions[i];
    if (Uses(Posture::TransformType::Angles)) triple.Angle = m_Angles[i];
    if (Uses(Posture::TransformType::Scale)) triple.Scale = m_Scales[i];
    return triple;
}

List<PostureTriple> PostureCollection::AsReadOnly() const {
    List<PostureTriple> triples = List<PostureTriple>::Empty();
    for (int i = 0; i < Count(); ++i) triples.Add((*this)[i]);
    return triples;
}

Posture PostureCollection::Between(int from, int to, float share) const {
    const PostureTriple a = (*this)[from], b = (*this)[to];
    Posture posture;
    // Both ends come from the same collection and so have the same parts, which is why testing
    // only the first is enough.
    if (a.Position.HasValue()) posture.SetPosition(Lerp(a.Position.Value(), b.Position.Value(), share));
    if (a.Angle.HasValue()) posture.SetEularAngles(Lerp(a.Angle.Value(), b.Angle.Value(), share));
    if (a.Scale.HasValue()) posture.SetScale(Lerp(a.Scale.Value(), b.Scale.Value(), share));
    return posture;
}

bool PostureCollection::TryStep(int& index, int step, Posture& posture) const {
    posture = Posture();
    // A walk forward starts at -1 and a walk backward at Count(). With 3 nodes, a forward step
    // from 2 is refused on an open path because 3 >= 3.
    const bool isAtEnd = step > 0 ? index + 1 >= Count() : index <= 0;
    if (!m_IsNode || Count() == 0 || (isAtEnd && !m_ConnectTerminatePosition)) return false;
    // Equal ends with a share of 0 give the node itself. The index changes only on success, so a
    // refused step leaves it as it was.
    posture = Between(index + step, index + step, 0);
    index += step;
    return true;
}

bool PostureCollection::TryGetProgressNode(float rate, Posture& result) const {
    result = Posture();
    if (!m_IsNode || Count() == 0) return false;
    // On a ring, the rate wraps around, but 1 still means the last node.
    if (m_ConnectTerminatePosition && (rate < 0 || rate > 1)) rate -= rate < 0 ? std::floor(rate) : std::ceil(rate) - 1;
    // With 5 nodes, a rate of 0.6 gives place 2.4, which blends nodes 2 and 3 with a share of 0.4.
    // At a rate of 1, floor and ceiling are both 4, so nothing beyond the last node is read.
    const float place = Clamp01(rate) * static_cast<float>(Count() - 1);
    const int from = FloorToInt(place);
    result = Between(from, CeilToInt(place), place - static_cast<float>(from));
    return true;
}

Vector3 PostureCollection::GetCenterPosition() const {
    if (!Uses(Posture::TransformType::Position) || Count() == 0) return {};
    Vector3 sum;
    for (const Vector3 position : m_Positions) sum += position;
    return sum / static_cast<float>(Count());
}

int PostureCollection::NearIndex(Vector3 position) const {
    if (!Uses(Posture::TransformType::Position)) return INDEX_NONE;
    int nearest = INDEX_NONE;
    float shortest = 0;
    for (int i = 0; i < Count(); ++i) {
        const float distance = Distance(position, m_Positions[i]);
        if (nearest != INDEX_NONE && shortest < distance) continue;
        nearest = i;
        shortest = distance;
    }
    return nearest;
}

void PostureCollection::AddRange(const List<PostureTriple>& postures) {
    for (const PostureTriple& posture : postures) Add(posture);
}

void PostureCollection::Insert(int index, const PostureTriple& posture) {
    if (!CanEditRuntime()) return;
    // All three lists grow even if a part is missing or unused, because Count() looks only at the
    // positions and one index must fit all lists.
    m_Positions.Insert(index, posture.Position.ValueOr(Vector3::Zero));
    m_Angles.Insert(index, posture.Angle.ValueOr(Vector3::Zero));
    m_Scales.Insert(index, posture.Scale.ValueOr(Vector3::One));
}

void PostureCollection::RemoveAt(int index) {
    if (!CanEditRuntime()) return;
    m_Positions.RemoveAt(index);
    m_Angles.RemoveAt(index);
    m_Scales.RemoveAt(index);
}

void PostureCollection::Clamp(int size) {
    // Without this check, the loop would go on after the list is empty and call RemoveAt(-1). A
    // read-only collection throws here too.
    if (size < 0) ThrowError(ErrorKind::Argument, "a collection of negative size");
    while (CanEditRuntime() && Count() > size) RemoveAt(Count() - 1);
}

void PostureCollection::Swap(int index1, int index2) {
    if (!CanEditRuntime() || std::min(index1, index2) < 0 || std::max(index1, index2) > Count() - 2) return;
    for (List<Vector3>* parts : {&m_Positions, &m_Angles, &m_Scales}) std::swap((*parts)[index1], (*parts)[index2]);
}

void PostureCollection::Edit(int index, const PostureTriple& posture) {
    if (!CanEditRuntime() || index < 0 || index > Count() - 2) return;
    // The old posture is dropped completely, so parts missing from the new one take Insert's
    // defaults instead of keeping their old values.
    RemoveAt(index);
    Insert(index, posture);
}

void PostureCollection::Shuffle() {
    if (!CanEditRuntime()) return;
    // When either index is the last one, Swap refuses, and the last posture stays in place.
    for (int i = 0; i < Count(); ++i) Swap(i, Random::Range(i, Count()));
}
