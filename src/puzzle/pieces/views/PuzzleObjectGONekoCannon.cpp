#include "puzzle/pieces/views/PuzzleObjectGONekoCannon.h"

#include "assets/AddressableKeyEnum.h"
#include "engine/tween/TransformTweens.h"
#include "puzzle/PuzzleUtil.h"
#include "puzzle/pieces/PuzzleObject.h"
#include "puzzle/pieces/views/GimmickAnime.h"
#include "puzzle/stage/StageClock.h"

#include <numbers>

namespace Key = AddressableKeyEnum;

COMPONENT(PuzzleObjectGONekoCannon, BASE(PuzzleObjectGOGimmick), FIELD_AS(m_Barrel, "Barrel"));

void PuzzleObjectGONekoCannon::SetRotate(Vector3 target) {
    const Vector2 away = Vector2(target) - Vector2(GetTransform()->LocalPosition());
    if (!m_Barrel || away.LengthSquared() < 0.0001f) return;
    TweenLocalRotation(m_Barrel, {0, 0, std::atan2(away.y, away.x) * 180 / std::numbers::pi_v<float>}, 1)
        .SetDelay(0.2f)
        .SetEase(Ease::OutBack);
}

void PuzzleObjectGONekoCannon::ReLoad(const Callback<>& finished) { Act(Key::RC_SE_222, 0.5f, finished); }

void PuzzleObjectGONekoCannon::Fire(const Callback<>& finished) { Act(Key::RC_SE_210, 0.4f, finished); }

void PuzzleObjectGONekoCannon::Act(int32_t sound, float seconds, const Callback<>& finished) {
    if (!mLogic) return finished();
    PuzzleUtil::PlaySE(mLogic->mPG, sound);
    ChangeAnime(GimmickAnime::ACT, {}, true);
    mLogic->mPG.Clock->AddPuzzleInvoke(seconds, finished);
}
