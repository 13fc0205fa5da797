#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

namespace engine {
class MeshRenderer;
}
struct BoardParameterData;

// A board as a body instead of tiles: boxes for its cells, and a frame of ready-made pieces around them.
class PuzzleDynamicBoardMesh : public Component {
public:
    // The cells of the set belong to the board, by PuzzleBoardUtil::MakePosKey.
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
