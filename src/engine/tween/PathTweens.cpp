/*
 * Moves transforms in jumps or along curves. PlaceMotion reads the start position, has the derived
 * class lay its path from there, and then turns progress into a place that it writes back in local
 * or world space. Begin must run before Apply, because the path and the step between rounds both
 * depend on the start.
 */
#include "engine/tween/Motion.h"
#include "engine/tween/TransformTweens.h"

namespace engine {

namespace {

// Moves an object on a path that depends on its start position.
class PlaceMotion : public Motion {
public:
    PlaceMotion(Transform* of, bool local) : m_Of(of), m_Local(local) {}

    // The start is stored before Lay runs, since PathMotion builds its points and lengths from it.
    // An origin of zero leaves the given points absolute.
    void Begin(bool relative) override {
        m_Start = m_Local ? m_Of->LocalPosition() : m_Of->Position();
        Lay(relative ? m_Start : Vector3::Zero);
    }
    void Apply(float share, int rounds) override {
        // Each finished round shifts the path by the way from start to end. From x = 0 to 5, share
        // 0.5 with 2 rounds gives 2.5 + 10 = 12.5.
        const Vector3 place = At(share) + (At(1) - m_Start) * static_cast<float>(rounds);
        if (m_Local) m_Of->SetLocalPosition(place);
        else m_Of->SetPosition(place);
    }
    // The path must be laid before it can be measured, so this sets the same state as Begin, from
    // the current position.
    float Length(bool relative) override {
        Begin(relative);
        return Way();
    }

protected:
    // Computes the path. Relative points are added to the origin.
    virtual void Lay(Vector3 origin) = 0;
    // At(1) must be the exact end, because Apply derives the shift between rounds from it.
    virtual Vector3 At(float share) const = 0;
    virtual float Way() const = 0;

    Vector3 m_Start;

private:
    Transform* m_Of;
    bool m_Local;
};

// Adds a row of equal parabolas to the straight line from start to end.
class JumpMotion : public PlaceMotion {
public:
    JumpMotion(Transform* of, bool local, Vector3 end, float height, int jumps)
        : PlaceMotion(of, local), m_Given(end), m_Height(height), m_Jumps(std::max(jumps, 1)) {}

private:
    void Lay(Vector3 origin) override { m_End = origin + m_Given; }
    Vector3 At(float share) const override {
        // Returns the stored end, free of the rounding in the sum below.
        if (share == 1) return m_End;
        // The fraction within the current jump; 4 * jump * (1 - jump) is 0 at both ends and 1 in
        // the middle. With 2 jumps, share 0.25 gives 0.5 and thus the full height, and share 0.5
        // gives 0, a landing.
        const float jump = share * m_Jumps - std::floor(share * m_Jumps);
        return m_Start + (m_End - m_Start) * share + Vector3::Up * (m_Height * 4 * jump * (1 - jump));
    }
    // Measures the straight line only; the height of the jumps doesn't count.
    float Way() const override { return Distance(m_Start, m_End); }

    Vector3 m_Given;
    Vector3 m_End;
    float m_Height;
    int m_Jumps;
};

class PathMotion : public PlaceMotion {
public:
    PathMotion(Transform* of, bool local, const List<Vector3>& points, PathKind kind)
        : PlaceMotion(of, local), m_Given(points), m_Kind(kind) {
        // An empty list would pass the check for multiples of three, but leave no segment for On
        // to pick.
        if (points.IsEmpty()) ThrowError(ErrorKind::Argument, "a path needs a point");
        if (kind == PathKind::CubicBezier && points.Count() % 3)
            ThrowError(ErrorKind::Argument, "a Bezier path needs three points for each segment");
    }

private:
    static constexpr int Samples = 10; // per segment

    // Assigns both lists anew, as Length and Begin may each lay the path. The lengths add up
    // straight lines between samples, so they come close to the curve's length. Two segments give
    // 21 entries, the first being 0.
    void Lay(Vector3 origin) override {
        m_Points = {m_Start};
        for (const Vector3& point : m_Given) m_Points.push_back(origin + point);
        m_Lengths = {0};
        Vector3 last = m_Start;
        for (int i = 1; i <= Segments() * Samples; ++i) {
            const Vector3 next = On(static_cast<float>(i) / Samples);
            m_Lengths.push_back(m_Lengths.back() + Distance(last, next));
            last = next;
        }
    }
    Vector3 At(float share) const override {
        // Progress beyond either end stays at that end, so overshooting easing doesn't leave the
        // path. The negated test also catches NaN.
        if (!(share > 0)) return m_Start;
        if (share >= 1) return On(static_cast<float>(Segments()));
        const float way = share * Way();
        // Finds the samples around this distance. Leaving out the first and last entry keeps both
        // "above" and "above - 1" valid. With lengths 0, 2, 6, ... and way 3, below is 2 and step
        // 4, so the position is (1 + 0.25) / 10 = 0.125. A step of 0, from samples that coincide,
        // would otherwise divide by zero.
        const auto above = std::upper_bound(m_Lengths.begin() + 1, m_Lengths.end() - 1, way);
        const float below = *(above - 1), step = *above - below;
        return On((above - 1 - m_Lengths.begin() + (step > 0 ? (way - below) / step : 0)) / Samples);
    }
    float Way() const override { return m_Lengths.back(); }

    int Segments() const { return m_Given.Count() / (m_Kind == PathKind::CubicBezier ? 3 : 1); }
    // Whole numbers are the ends of the segments.
    Vector3 On(float position) const {
        // The end of the path belongs to the last segment: with 2 segments, position 2 becomes
        // segment 1 with t = 1.
        const int segment = std::min(static_cast<int>(position), Segments() - 1);
        const float t = position - segment;
        return m_Kind == PathKind::CubicBezier ? Bezier(segment, t) : CatmullRom(segment, t);
    }
    Vector3 Bezier(int segment, float t) const {
        // Each segment stores its end first, then its two control points. Segment 1 ends at index
        // 4, has its controls at 5 and 6, and starts at index 1, the end of segment 0.
        const size_t end = segment * 3 + 1;
        const Vector3 from = segment ? m_Points[end - 3] : m_Start;
        const float u = 1 - t;
        return from * (u * u * u) + m_Points[end + 1] * (3 * u * u * t) + m_Points[end + 2] * (3 * u * t * t) +
               m_Points[end] * (t * t * t);
    }
    Vector3 CatmullRom(int segment, float t) const {
        const Vector3 from = m_Points[segment], to = m_Points[segment + 1];
        // Beyond its ends, the path continues straight.
        const Vector3 before = segment ? m_Points[segment - 1] : from * 2 - to;
        const Vector3 after = segment + 2 < static_cast<int>(m_Points.size()) ? m_Points[segment + 2] : to * 2 - from;
        // The tangent at a point is half the way between its neighbors. Adjoining segments compute
        // the same one, so the direction doesn't break at the points.
        const Vector3 leave = (to - before) * 0.5f, arrive = (after - from) * 0.5f, way = to - from;
        return from + leave * t + (way * 3 - leave * 2 - arrive) * (t * t) + (leave + arrive - way * 2) * (t * t * t);
    }

    // Kept as given, so that the path can be laid again from another origin.
    List<Vector3> m_Given;
    PathKind m_Kind;
    std::vector<Vector3> m_Points; // beginning with the start position
    std::vector<float> m_Lengths;  // the distance from the start to each sample
};

// The motion holds a plain pointer. Passing the target to the tween as well ends the tween when
// the object is destroyed.
Tween Jump(Ref<Transform> target, bool local, Vector3 end, float height, int jumps, float seconds) {
    return Tween(target, std::make_unique<JumpMotion>(&*target, local, end, height, jumps), seconds);
}
Tween Follow(Ref<Transform> target, bool local, const List<Vector3>& points, PathKind kind, float seconds) {
    return Tween(target, std::make_unique<PathMotion>(&*target, local, points, kind), seconds);
}

} // namespace

Tween TweenJump(Ref<Transform> target, Vector3 end, float height, int jumps, float seconds) {
    return Jump(target, false, end, height, jumps, seconds);
}
Tween TweenLocalJump(Ref<Transform> target, Vector3 end, float height, int jumps, float seconds) {
    return Jump(target, true, end, height, jumps, seconds);
}
Tween TweenPath(Ref<Transform> target, const List<Vector3>& points, float seconds, PathKind kind) {
    return Follow(target, false, points, kind, seconds);
}
Tween TweenLocalPath(Ref<Transform> target, const List<Vector3>& points, float seconds, PathKind kind) {
    return Follow(target, true, points, kind, seconds);
}

} // namespace engine
