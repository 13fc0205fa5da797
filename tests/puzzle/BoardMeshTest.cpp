/*
 * Builds the board's mesh from drawn boards and counts the corners and triangles that come out.
 * Make sets up an object with a Surface and a Base child, draws the board and passes its usable
 * cells to SetMesh; Part then fetches the mesh of one child by name. Edge data has to be replaced
 * before Make, because the mesh is built there.
 */
#include "BoardTest.h"
#include "assets/ResManager.h"
#include "design/puzzle/PuzzleBoardBaseEdgeDatas.h"
#include "design/puzzle/PuzzleBoardUtil.h"
#include "engine/draw/Mesh.h"
#include "engine/draw/MeshRenderer.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/Scene.h"
#include "engine/objects/Transform.h"
#include "engine/objects/TreeContent.h"
#include "puzzle/board/BoardCells.h"
#include "puzzle/board/BoardLayout.h"
#include "puzzle/board/PuzzleDynamicBoardMesh.h"

namespace {

struct BoardMeshTest : BoardTest {
    // May be called repeatedly: each call instantiates a new object and points m_Mesh to it, so
    // nothing is carried over from the previous mesh.
    void Make(const Text& board) {
        constexpr std::string_view Layout = R"([{"Name": "Board", "PuzzleDynamicBoardMesh": {}, "Children": [
            {"Name": "Surface", "MeshRenderer": {}}, {"Name": "Base", "MeshRenderer": {}}]}])";
        m_Mesh = Instantiate(TreeContent(Layout).Build(Scenes::Templates(), AssetLinks({}))[0]);
        Draw(board);
        // Holds one key per usable cell. The blank in a drawing such as "w *" gets no key and so
        // becomes a gap in the mesh.
        Set<int32_t> cells;
        const BoardCells& all = *Game->Cells;
        for (int32_t x = 0; x < all.FieldArraySizeX; ++x)
            for (int32_t y = 0; y < all.FieldArraySizeY; ++y)
                if (all.IsPlacableBG(x, y, {})) cells.Add(PuzzleBoardUtil::MakePosKey(x, y));
        m_Mesh->GetComponent<PuzzleDynamicBoardMesh>()->SetMesh(all.FieldArraySizeX, all.FieldArraySizeY,
                                                                *Game->Layout->mBoardParameterData, cells);
    }
    Shared<Mesh> Part(const char* name) const {
        return m_Mesh->GetTransform()->Find(name)->GetComponent<MeshRenderer>()->GetMesh();
    }

    Ref<SceneObject> m_Mesh;
};

TEST_F(BoardMeshTest, NeighboursShareTheirCornersAndHaveNoWallBetweenThem) {
    const struct {
        const char* Board;
        size_t Corners, Faces;
    } cases[] = {{"*", 8, 5}, {"w*", 12, 8}, {"w*\nbo", 17, 12}, {"w *", 16, 10}};
    for (const auto& [board, corners, faces] : cases) {
        SCOPED_TRACE(board);
        Make(board);
        EXPECT_EQ(Part("Surface")->Vertices().size(), corners);
        // A face is two triangles of three indices each.
        EXPECT_EQ(Part("Surface")->Triangles().size(), faces * 6);
    }
}

// A corner only gets its piece of the frame if the cell touches the board in no other way.
TEST_F(BoardMeshTest, TheFrameHasThePieceThatFitsTheCellsAround) {
    const auto edges = New<PuzzleBoardBaseEdgeDatas>();
    // Each flag gets a different number of triangles, so the total tells which pieces were used:
    // flag 10 once gives 1, flag 1 twice gives 4 and flag 2 once gives 4, together 9.
    for (const auto& [flag, triangles] : {std::pair{10, 1}, {1, 2}, {2, 4}}) {
        const auto piece = edges->mDatas.Add(New<PuzzleBoardBaseEdgeDatas::BgEdgeMeshData>());
        piece->mEdgeFlag = flag;
        piece->mVerts = {{0, 0, 0}, {0, 1, 0}, {1, 0, 0}};
        for (int32_t i = 0; i < triangles; ++i) piece->mTriangles.AddAll({0, 1, 2});
    }
    edges->AfterRead();
    ResManager::Instance()->Replace("BLTIN_PuzzleBoardBaseEdgeData", edges);
    Make("w*\nb "); // the empty cell has neighbours above and on its left
    // The empty cell, a corner at the lower right of each end, and an edge below each cell that is open there.
    EXPECT_EQ(Part("Base")->Triangles().size() / 3, 1u + 2 * 2 + 4);
}

} // namespace
