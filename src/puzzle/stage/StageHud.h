#pragma once

#include "core/define/Puzzle.h"
#include "engine/async/Callback.h"
#include "engine/values/Vector3.h"
#include "puzzle/PuzzleGame.h"

namespace Define::Item {
enum class BoosterId : int32_t;
enum class Id : int32_t;
} // namespace Define::Item

// What the board asks of the displays around it. A stage without a picture has none, and waits for none.
class StageHud : public PuzzleConcern {
public:
    using PuzzleConcern::PuzzleConcern;

    bool IsBusy() const;
    void NoticeShuffle(const Callback<>& finished = {});

    // The gauge that leads to the rush.
    bool IsComboGaugeHidden() const;
    void ShowComboGauge(int32_t combo);
    void HideComboGauge(bool isMiss, const Callback<>& finished = {});
    void DisplayComboGauge(bool isShown); // without a change of its state
    // During the rush there is a timer in place of buttons.
    void ShowRush(bool isOn);
    void ShowRushTimer(float share); // below 0 for none
    void ShowRushSkip(bool isShown);
    void PlayRushEffect(int32_t key, const Callback<>& finished);

    // The name of a skill, and the cat that lends it. The call comes when the skill may act.
    void SetActiveRirePowerSkillLabel(const Text& nameKey, const Callback<>& ready = {});
    bool IsPowerSkillShown() const;
    void MakeEfCount(int32_t moves);                         // at the counter of the moves
    void PlayGameHollebyBoomerang(const Callback<>& thrown); // the cat beside the board

    // Boosters. The panel tells the stage when it has closed.
    void CloseNowBoosterUI(bool isUsed);
    bool IsBoosterIconBusy(Define::Item::BoosterId booster) const;
    void RefreshBoosterIcons();
    void PlayBoosterCutin(Define::Item::BoosterId booster, const Callback<>& finished);
    void PlayBoosterAllCrushEffect(const Callback<>& crush);
    void PlayPreBoosterAnimeEffect(const List<Define::Item::Id>& boosterids, const Callback<>& finished);
    void PlayMovePlusAnimeEffect(const Callback<>& gain);

    void ShowNekoCannonTargetSelect();
    void CloseNekoCannonUI();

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
