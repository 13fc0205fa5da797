/*
 * Spreads copies of one template puff over the cells of a cloud, centred on the piece, and varies
 * their size and angle a little.
 */
#include "puzzle/pieces/views/PuzzleObjectGOCloud.h"

#include "engine/objects/Instantiate.h"
#include "engine/objects/Transform.h"
#include "puzzle/board/BoardCells.h"
#include "puzzle/pieces/PuzzleObject.h"

COMPONENT(PuzzleObjectGOCloud, BASE(PuzzleObjectGOGimmick), FIELD_AS(m_Puffs, "Puffs"));

void PuzzleObjectGOCloud::ResetDisplay() {
    PuzzleObjectGOGimmick::ResetDisplay();
    if (!mLogic || !m_Puffs || m_Puffs->ChildCount() == 0) return;
    const Vector2Int size = mLogic->Data().Size();
    const int32_t cells = size.x * size.y;
    while (m_Puffs->ChildCount() < cells) Instantiate(m_Puffs->Child(0)->GetSceneObject(), m_Puffs);
    // Goes through all children and not just the needed ones, because a view that showed a larger
    // cloud before still has its spare puffs, which must be hidden.
    for (int32_t i = 0; i < m_Puffs->ChildCount(); ++i) {
        const Ref<Transform> puff = m_Puffs->Child(i);
        puff->GetSceneObject()->SetActive(i < cells);
        if (i >= cells) continue;
        // Neighbouring puffs look different, and the lower ones are in front.
        const Vector2 middle = Vector2(static_cast<float>(size.x - 1), static_cast<float>(size.y - 1)) * 0.5f;
        const auto x = static_cast<float>(i % size.x), y = static_cast<float>(i / size.x);
        // Gives 0, 2, 4, 1, 3 for the first five puffs and then repeats, so the scale runs from 1
        // to 1.12 and the tilt from -10 to 10 degrees.
        const auto variety = static_cast<float>(i * 7 % 5);
        puff->SetLocalPosition({(x - middle.x) * BoardCells::mObjectCellSizeW,
                                (y - middle.y) * BoardCells::mObjectCellSizeH, 0.01f * y + 0.001f * x});
        puff->SetLocalScale(Vector3(1, 1, 1) * (1 + 0.03f * variety));
        puff->SetLocalEulerAngles({0, 0, 5 * (variety - 2)});
    }
}
