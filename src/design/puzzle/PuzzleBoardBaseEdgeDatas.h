#pragma once

#include "core/Prelude.h"
#include "engine/assets/Asset.h"
#include "engine/values/Vector3.h"

// The meshes for the edge of a board.
struct PuzzleBoardBaseEdgeDatas : Asset {
    struct BgEdgeMeshData {
        // The surrounding cells that belong to the board. There is one bit for each, from the upper left to the lower
        // right. A corner is only set if neither of the two cells beside it belongs to the board.
        int32_t mEdgeFlag = 0;
        List<Vector3> mVerts = List<Vector3>::Empty();
        List<Vector2> mUVs = List<Vector2>::Empty();
        List<int32_t> mTriangles = List<int32_t>::Empty();
        DESCRIBED(BgEdgeMeshData);
    };

    List<Shared<BgEdgeMeshData>> mDatas = List<Shared<BgEdgeMeshData>>::Empty();

    const Dict<int32_t, Shared<BgEdgeMeshData>>& DataDict() const { return mDataDict; } // by flag
    void AfterRead();

private:
    Dict<int32_t, Shared<BgEdgeMeshData>> mDataDict = Dict<int32_t, Shared<BgEdgeMeshData>>::Empty();
    DESCRIBED(PuzzleBoardBaseEdgeDatas);
};
