/*
 * Shows the entries of mPieColors as slices of a pie or, for IsCrayon pieces, as bottles in a
 * container. ResetDisplay hides the children whose entry is gone. ShowHit runs its loop before
 * that: a child that is still visible although its entry is NONE has just been removed, and gets
 * its effect.
 */
#include "puzzle/pieces/views/PuzzleObjectGOPie.h"

#include "core/define/PieceKind.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/objects/Transform.h"
#include "puzzle/PuzzleUtil.h"
#include "puzzle/pieces/PieceEffects.h"
#include "puzzle/pieces/PuzzleObject.h"

#include <numbers>

using Kind = Define::Puzzle::PO_KIND;

COMPONENT(PuzzleObjectGOPie, BASE(PuzzleObjectGOGimmick), FIELD_AS(m_Slices, "Slices"));

namespace {

constexpr Color Fillings[] = {{0.95f, 0.36f, 0.34f},
                              {0.45f, 0.78f, 0.34f},
                              {0.33f, 0.63f, 0.94f},
                              {0.98f, 0.67f, 0.25f},
                              {0.68f, 0.45f, 0.88f}}; // by colour

// Must have as many entries as Fillings, in the same order, as one index is used for both and
// tested against Fillings alone.
constexpr const char* Bottles[] = {"red", "green", "blue", "orange", "purple"};

// Places the bottles in rows of three. The second row is in front of the first.
void PlaceBottle(Transform& bottle, int32_t index, int32_t count) {
    // With five bottles, index 4 goes to the front row: 4 % 3 - 1 is 0, so it stands in the
    // middle, at y -0.08 and size 0.4.
    const bool isAlone = count <= 3;
    const float size = isAlone ? 0.5f : 0.4f, z = bottle.LocalPosition().z;
    const float y = isAlone ? 0.12f : index < 3 ? 0.24f : -0.08f;
    bottle.SetLocalPosition({0.29f * static_cast<float>(index % 3 - 1), y, z});
    bottle.SetLocalScale({size, size, 1});
}

Vector3 Turned(int32_t slice, int32_t slices) {
    // Negative angles turn clockwise, so slice 1 of 4 is at -90 degrees. The number of slices must
    // not be 0.
    return {0, 0, -360.0f * static_cast<float>(slice) / static_cast<float>(slices)};
}

} // namespace

void PuzzleObjectGOPie::ResetDisplay() {
    PuzzleObjectGOGimmick::ResetDisplay();
    if (!mLogic || !m_Slices) return;
    const List<Kind>& colors = mLogic->mPieColors;
    for (int32_t i = 0; i < m_Slices->ChildCount(); ++i) {
        const Ref<Transform> slice = m_Slices->Child(i);
        // Positions after the end of the list count as NONE. A negative value would become huge as
        // size_t, so one upper limit is enough below.
        const auto color = static_cast<size_t>(i < colors.Count() ? colors[i] : Kind::NONE);
        slice->GetSceneObject()->SetActive(color < std::size(Fillings));
        if (color >= std::size(Fillings)) continue;
        const Ref<SpriteRenderer> picture = slice->GetComponent<SpriteRenderer>();
        if (mLogic->IsCrayon) {
            PlaceBottle(*slice, i, colors.Count());
            slice->SetLocalEulerAngles({});
            picture->SetSprite(PuzzleUtil::GetPuzzleSprite("btl6_" + Text(Bottles[color])));
            picture->SetColor(Color::White);
            continue;
        }
        slice->SetLocalPosition({0, 0, slice->LocalPosition().z});
        slice->SetLocalScale({1, 1, 1});
        // Count() includes the removed entries, so the other slices keep their shape and place
        // while the pie is eaten.
        picture->SetSprite(PuzzleUtil::GetPuzzleSprite("piece_pie_slice" + std::to_string(colors.Count())));
        picture->SetColor(Fillings[color]);
        slice->SetLocalEulerAngles(Turned(i, colors.Count()));
    }
}

void PuzzleObjectGOPie::ShowHit() {
    for (int32_t i = 0; mLogic && m_Slices && i < mLogic->mPieColors.Count() && i < m_Slices->ChildCount(); ++i) {
        const Ref<SceneObject> slice = m_Slices->Child(i)->GetSceneObject();
        if (mLogic->mPieColors[i] != Kind::NONE || !slice->IsActive()) continue;
        if (mLogic->IsCrayon) {
            PieceEffects::MakeCollectPartEffect(*mLogic, *slice->GetComponent<SpriteRenderer>());
            continue;
        }
        // The middle of the slice as a clockwise angle from the top: slice 0 of 4 gives 45
        // degrees, so the effect gets the direction (0.71, 0.71).
        const float middle = (static_cast<float>(i) + 0.5f) * 2 * std::numbers::pi_v<float> /
                             static_cast<float>(mLogic->mPieColors.Count());
        PieceEffects::MakePieNibbleEffect(*mLogic, *slice->GetComponent<SpriteRenderer>(),
                                          {std::sin(middle), std::cos(middle)});
    }
    // Comes last because it calls ResetDisplay, which hides the slices that the loop looks for.
    PuzzleObjectGOGimmick::ShowHit();
}
