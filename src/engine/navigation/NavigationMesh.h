#pragma once

#include "engine/values/Bounds.h"
#include "engine/values/Nullable.h"
#include "engine/values/Text.h"

#include <cstdint>
#include <memory>
#include <vector>

namespace engine {

// Where somebody can walk: the flat parts of a ground, with holes around what stands on it. These come, go and move at
// any time, and the next question knows of them.
//     const NavigationMesh::Path way = mesh.FindPath(cat, door);
class NavigationMesh {
public:
    struct Ground {
        std::vector<Vector3> Points;
        std::vector<uint32_t> Triangles; // three points each
    };
    // A part of the ground with a name, such as the port. All other ground is "Walkable".
    struct Area {
        Text Name;
        Bounds Box;
    };
    struct Walker {
        float Radius = 0.25f, Height = 1, Climb = 0.3f, Slope = 45; // the steepest ground, in degrees
    };
    // A box that may be turned about the y axis.
    struct Obstacle {
        Vector3 Center, Extents;
        float Degrees = 0;
    };
    struct Path {
        std::vector<Vector3> Corners; // from the start on
        bool IsComplete = false;      // otherwise it ends as near as one can get
    };
    using Areas = uint16_t; // one bit each
    static constexpr Areas AllAreas = 0xffff;

    NavigationMesh(const Ground& ground, const std::vector<Area>& areas, const Walker& walker);
    ~NavigationMesh();

    // 0 when there is no room for it.
    uint32_t Add(const Obstacle& obstacle);
    void Remove(uint32_t obstacle);
    uint32_t Version() const { return m_Version; } // another one after each of these changes
    uint32_t Number() const { return m_Number; }   // no two meshes have the same

    Areas AreaNamed(std::string_view name) const; // 0 for an unknown one
    // The nearest point on which one can stand, if there is one within the radius.
    Nullable<Vector3> FindNearest(Vector3 point, float radius, Areas areas = AllAreas) const;
    // Both ends are moved to where one can stand. No corners when there is no such place.
    Path FindPath(Vector3 from, Vector3 to, Areas areas = AllAreas) const;
    // Of the ground itself, which the mesh follows only roughly.
    float HeightAt(float x, float z, float otherwise) const;

private:
    struct Detour;
    void MeasureHeights(const Ground& ground);
    void Bake(const Ground& ground, const std::vector<Area>& areas);
    Detour& UpToDate() const; // with all obstacles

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
