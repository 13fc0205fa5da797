#include "puzzle/stage/StageHud.h"

#include "engine/anim/Animator.h"
#include "puzzle/boosters/Boosters.h"
#include "puzzle/hud/PuzzleHudView.h"

Task<> StageHud::Load() { co_return; }
void StageHud::InitialCondition(bool) {}
void StageHud::SetStage(int32_t) {}
void StageHud::SetUpdateEnable(bool) {}
void StageHud::Unload() {}
bool StageHud::IsBusy() const { return false; }

void StageHud::MoveNumDisplay(bool, const Callback<>& finished) { finished(); }
void StageHud::SideFrameDisplay(bool, const Callback<>& finished) { finished(); }
void StageHud::PauseButtonDisplay(bool, const Callback<>& finished) { finished(); }
void StageHud::GameSpeedDisplay(bool, const Callback<>& finished) { finished(); }
void StageHud::DisplayJewelNum(bool) {}
bool StageHud::IsEndClearConditionAnimation() const { return false; }
void StageHud::MoveNumBonusAnim(bool) {}
void StageHud::TapToBackDisplay(bool) {}
void StageHud::SetScreenButton(const Callback<>&) {}

void StageHud::DisplayStartView(const Callback<>& finished) { finished(); }
void StageHud::PlayWinEffect(const Callback<>& finished) { finished(); }
void StageHud::PlayContinueEffect(const Callback<>& finished, const Callback<>& opened) {
    opened();
    finished();
}
void StageHud::PlayDestroyGimmickEffect(const Callback<>& finished, const Callback<>& crush) {
    crush();
    finished();
}
void StageHud::PlayPowerUpBonusAnimeEffect(const Callback<>& finished) { finished(); }
void StageHud::GetMoveNumEffect(int32_t, const Callback<>& gain, const Callback<>& finished) {
    gain();
    finished();
}
void StageHud::NoticeShuffle(const Callback<>& finished) { finished(); }
void StageHud::NoticeRemainMove(const Callback<>& finished) { finished(); }

void StageHud::ResetGameSpeed() {
    if (m_View) m_View->ResetGameSpeed();
}
void StageHud::PauseGameSpeed() {
    if (m_View) m_View->PauseGameSpeed();
}
void StageHud::ResumeGameSpeed() {
    if (m_View) m_View->ResumeGameSpeed();
}

void StageHud::OpenStagePlayPopup(bool isRetry, const Callback<>& play, const Callback<>& cancel) {
    m_View ? m_View->OpenStagePlayPopup(isRetry, play, cancel) : play();
}
void StageHud::OpenWinDialog(const Shared<WinParamter>& win, const Callback<>& next, const Callback<>& home) {
    m_View ? m_View->OpenWinDialog(win, next, home) : next();
}
void StageHud::OpenContinueDialog(int32_t popupType, int32_t continued, const Callback<Gains>& goOn,
                                  const Callback<>& giveUp) {
    m_View ? m_View->OpenContinueDialog(popupType, continued, goOn, giveUp) : giveUp();
}
void StageHud::OpenLoseDialog(const Callback<>& retry, const Callback<>& home) {
    m_View ? m_View->OpenLoseDialog(retry, home) : home();
}
void StageHud::OpenResumePopup() {
    if (m_View) m_View->OpenResumePopup();
}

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
Ref<SceneObject> StageHud::GetEventTokenIconGO() const { return nullptr; }
Ref<Animator> StageHud::GetEventTokenIconAnimator() const { return nullptr; }
Ref<SceneObject> StageHud::InstantiateJewelHitEffectGO() { return nullptr; }
void StageHud::RequestOpenGetMaterialBoard(int32_t) {}
void StageHud::AddGetMaterialValue(int32_t, int32_t) {}
void StageHud::AddGetJewelDisplayAddNums(int32_t, float) {}
