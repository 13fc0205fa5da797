#include "puzzle/stage/StageHud.h"

#include "puzzle/boosters/Boosters.h"

// No display is there yet: nothing is shown, and whoever waits for one goes on at once.
bool StageHud::IsBusy() const { return false; }
void StageHud::NoticeShuffle(const Callback<>& finished) { finished(); }

bool StageHud::IsComboGaugeHidden() const { return true; }
void StageHud::ShowComboGauge(int32_t) {}
void StageHud::HideComboGauge(bool, const Callback<>& finished) { finished(); }
void StageHud::DisplayComboGauge(bool) {}
void StageHud::ShowRush(bool) {}
void StageHud::ShowRushTimer(float) {}
void StageHud::ShowRushSkip(bool) {}
void StageHud::PlayRushEffect(int32_t, const Callback<>& finished) { finished(); }

void StageHud::SetActiveRirePowerSkillLabel(const Text&, const Callback<>& ready) { ready(); }
bool StageHud::IsPowerSkillShown() const { return false; }
void StageHud::MakeEfCount(int32_t) {}
void StageHud::PlayGameHollebyBoomerang(const Callback<>& thrown) { thrown(); }

void StageHud::CloseNowBoosterUI(bool isUsed) {
    mPG.InStageBoosters->OnBoosterUIClose(mPG.InStageBoosters->mUseBoosterId, isUsed);
}
bool StageHud::IsBoosterIconBusy(Define::Item::BoosterId) const { return false; }
void StageHud::RefreshBoosterIcons() {}
void StageHud::PlayBoosterCutin(Define::Item::BoosterId, const Callback<>& finished) { finished(); }
void StageHud::PlayBoosterAllCrushEffect(const Callback<>& crush) { crush(); }
void StageHud::PlayPreBoosterAnimeEffect(const List<Define::Item::Id>&, const Callback<>& finished) { finished(); }
void StageHud::PlayMovePlusAnimeEffect(const Callback<>& gain) { gain(); }

void StageHud::ShowNekoCannonTargetSelect() {}
void StageHud::CloseNekoCannonUI() {}
Ref<SceneObject> StageHud::GetConditionIconGO(Define::Puzzle::PO_KIND) const { return nullptr; }
Ref<SceneObject> StageHud::GetMaterialBoardIconGO(int32_t) const { return nullptr; }
Ref<SceneObject> StageHud::GetMoveNumObject() const { return nullptr; }
Ref<SceneObject> StageHud::GetJewelIconGO() const { return nullptr; }
Ref<SceneObject> StageHud::InstantiateJewelHitEffectGO() { return nullptr; }
void StageHud::RequestOpenGetMaterialBoard(int32_t) {}
void StageHud::AddGetMaterialValue(int32_t, int32_t) {}
void StageHud::AddGetJewelDisplayAddNums(int32_t, float) {}
