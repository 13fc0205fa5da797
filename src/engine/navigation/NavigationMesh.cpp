/*
 * Answers path and position queries with Detour, and corrects their heights with a separate grid.
 * The constructor measures that grid, gives each area name a bit and builds the tiles. Adding or
 * removing an obstacle changes the version at once, but each query first goes through UpToDate(),
 * which settles the tiles. The polygons decide where one can walk; HeightAt() then replaces their
 * approximate y.
 */
#include "engine/navigation/NavigationMesh.h"

#include "engine/navigation/NavigationTiles.h"
#include "engine/values/Error.h"

#include <DetourCommon.h>
#include <DetourNavMeshQuery.h>

#include <algorithm>
#include <cmath>
#include <limits>
#include <numbers>

namespace engine {

using detail::NavigationTiles;

// Query points into the mesh of the base class. As a member of the derived class it is destroyed
// first, while that mesh still exists.
struct NavigationMesh::Detour : NavigationTiles {
    using NavigationTiles::NavigationTiles;
    std::unique_ptr<dtNavMeshQuery, void (*)(dtNavMeshQuery*)> Query{dtAllocNavMeshQuery(), &dtFreeNavMeshQuery};

    // Returns the polygon below or beside a point, and the nearest point on it; 0 if there is none within the radius.
    dtPolyRef Find(Vector3 point, float radius, const dtQueryFilter& filter, Vector3& on) const {
        // The search box reaches 2 further up and down than sideways, so a point somewhat above or
        // below the ground still finds it.
        const float extents[] = {radius, radius + 2, radius};
        dtPolyRef found = 0;
        Query->findNearestPoly(&point.x, extents, &filter, &found, &on.x);
        return found;
    }
};

static dtQueryFilter FilterOf(NavigationMesh::Areas areas) {
    dtQueryFilter filter;
    // Detour accepts a polygon if its flags share at least one bit with these.
    filter.setIncludeFlags(areas);
    return filter;
}

static uint32_t NextNumber() {
    // Numbers start at 1, so that 0 can stand for "no mesh" in an obstacle.
    static uint32_t last = 0;
    return ++last;
}

NavigationMesh::NavigationMesh(const Ground& ground, const std::vector<Area>& areas, const Walker& walker)
    : m_Walker(walker), m_AreaNames{"Walkable"}, m_Number(NextNumber()) {
    if (ground.Points.empty()) ThrowError(ErrorKind::Argument, "no ground to walk on");
    m_Bounds.center = ground.Points[0];
    for (const Vector3 point : ground.Points) m_Bounds.Include(point);
    MeasureHeights(ground);
    std::vector<NavigationTiles::Region> regions;
    for (const Area& area : areas) {
        // Boxes with the same name share an index, and so a bit; index 0 stays with "Walkable".
        const auto known = std::ranges::find(m_AreaNames, area.Name);
        const auto index = known - m_AreaNames.begin();
        if (known == m_AreaNames.end()) m_AreaNames.push_back(area.Name);
        regions.push_back({static_cast<uint8_t>(index), area.Box});
    }
    m_Detour = std::make_unique<Detour>(ground, m_Bounds, regions, walker);
    // The query can use at most 2048 search nodes. A search that needs more ends with a partial
    // path.
    m_Detour->Query->init(&m_Detour->Mesh(), 2048);
}

NavigationMesh::~NavigationMesh() = default;

// Uses the highest triangle above each corner of the cells.
void NavigationMesh::MeasureHeights(const Ground& ground) {
    constexpr float Cell = NavigationTiles::Cell;
    const Vector3 min = m_Bounds.Min(), size = m_Bounds.Size();
    // An extent of 10.5 cells gives 12 corners, 0 to 11, so the far edge still has a corner beyond
    // it.
    m_Width = static_cast<int>(size.x / Cell) + 2;
    m_Depth = static_cast<int>(size.z / Cell) + 2;
    // Minus infinity marks corners without ground, and loses against any real height in the max
    // below.
    m_Heights.assign(static_cast<size_t>(m_Width) * m_Depth, -std::numeric_limits<float>::infinity());
    for (size_t i = 0; i + 2 < ground.Triangles.size(); i += 3) {
        const Vector3 a = ground.Points[ground.Triangles[i]], b = ground.Points[ground.Triangles[i + 1]],
                      c = ground.Points[ground.Triangles[i + 2]];
        // Twice the signed area seen from above. It is 0 for vertical triangles, which have no
        // height to offer and would cause a division by zero. Its sign cancels out below, so
        // either winding works.
        const float whole = (b.x - a.x) * (c.z - a.z) - (c.x - a.x) * (b.z - a.z);
        if (whole == 0) continue;
        const auto first = [](float x, float y, float z, float from) {
            // The tolerance keeps corners that rounding puts just outside: a minimum at 3.0005
            // cells still begins with corner 3, not 4.
            return static_cast<int>(std::ceil((std::min({x, y, z}) - from) / Cell - 1e-3f));
        };
        const auto last = [](float x, float y, float z, float from) {
            return static_cast<int>(std::floor((std::max({x, y, z}) - from) / Cell + 1e-3f));
        };
        for (int row = std::max(first(a.z, b.z, c.z, min.z), 0); row <= last(a.z, b.z, c.z, min.z); ++row) {
            for (int column = std::max(first(a.x, b.x, c.x, min.x), 0); column <= last(a.x, b.x, c.x, min.x);
                 ++column) {
                const float x = min.x + column * Cell - a.x, z = min.z + row * Cell - a.z;
                // The weights of b and c at this corner; a has the rest. With heights 1, 3 and 1
                // and weights 0.5 and 0.25, the height is 1 + 0.5 * 2 + 0.25 * 0 = 2.
                const float toB = (x * (c.z - a.z) - (c.x - a.x) * z) / whole;
                const float toC = ((b.x - a.x) * z - x * (b.z - a.z)) / whole;
                if (toB < -1e-3f || toC < -1e-3f || toB + toC > 1.001f) continue;
                float& height = m_Heights[static_cast<size_t>(row) * m_Width + column];
                height = std::max(height, a.y + toB * (b.y - a.y) + toC * (c.y - a.y));
            }
        }
    }
}

float NavigationMesh::HeightAt(float x, float z, float otherwise) const {
    const float column = (x - m_Bounds.Min().x) / NavigationTiles::Cell,
                row = (z - m_Bounds.Min().z) / NavigationTiles::Cell;
    // Written as a negation so that NaN is refused too. The upper limits leave room for the next
    // column and row, which are read below.
    if (!(column >= 0 && row >= 0 && column < m_Width - 1 && row < m_Depth - 1)) return otherwise;
    const int left = static_cast<int>(column), near = static_cast<int>(row);
    const float* at = &m_Heights[static_cast<size_t>(near) * m_Width + left];
    const float right = column - left, far = row - near;
    const float height = std::lerp(std::lerp(at[0], at[1], right), std::lerp(at[m_Width], at[m_Width + 1], right), far);
    // One corner without ground among the four makes the result infinite or NaN, so the caller's
    // value is used beside edges and holes.
    return std::isfinite(height) ? height : otherwise;
}

uint32_t NavigationMesh::Add(const Obstacle& obstacle) {
    ++m_Version;
    return m_Detour->Add(obstacle, m_Walker.Radius);
}

void NavigationMesh::Remove(uint32_t obstacle) {
    // Add() returns 0 when it fails. Leaving the version alone then avoids marking paths as
    // outdated for nothing.
    if (obstacle == 0) return;
    ++m_Version;
    m_Detour->Remove(obstacle);
}

NavigationMesh::Areas NavigationMesh::AreaNamed(std::string_view name) const {
    for (size_t i = 0; i < m_AreaNames.size(); ++i)
        if (m_AreaNames[i] == name) return static_cast<Areas>(1u << i);
    return 0;
}

NavigationMesh::Detour& NavigationMesh::UpToDate() const {
    m_Detour->Settle();
    return *m_Detour;
}

Nullable<Vector3> NavigationMesh::FindNearest(Vector3 point, float radius, Areas areas) const {
    const dtQueryFilter filter = FilterOf(areas);
    Vector3 on;
    if (!UpToDate().Find(point, radius, filter, on)) return nullptr;
    // Detour searches a box, not a circle. With a radius of 2, a point 1.9 away along both x and z
    // is in the box, but about 2.69 away.
    if (std::hypot(on.x - point.x, on.z - point.z) > radius) return nullptr;
    on.y = HeightAt(on.x, on.z, on.y);
    return on;
}

NavigationMesh::Path NavigationMesh::FindPath(Vector3 from, Vector3 to, Areas areas) const {
    constexpr float Near = 4; // a start or end inside of an obstacle is moved to its edge within this distance
    constexpr int MostPolygons = 256, MostCorners = 64;
    const Detour& detour = UpToDate();
    const dtQueryFilter filter = FilterOf(areas);
    Path path;
    Vector3 start, end;
    const dtPolyRef first = detour.Find(from, Near, filter, start), last = detour.Find(to, Near, filter, end);
    if (!first || !last) return path;
    dtPolyRef polygons[MostPolygons];
    int count = 0;
    detour.Query->findPath(first, last, &start.x, &end.x, &filter, polygons, &count, MostPolygons);
    if (count == 0) return path;
    // If the end can't be reached, Detour returns the way to the polygon nearest to it. A route
    // cut off at MostPolygons also ends elsewhere, and so counts as incomplete.
    path.IsComplete = polygons[count - 1] == last;
    // The copy is needed because the call writes its result into "end" while it reads the wanted
    // point.
    if (const Vector3 wanted = end; !path.IsComplete)
        detour.Query->closestPointOnPoly(polygons[count - 1], &wanted.x, &end.x, nullptr);
    path.Corners.resize(MostCorners);
    int corners = 0;
    detour.Query->findStraightPath(&start.x, &end.x, polygons, count, &path.Corners[0].x, nullptr, nullptr, &corners,
                                   MostCorners);
    // The buffer was sized for the maximum; only the corners that were found remain.
    path.Corners.resize(corners);
    for (Vector3& corner : path.Corners) corner.y = HeightAt(corner.x, corner.z, corner.y);
    return path;
}

} // namespace engine
