/*
 * Lists the fields of the edge meshes and fills the lookup by mEdgeFlag, which stays empty until
 * AfterRead has run.
 */
#include "design/puzzle/PuzzleBoardBaseEdgeDatas.h"

#include "engine/assets/DataAsset.h"

DESCRIBE(PuzzleBoardBaseEdgeDatas::BgEdgeMeshData, FIELD(mEdgeFlag), FIELD(mVerts), FIELD(mUVs), FIELD(mTriangles));
DESCRIBE(PuzzleBoardBaseEdgeDatas, FIELD(mDatas));
DATA_ASSET(PuzzleBoardBaseEdgeDatas);

void PuzzleBoardBaseEdgeDatas::AfterRead() {
    for (const auto& data : mDatas) mDataDict.Put(data->mEdgeFlag, data);
}
