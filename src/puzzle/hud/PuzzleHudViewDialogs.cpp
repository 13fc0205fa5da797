// The dialogs that the displays open, and the speed of the game.
#include "puzzle/hud/PuzzleHudView.h"

void PuzzleHudView::OpenStagePlayPopup(bool, const Callback<>& play, const Callback<>&) { play(); }
void PuzzleHudView::OpenWinDialog(const Shared<WinParamter>&, const Callback<>& next, const Callback<>&) { next(); }
void PuzzleHudView::OpenContinueDialog(int32_t, int32_t, const Callback<List<Shared<ShopItemDatas::Item>>>&,
                                       const Callback<>& giveUp) {
    giveUp();
}
void PuzzleHudView::OpenLoseDialog(const Callback<>&, const Callback<>& home) { home(); }
void PuzzleHudView::OpenResumePopup() {}
void PuzzleHudView::OnClickPause() {}
bool PuzzleHudView::IsClickPause() const { return !mPopupShowing; }

void PuzzleHudView::InitGameSpeed() {}
void PuzzleHudView::SetGameSpeedLock() {}
void PuzzleHudView::ResetGameSpeed() {}
void PuzzleHudView::PauseGameSpeed() {}
void PuzzleHudView::ResumeGameSpeed() {}
void PuzzleHudView::OnClick_GameSpeed() {}
