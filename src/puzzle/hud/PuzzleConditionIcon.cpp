/*
 * Takes a note from its goal through the check mark to its fall. SetCheckMark shrinks the mark
 * into place, and its landing starts the fall; PlayBoardAnimationDelete can also be called
 * directly. Three flags record the progress, and Reset clears them so that the note can be used
 * again.
 */
#include "puzzle/hud/PuzzleConditionIcon.h"

#include "assets/AddressableKeyEnum.h"
#include "assets/SoundManager.h"
#include "engine/anim/Animator.h"
#include "engine/draw/ParticleSystem.h"
#include "engine/text/Format.h"
#include "engine/tween/TransformTweens.h"
#include "engine/tween/Tweens.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "puzzle/hud/HudPop.h"

COMPONENT(PuzzleConditionIcon, FIELD(m_Condition), FIELD(m_Check), FIELD(m_AttackIcon), FIELD(m_Picture),
          FIELD(m_NumText), FIELD(m_PS), FIELD(m_Animator));

namespace {

constexpr const char *ANIME_IDLE = "QuestBoard_idle", *ANIME_DELETE = "QuestBoard_delete";

} // namespace

void PuzzleConditionIcon::Reset(bool hasGoal) {
    if (m_Check) {
        // A mark that is still shrinking from the previous goal must not go on after the reset.
        KillTweens(m_Check->GetTransform());
        m_Check->SetActive(false);
    }
    m_IsReached = m_IsMarking = m_IsFalling = false;
    if (m_Condition) m_Condition->SetActive(hasGoal);
    // Brings back a note that has fallen off, as the animator would otherwise stay in the delete
    // state.
    if (m_Animator) m_Animator->Play(ANIME_IDLE, 0, 0);
}

void PuzzleConditionIcon::Show(const Shared<Sprite>& picture, int32_t num) {
    Reset(true);
    if (m_Picture) m_Picture->SetSprite(picture);
    mNum = num;
    if (m_NumText) m_NumText->SetText(ToText(num));
}

void PuzzleConditionIcon::ShowEmpty() {
    Reset(false);
    MarkAsHit(false);
}

void PuzzleConditionIcon::MarkAsHit(bool isHit) {
    if (m_AttackIcon) m_AttackIcon->SetActive(isHit);
}

void PuzzleConditionIcon::SetValue(int32_t val) {
    if (val == mNum) return;
    // Only a falling number makes the picture pop: 5 to 4 does, 4 to 6 just changes the text.
    if (val < mNum && m_Picture) Pop(m_Picture->GetTransform());
    mNum = val;
    if (m_NumText) m_NumText->SetText(ToText(val));
}

void PuzzleConditionIcon::SetCheckMark(bool flag) {
    if (flag == m_IsReached) return;
    m_IsReached = flag;
    // Without a check mark there is nothing to wait for, so the note falls at once.
    if (!m_Check) {
        if (flag) PlayBoardAnimationDelete();
        return;
    }
    KillTweens(m_Check->GetTransform());
    m_Check->SetActive(flag);
    m_IsMarking = flag;
    if (!flag) return;
    constexpr float From = 3.3f, Seconds = 0.5f;
    m_Check->GetTransform()->SetLocalScale({From, From, 1});
    // Runs when the mark has shrunk from 3.3 times its size to normal. The fall starts in the same
    // call that clears m_IsMarking, so IsAnimating passes from one to the other without a gap.
    const auto land = [this] {
        m_IsMarking = false;
        if (m_PS) m_PS->Play();
        PlayBoardAnimationDelete();
    };
    TweenScale(m_Check->GetTransform(), {1, 1, 1}, Seconds).SetEase(Ease::InCubic).OnComplete(this, land);
}

void PuzzleConditionIcon::PlayBoardAnimationDelete() {
    if (std::exchange(m_IsFalling, true)) return;
    SoundManager::Instance()->Play(AddressableKeyEnum::RC_SE_023, {.Port = Define::Common::Port::SE4});
    if (m_Animator) m_Animator->Play(ANIME_DELETE, 0, 0);
}

bool PuzzleConditionIcon::IsAnimating() const {
    // m_IsFalling stays true until the next Reset, so the animator has to tell whether the fall is
    // over. Without an animator, a fall counts as finished immediately.
    return m_IsMarking ||
           (m_IsFalling && m_Animator && m_Animator->CurrentState().Is(ANIME_DELETE) && !m_Animator->HasEnded());
}
