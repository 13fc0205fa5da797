#include "puzzle/hud/PuzzleHudView.h"

#include "puzzle/PuzzleGame.h"
#include "puzzle/stage/StageHud.h"

COMPONENT(PuzzleHudView, OPERATION(OnClickPause), OPERATION(OnClick_GameSpeed));

void PuzzleHudView::OnAwake() {
    mPG = GetSceneObject()->GetComponent<PuzzleGame>(Search::Above);
    if (mPG) mPG->Hud->SetView(Ref<PuzzleHudView>(this));
}
