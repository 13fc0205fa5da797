#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

namespace engine {
class MeshRenderer;
}
struct BoardParameterData;

// Shows a board as a 3D mesh instead of tiles: boxes for its cells, and a frame of prepared parts around them.
class PuzzleDynamicBoardMesh : public Component {
public:
    // normaltilehs holds the cells that belong to the board, as keys of PuzzleBoardUtil::MakePosKey.
    void SetMesh(int32_t arrsizeX, int32_t arrsizeY, BoardParameterData& boardParameterData,
                 const Set<int32_t>& normaltilehs);

private:
    struct Extent {
        int32_t Width, Height;
        const Set<int32_t>& Cells;
        bool Has(int32_t x, int32_t y) const;
    };
    void MakeSurface(const Extent& board, BoardParameterData& boardParameterData);
    void MakeBase(const Extent& board);

    Ref<MeshRenderer> mMeshRenderer, mBaseMeshRenderer;
    DESCRIBED(PuzzleDynamicBoardMesh);
};
