/*
 * Builds two meshes from the same set of cells: a surface of boxes, one for each cell of the
 * board, and a base whose parts lie in the empty cells around them. SetMesh wraps the size and the
 * set in an Extent, whose Has answers for both builders whether a cell belongs to the board. Each
 * builder collects vertices and triangles and passes them to Show, which puts a new mesh on the
 * renderer.
 */
#include "puzzle/board/PuzzleDynamicBoardMesh.h"

#include "assets/AddressableKeyEnum.h"
#include "assets/ResManager.h"
#include "design/puzzle/BoardParameterData.h"
#include "design/puzzle/PuzzleBoardBaseEdgeDatas.h"
#include "design/puzzle/PuzzleBoardUtil.h"
#include "engine/draw/Material.h"
#include "engine/draw/Mesh.h"
#include "engine/draw/MeshRenderer.h"

#include <unordered_map>

COMPONENT(PuzzleDynamicBoardMesh, FIELD_AS(mMeshRenderer, "Surface"), FIELD_AS(mBaseMeshRenderer, "Base"));

namespace {

// The tops of the boxes are at z -0.3 and their lower corners at -0.3 + 0.3 = 0, level with the
// origin of the frame's parts.
constexpr float BASE_Z = -0.3f, Thickness = 0.3f, EDGE_BASE_Z = 0;

// The corners of a cell's box: 0 to 3 are its top corners, 4 to 7 lie below them.
constexpr Vector2Int Corners[] = {{0, 0}, {0, 1}, {1, 1}, {1, 0}};
// The triangles of the top, and of the left, upper, right and lower wall, as indices of corners. Neighbours has the
// offset of the cell beyond each wall.
constexpr uint8_t Faces[][6] = {
    {0, 1, 2, 0, 2, 3}, {0, 4, 1, 4, 5, 1}, {1, 5, 2, 5, 6, 2}, {2, 6, 3, 6, 7, 3}, {3, 7, 0, 7, 4, 0}};
// Must keep the order of the walls in Faces: wall n there belongs to entry n - 1 here.
constexpr Vector2Int Neighbours[] = {{-1, 0}, {0, 1}, {1, 0}, {0, -1}};

// One repeat for two cells, rounded down: a width of 9 gives 4. The minimum of 1 keeps MakeSurface
// from dividing by zero on a board one cell wide.
Vector2 Repeats(int32_t width, int32_t height) {
    return {static_cast<float>(std::max(width / 2, 1)), static_cast<float>(std::max(height / 2, 1))};
}

void Show(const Ref<MeshRenderer>& on, std::vector<Vertex> vertices, const std::vector<uint32_t>& triangles,
          Vector2 repeats) {
    if (!on) return;
    const Shared<Mesh> mesh = New<Mesh>();
    mesh->SetVertices(std::move(vertices));
    mesh->AddPart(triangles);
    // Needs both the vertices and the triangles, so it comes after them.
    mesh->ComputeNormals();
    on->SetMesh(mesh);
    if (const Shared<Material> look = on->OwnMaterial()) look->SetTextureScale(MaterialValues::MainTexture, repeats);
}

} // namespace

bool PuzzleDynamicBoardMesh::Extent::Has(int32_t x, int32_t y) const {
    return x >= 0 && y >= 0 && x < Width && y < Height && Cells.Contains(PuzzleBoardUtil::MakePosKey(x, y));
}

void PuzzleDynamicBoardMesh::SetMesh(int32_t arrsizeX, int32_t arrsizeY, BoardParameterData& boardParameterData,
                                     const Set<int32_t>& normaltilehs) {
    // Only refers to normaltilehs, so it must not be kept beyond this call.
    const Extent board{arrsizeX, arrsizeY, normaltilehs};
    MakeSurface(board, boardParameterData);
    MakeBase(board);
}

// Adjoining cells share their vertices, for smooth shading.
void PuzzleDynamicBoardMesh::MakeSurface(const Extent& board, BoardParameterData& boardParameterData) {
    const Vector2 repeats = Repeats(board.Width, board.Height);
    std::vector<Vertex> vertices;
    std::vector<uint32_t> triangles;
    std::unordered_map<int32_t, uint32_t> known;
    const auto vertexOf = [&](int32_t x, int32_t y, uint8_t corner) {
        const Vector2Int at = Vector2Int(x, y) + Corners[corner % 4];
        const bool isLow = corner >= 4;
        // The key joins level, row and column: the top corner at (3, 2) has 2003, the one below it
        // 1002003. Cell (2, 2) reaches that top corner as its corner 3 and cell (3, 2) as its
        // corner 0, and both get the same vertex. Coordinates must stay below 1000, or keys would
        // coincide.
        const auto [found, isNew] =
            known.try_emplace((isLow ? 1000000 : 0) + at.y * 1000 + at.x, static_cast<uint32_t>(vertices.size()));
        if (isNew)
            vertices.push_back({Vector3(static_cast<float>(at.x) - 5.5f, static_cast<float>(at.y) - 5.5f,
                                        BASE_Z + (isLow ? Thickness : 0)),
                                Vector2(at) * 0.5f / repeats, Color32{255, 255, 255, 255}});
        return found->second;
    };
    // Asks the tile data and not the set of cells, so a wall is also left out towards a tile that
    // has a background but isn't in the set. Beyond the edge of the board there is none, and the
    // wall is built.
    const auto hasBackground = [&](int32_t x, int32_t y) {
        if (x < 0 || y < 0 || x >= board.Width || y >= board.Height) return false;
        const auto tile = boardParameterData.GetTileBgObject(x, y, false);
        return tile && tile->mBgTileExchangeIndex != -1;
    };
    for (int32_t x = 0; x < board.Width; ++x)
        for (int32_t y = 0; y < board.Height; ++y) {
            if (!board.Has(x, y)) continue;
            for (size_t face = 0; face < std::size(Faces); ++face)
                if (face == 0 || !hasBackground(x + Neighbours[face - 1].x, y + Neighbours[face - 1].y))
                    for (const uint8_t corner : Faces[face]) triangles.push_back(vertexOf(x, y, corner));
        }
    Show(mMeshRenderer, std::move(vertices), triangles, repeats);
}

void PuzzleDynamicBoardMesh::MakeBase(const Extent& board) {
    const auto edges = ResManager::Instance()->GetAddressableCacheAsset<PuzzleBoardBaseEdgeDatas>(
        AddressableKeyEnum::BLTIN_PuzzleBoardBaseEdgeData);
    if (!edges) return;
    std::vector<Vertex> vertices;
    std::vector<uint32_t> triangles;
    for (int32_t x = 0; x < board.Width; ++x)
        for (int32_t y = 0; y < board.Height; ++y) {
            if (board.Has(x, y)) continue;
            const bool up = board.Has(x, y + 1), left = board.Has(x - 1, y), right = board.Has(x + 1, y),
                       down = board.Has(x, y - 1);
            // Each neighbour has its own bit, row by row from the upper left (1) to the lower
            // right (128). A diagonal one counts only if both sides next to it are free: with up
            // and left on the board the flag is 2 + 8 = 10, whatever lies at the upper left.
            const int32_t flag =
                up * 2 + left * 8 + right * 16 + down * 64 + (!left && !up && board.Has(x - 1, y + 1)) * 1 +
                (!right && !up && board.Has(x + 1, y + 1)) * 4 + (!left && !down && board.Has(x - 1, y - 1)) * 32 +
                (!right && !down && board.Has(x + 1, y - 1)) * 128;
            // 0 means that no neighbour belongs to the board. Combinations without a prepared part
            // leave the cell empty.
            if (flag == 0 || !edges->DataDict().Contains(flag)) continue;
            const auto& piece = *edges->DataDict()[flag];
            // The indices of a part start at 0, so they are moved past the vertices already there:
            // after a part with 8 vertices, index 0 becomes 8.
            const auto before = static_cast<uint32_t>(vertices.size());
            for (int32_t i = 0; i < piece.mVerts.Count(); ++i)
                vertices.push_back(
                    {piece.mVerts[i] + Vector3(static_cast<float>(x - 5), static_cast<float>(y - 5), EDGE_BASE_Z),
                     i < piece.mUVs.Count() ? piece.mUVs[i] : Vector2(), Color32{255, 255, 255, 255}});
            for (const int32_t corner : piece.mTriangles) triangles.push_back(before + static_cast<uint32_t>(corner));
        }
    Show(mBaseMeshRenderer, std::move(vertices), triangles, Repeats(board.Width, board.Height));
}
