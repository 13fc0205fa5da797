/*
 * Chooses the sprite of a plain piece by priority: the stage's replacement first, then the picture
 * of its material, and otherwise what the base class has left there.
 */
#include "puzzle/pieces/PuzzleObjectGOColor.h"

#include "engine/draw/Sprite.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/objects/Transform.h"
#include "engine/text/Format.h"
#include "puzzle/PuzzleUtil.h"
#include "puzzle/pieces/PuzzleObject.h"
#include "session/StageContext.h"

COMPONENT(PuzzleObjectGOColor, BASE(PuzzleObjectGO), FIELD_AS(m_EfcMaterialGO, "Material"));

void PuzzleObjectGOColor::ResetDisplay() {
    PuzzleObjectGO::ResetDisplay();
    if (!mLogic) return;
    const int32_t material = mLogic->mMaterialID;
    Text name = GetStageContext().GetChangePieceSpriteName(mLogic->GetKind());
    // Material 12 gives "piece_material_0012"; 0 means that there is none.
    if (name.IsEmpty() && material != 0) name = Format("piece_material_{0:D4}", material);
    const Shared<Sprite> sprite = name.IsEmpty() ? nullptr : PuzzleUtil::GetPuzzleSprite(name);
    // If no sprite was found, the earlier one stays, so the base ResetDisplay() has to run first.
    if (sprite && mBaseSpriteRender) mBaseSpriteRender->SetSprite(sprite);
    if (m_EfcMaterialGO) m_EfcMaterialGO->GetSceneObject()->SetActive(material != 0);
}
