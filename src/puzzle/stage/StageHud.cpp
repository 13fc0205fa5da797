#include "puzzle/stage/StageHud.h"

bool StageHud::IsBusy() const { return false; }
bool StageHud::IsComboGaugeHidden() const { return true; }
void StageHud::NoticeShuffle(const Callback<>& finished) { finished(); }
void StageHud::ShowNekoCannonTargetSelect() {}
Ref<SceneObject> StageHud::GetConditionIconGO(Define::Puzzle::PO_KIND) const { return nullptr; }
Ref<SceneObject> StageHud::GetMaterialBoardIconGO(int32_t) const { return nullptr; }
Ref<SceneObject> StageHud::GetMoveNumObject() const { return nullptr; }
Ref<SceneObject> StageHud::GetJewelIconGO() const { return nullptr; }
Ref<SceneObject> StageHud::InstantiateJewelHitEffectGO() { return nullptr; }
void StageHud::RequestOpenGetMaterialBoard(int32_t) {}
void StageHud::AddGetMaterialValue(int32_t, int32_t) {}
void StageHud::AddGetJewelDisplayAddNums(int32_t, float) {}
