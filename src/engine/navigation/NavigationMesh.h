#pragma once

#include "engine/values/Bounds.h"
#include "engine/values/Nullable.h"
#include "engine/values/Text.h"

#include <cstdint>
#include <memory>
#include <vector>

namespace engine {

// The walkable parts of a ground, with holes for obstacles. Obstacles can be added, moved and removed at any time; the
// next query takes them into account.
//     const NavigationMesh::Path way = mesh.FindPath(cat, door);
class NavigationMesh {
public:
    struct Ground {
        std::vector<Vector3> Points;
        std::vector<uint32_t> Triangles; // three indices each
    };
    // A named part of the ground, such as the port. Everything else is "Walkable".
    struct Area {
        Text Name;
        Bounds Box;
    };
    struct Walker {
        float Radius = 0.25f, Height = 1, Climb = 0.3f, Slope = 45; // Slope is the steepest walkable ground, in degrees
    };
    // A box that may be rotated about the y axis.
    struct Obstacle {
        Vector3 Center, Extents;
        float Degrees = 0;
    };
    struct Path {
        std::vector<Vector3> Corners; // beginning with the start
        bool IsComplete = false;      // if false, it ends at the nearest reachable point
    };
    using Areas = uint16_t; // one bit for each named area
    static constexpr Areas AllAreas = 0xffff;

    NavigationMesh(const Ground& ground, const std::vector<Area>& areas, const Walker& walker);
    ~NavigationMesh();

    // Returns 0 if there are too many obstacles.
    uint32_t Add(const Obstacle& obstacle);
    void Remove(uint32_t obstacle);
    uint32_t Version() const { return m_Version; } // changes with each obstacle
    uint32_t Number() const { return m_Number; }   // unique for each mesh

    Areas AreaNamed(std::string_view name) const; // 0 for an unknown name
    // Returns the nearest walkable point within the radius, or null.
    Nullable<Vector3> FindNearest(Vector3 point, float radius, Areas areas = AllAreas) const;
    // Both ends are moved to the nearest walkable point. If there is none, the path has no corners.
    Path FindPath(Vector3 from, Vector3 to, Areas areas = AllAreas) const;
    // Returns the exact height of the ground, which the mesh only approximates.
    float HeightAt(float x, float z, float otherwise) const;

private:
    struct Detour;
    void MeasureHeights(const Ground& ground);
    void Bake(const Ground& ground, const std::vector<Area>& areas);
    Detour& UpToDate() const; // applies all pending obstacles

    Walker m_Walker;
    Bounds m_Bounds;
    std::vector<Text> m_AreaNames;
    int m_Width = 0, m_Depth = 0;
    std::vector<float> m_Heights; // at the corners of the cells
    uint32_t m_Version = 1;
    const uint32_t m_Number;
    std::unique_ptr<Detour> m_Detour;
};

} // namespace engine
