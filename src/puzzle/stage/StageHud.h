#pragma once

#include "core/define/Puzzle.h"
#include "engine/async/Callback.h"
#include "puzzle/PuzzleGame.h"

// What the board asks of the displays around it. A stage without a picture has none, and waits for none.
class StageHud : public PuzzleConcern {
public:
    using PuzzleConcern::PuzzleConcern;

    bool IsBusy() const;
    bool IsComboGaugeHidden() const;
    void NoticeShuffle(const Callback<>& finished = {});
    void ShowNekoCannonTargetSelect();

    // What collected pieces fly to; none where nothing counts them.
    Ref<SceneObject> GetConditionIconGO(Define::Puzzle::PO_KIND kind) const;
    Ref<SceneObject> GetMaterialBoardIconGO(int32_t itemId) const;
    Ref<SceneObject> GetMoveNumObject() const;
    Ref<SceneObject> GetJewelIconGO() const;
    Ref<SceneObject> InstantiateJewelHitEffectGO(); // where they land
    void RequestOpenGetMaterialBoard(int32_t itemId);
    // The counters follow what has arrived.
    void AddGetMaterialValue(int32_t itemId, int32_t addValue);
    void AddGetJewelDisplayAddNums(int32_t adder, float returntimer);
};
