#pragma once

#include "engine/navigation/NavigationMesh.h"

#include <DetourNavMesh.h>
#include <DetourTileCache.h>
#include <DetourTileCacheBuilder.h>

// Only for the navigation's own sources, because it includes the library's headers.
namespace engine::detail {

// The mesh, divided into tiles. An obstacle only changes the tiles that it touches.
class NavigationTiles {
public:
    static constexpr float Cell = 0.15f, CellHeight = 0.05f;
    static constexpr int TileCells = 48;
    struct Region {
        uint8_t Area;
        Bounds Box;
    };

    NavigationTiles(const NavigationMesh::Ground& ground, const Bounds& bounds, const std::vector<Region>& regions,
                    const NavigationMesh::Walker& walker);

    const dtNavMesh& Mesh() const { return *m_Mesh; }
    uint32_t Add(const NavigationMesh::Obstacle& obstacle, float margin);
    void Remove(uint32_t obstacle);
    // Applies all pending changes to the mesh.
    void Settle();

private:
    void BakeTile(int column, int row, const NavigationMesh::Ground& ground, const std::vector<uint8_t>& isFlat,
                  const Bounds& bounds, const std::vector<Region>& regions, const NavigationMesh::Walker& walker);

    // No compression, since layers of the ground are small.
    struct Plain : dtTileCacheCompressor {
        int maxCompressedSize(int size) override { return size; }
        dtStatus compress(const unsigned char* from, int size, unsigned char* to, int room, int* taken) override;
        dtStatus decompress(const unsigned char* from, int size, unsigned char* to, int room, int* taken) override;
    };
    struct Flags : dtTileCacheMeshProcess {
        void process(dtNavMeshCreateParams* parameters, unsigned char* areas, unsigned short* flags) override;
    };

    dtTileCacheAlloc m_Memory;
    Plain m_Plain;
    Flags m_Flags;
    std::unique_ptr<dtNavMesh, void (*)(dtNavMesh*)> m_Mesh{dtAllocNavMesh(), &dtFreeNavMesh};
    std::unique_ptr<dtTileCache, void (*)(dtTileCache*)> m_Tiles{dtAllocTileCache(), &dtFreeTileCache};
    bool m_IsSettled = true;
};

} // namespace engine::detail
