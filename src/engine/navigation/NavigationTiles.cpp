/*
 * Bakes walkable ground into a grid of square tiles and keeps the navigation mesh current while
 * box obstacles come and go. The constructor sizes the grid, sorts the triangles by slope and lets
 * BakeTile turn the ground around each tile into layers, which the tile cache stores and builds
 * into mesh tiles. Add and Remove only queue a change in the tile cache. The mesh shows it after
 * Settle, which works only while m_IsSettled is false, so both clear that flag.
 */
#include "engine/navigation/NavigationTiles.h"

#include "engine/values/Error.h"

#include <DetourNavMeshBuilder.h>
#include <Recast.h>

#include <algorithm>
#include <cmath>
#include <cstring>
#include <numbers>

namespace engine::detail {

// Limits per tile; layers are, for example, the ground below and on a bridge.
constexpr int MostObstacles = 1024, MostLayers = 4;

// Pairs an object from the library with its own free function, so that the early returns in
// BakeTile release it.
template <class T>
static std::unique_ptr<T, void (*)(T*)> Own(T* made, void (*free)(T*)) {
    return {made, free};
}

dtStatus NavigationTiles::Plain::compress(const unsigned char* from, int size, unsigned char* to, int room,
                                          int* taken) {
    // The bytes are stored as they are, so the target needs at least as much room as the source
    // has.
    if (size > room) return DT_FAILURE | DT_BUFFER_TOO_SMALL;
    std::memcpy(to, from, size);
    *taken = size;
    return DT_SUCCESS;
}
dtStatus NavigationTiles::Plain::decompress(const unsigned char* from, int size, unsigned char* to, int room,
                                            int* taken) {
    // Without compression, both directions are the same copy.
    return compress(from, size, to, room, taken);
}

// The library reserves area 0 for unwalkable ground, so our first area gets the library's standard number.
static uint8_t IdOf(uint8_t area) { return area == 0 ? DT_TILECACHE_WALKABLE_AREA : area; }

void NavigationTiles::Flags::process(dtNavMeshCreateParams* parameters, unsigned char* areas, unsigned short* flags) {
    for (int i = 0; i < parameters->polyCount; ++i) {
        // Undoes IdOf, so the mesh has our area 0 again. It must come before the flag, because the
        // library's number, 63, is too large for the shift below.
        if (areas[i] == DT_TILECACHE_WALKABLE_AREA) areas[i] = 0;
        // One bit per area lets a query filter include or exclude areas: area 3 gives 8. The 16
        // bits cover the areas 0 to 15.
        flags[i] = static_cast<unsigned short>(1u << areas[i]);
    }
}

NavigationTiles::NavigationTiles(const NavigationMesh::Ground& ground, const Bounds& bounds,
                                 const std::vector<Region>& regions, const NavigationMesh::Walker& walker) {
    const Vector3 min = bounds.Min(), size = bounds.Size();
    constexpr float Side = TileCells * Cell;
    // A tile is 48 * 0.15 = 7.2 wide, so ground of width 20 gives 20 / 7.2 = 2.8, rounded up to 3
    // columns.
    const int columns = static_cast<int>(std::ceil(size.x / Side)), rows = static_cast<int>(std::ceil(size.z / Side));

    dtTileCacheParams cache{};
    std::copy_n(&min.x, 3, cache.orig);
    cache.cs = Cell;
    cache.ch = CellHeight;
    cache.width = cache.height = TileCells;
    cache.walkableHeight = walker.Height;
    cache.walkableRadius = walker.Radius;
    cache.walkableClimb = walker.Climb;
    cache.maxSimplificationError = 1.1f;
    // Each layer of a tile takes a place of its own. Flat bounds without any tile still ask for
    // one, since the logarithm below needs a positive number.
    cache.maxTiles = std::max(columns * rows, 1) * MostLayers;
    cache.maxObstacles = MostObstacles;
    dtNavMeshParams mesh{};
    std::copy_n(&min.x, 3, mesh.orig);
    mesh.tileWidth = mesh.tileHeight = Side;
    mesh.maxTiles = cache.maxTiles;
    // The library's 32-bit references keep at least 10 bits for a salt, which leaves 22 for tile
    // and polygon. A grid of 3 by 3 tiles has 36 places, so 6 bits for the tile and 16 for the
    // polygon; 100 by 100 tiles need 16 bits and leave 6, or 64 polygons per tile.
    const int tileBits = std::max(static_cast<int>(std::ceil(std::log2(mesh.maxTiles))), 1);
    mesh.maxPolys = 1 << std::clamp(22 - tileBits, 1, 16);
    // The cache keeps pointers to these three members. They are declared before m_Tiles and so are
    // destroyed after it.
    if (dtStatusFailed(m_Tiles->init(&cache, &m_Memory, &m_Plain, &m_Flags)) || dtStatusFailed(m_Mesh->init(&mesh)))
        ThrowError(ErrorKind::Argument, "the ground is too large to walk on");

    // The y of a unit normal is the cosine of the slope, so 45 degrees allows values from about
    // 0.71.
    const float flat = std::cos(walker.Slope * std::numbers::pi_v<float> / 180);
    std::vector<uint8_t> isFlat;
    for (size_t i = 0; i + 2 < ground.Triangles.size(); i += 3) {
        const Vector3 a = ground.Points[ground.Triangles[i]];
        const Vector3 normal =
            Cross(ground.Points[ground.Triangles[i + 1]] - a, ground.Points[ground.Triangles[i + 2]] - a);
        // The absolute value makes the winding of a triangle irrelevant. Steep triangles are kept
        // as unwalkable, because they still block the way. Entry n belongs to the triangle that
        // starts at index 3 * n.
        isFlat.push_back(std::abs(normal.Normalized().y) >= flat ? RC_WALKABLE_AREA : RC_NULL_AREA);
    }
    for (int row = 0; row < rows; ++row)
        for (int column = 0; column < columns; ++column) BakeTile(column, row, ground, isFlat, bounds, regions, walker);
}

void NavigationTiles::BakeTile(int column, int row, const NavigationMesh::Ground& ground,
                               const std::vector<uint8_t>& isFlat, const Bounds& bounds,
                               const std::vector<Region>& regions, const NavigationMesh::Walker& walker) {
    // Includes a border around each tile, so that the tiles fit together.
    const int radius = static_cast<int>(std::ceil(walker.Radius / Cell)), border = radius + 3;
    // Height is rounded up and climb down, so the walker never gets more than it can do: a height
    // of 1.83 becomes 37 cells, a climb of 0.42 becomes 8. A radius of 0.5 gives 4 cells, a border
    // of 7 and 62 cells per side.
    const int height = static_cast<int>(std::ceil(walker.Height / CellHeight)), cells = TileCells + 2 * border;
    const int climb = static_cast<int>(walker.Climb / CellHeight);
    constexpr float Side = TileCells * Cell;
    const Vector3 corner = bounds.Min() + Vector3(column * Side, 0, row * Side);
    const Vector3 min = corner - Vector3(border * Cell, 0, border * Cell);
    const Vector3 max(min.x + cells * Cell, bounds.Max().y + 1, min.z + cells * Cell);

    rcContext context(false);
    const auto field = Own(rcAllocHeightfield(), &rcFreeHeightField);
    if (!rcCreateHeightfield(&context, *field, cells, cells, &min.x, &max.x, Cell, CellHeight)) return;
    for (size_t i = 0; i < isFlat.size(); ++i) {
        const Vector3 &a = ground.Points[ground.Triangles[3 * i]], &b = ground.Points[ground.Triangles[3 * i + 1]],
                      &c = ground.Points[ground.Triangles[3 * i + 2]];
        // Each tile goes through all triangles, so those beside the tile and its border are
        // skipped early.
        if (std::max({a.x, b.x, c.x}) < min.x || std::min({a.x, b.x, c.x}) > max.x ||
            std::max({a.z, b.z, c.z}) < min.z || std::min({a.z, b.z, c.z}) > max.z)
            continue;
        rcRasterizeTriangle(&context, &a.x, &b.x, &c.x, isFlat[i], *field, climb);
    }
    // This filter makes low steps walkable again. The next two only take ground away, at ledges
    // and under low ceilings, so they come after it.
    rcFilterLowHangingWalkableObstacles(&context, climb, *field);
    rcFilterLedgeSpans(&context, height, climb, *field);
    rcFilterWalkableLowHeightSpans(&context, height, *field);
    const auto open = Own(rcAllocCompactHeightfield(), &rcFreeCompactHeightfield);
    if (!rcBuildCompactHeightfield(&context, height, climb, *field, *open)) return;
    // Takes the walker's radius off all edges, so that a path for its centre keeps the whole body
    // clear of walls.
    rcErodeWalkableArea(&context, radius, *open);
    for (const Region& region : regions) {
        const Vector3 from = region.Box.Min(), to = region.Box.Max();
        // Changes only ground that is still walkable. Where regions overlap, the last one wins.
        rcMarkBoxArea(&context, &from.x, &to.x, IdOf(region.Area), *open);
    }
    const auto layers = Own(rcAllocHeightfieldLayerSet(), &rcFreeHeightfieldLayerSet);
    if (!rcBuildHeightfieldLayers(&context, *open, border, height, *layers)) return;
    // Further layers are dropped, since the cache was sized for this number per tile.
    for (int i = 0; i < std::min(layers->nlayers, MostLayers); ++i) {
        const rcHeightfieldLayer& layer = layers->layers[i];
        dtTileCacheLayerHeader header{};
        header.magic = DT_TILECACHE_MAGIC;
        header.version = DT_TILECACHE_VERSION;
        header.tx = column;
        header.ty = row;
        header.tlayer = i;
        std::copy_n(layer.bmin, 3, header.bmin);
        std::copy_n(layer.bmax, 3, header.bmax);
        // The layers come without the border, so width and height are 48 and fit into a byte.
        header.width = static_cast<unsigned char>(layer.width);
        header.height = static_cast<unsigned char>(layer.height);
        header.minx = static_cast<unsigned char>(layer.minx);
        header.maxx = static_cast<unsigned char>(layer.maxx);
        header.miny = static_cast<unsigned char>(layer.miny);
        header.maxy = static_cast<unsigned char>(layer.maxy);
        header.hmin = static_cast<unsigned short>(layer.hmin);
        header.hmax = static_cast<unsigned short>(layer.hmax);
        unsigned char* data = nullptr;
        int size = 0;
        if (dtStatusFailed(
                dtBuildTileCacheLayer(&m_Plain, &header, layer.heights, layer.areas, layer.cons, &data, &size)))
            continue;
        // On success the cache owns the data and frees it with the tile; on failure it is still
        // ours.
        if (dtStatusFailed(m_Tiles->addTile(data, size, DT_COMPRESSEDTILE_FREE_DATA, nullptr))) dtFree(data);
    }
    m_Tiles->buildNavMeshTilesAt(column, row, m_Mesh.get());
}

uint32_t NavigationTiles::Add(const NavigationMesh::Obstacle& obstacle, float margin) {
    // Widens the box only sideways, so the margin doesn't make the obstacle taller.
    const Vector3 extents = obstacle.Extents + Vector3(margin, 0, margin);
    const float radians = obstacle.Degrees * std::numbers::pi_v<float> / 180;
    // Cleared before the first attempt, because Settle below would otherwise skip its loop and
    // leave the queue full.
    m_IsSettled = false;
    // The library's queue of pending changes is short, so it may have to be emptied first.
    dtObstacleRef added = 0;
    if (m_Tiles->addBoxObstacle(&obstacle.Center.x, &extents.x, radians, &added) & DT_BUFFER_TOO_SMALL) {
        Settle();
        m_IsSettled = false;
        m_Tiles->addBoxObstacle(&obstacle.Center.x, &extents.x, radians, &added);
    }
    // Stays 0 if the library has no obstacle left to give.
    return added;
}

void NavigationTiles::Remove(uint32_t obstacle) {
    // A full queue comes from earlier calls that cleared m_IsSettled, so Settle does run here.
    if (m_Tiles->removeObstacle(obstacle) & DT_BUFFER_TOO_SMALL) {
        Settle();
        m_Tiles->removeObstacle(obstacle);
    }
    m_IsSettled = false;
}

void NavigationTiles::Settle() {
    // Each call updates one tile. The limit keeps an obstacle over very many tiles from blocking the game.
    for (int i = 0; !m_IsSettled && i < 10000; ++i) m_Tiles->update(0, m_Mesh.get(), &m_IsSettled);
    m_IsSettled = true;
}

} // namespace engine::detail
