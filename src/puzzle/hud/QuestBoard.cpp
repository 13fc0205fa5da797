/*
 * Lays out up to three goals on five notes and keeps their numbers current. Show has to come
 * first: it stores the game and fills m_Goals, the list that Refresh, IconOf and IsAnimating work
 * on. Refresh passes each goal to Follow, which updates the icon and, for a single goal, drops the
 * outer notes. Centre then slides the notes that are left, and learns from m_HasFallen which ones
 * those are.
 */
#include "puzzle/hud/QuestBoard.h"

#include "engine/anim/Animator.h"
#include "engine/objects/RectTransform.h"
#include "engine/tween/TransformTweens.h"
#include "engine/tween/Tweens.h"
#include "puzzle/PuzzleGame.h"
#include "puzzle/PuzzleUtil.h"
#include "puzzle/boosters/CatPowerSkills.h"
#include "puzzle/hud/PuzzleConditionIcon.h"
#include "puzzle/stage/PuzzleAdapterBase.h"
#include "puzzle/stage/StageFlow.h"
#include "puzzle/stage/StageGoals.h"
#include "puzzle/stage/StageHud.h"
#include "puzzle/stage/StageScore.h"
#include "session/StageContext.h"

COMPONENT(QuestBoard, FIELD_AS(m_Notes, "Notes"), FIELD(m_Animator));

namespace {

// Empty and Hidden are negative, so that one test for an index below zero skips both. They differ
// in that an Empty note stays active.
constexpr int32_t Most = 3, Notes = 5, Empty = -1, Hidden = -2;
// The index of the goal that each note shows, by the number of goals. The first goal is in the centre. Two goals use
// the two wide notes.
constexpr int32_t GoalOfNote[Most + 1][Notes] = {{Hidden, Hidden, Hidden, Hidden, Hidden},
                                                 {Empty, 0, Empty, Hidden, Hidden},
                                                 {Hidden, Hidden, Hidden, 0, 1},
                                                 {1, 0, 2, Hidden, Hidden}};

} // namespace

void QuestBoard::Show(PuzzleGame& game) {
    mPG = &game;
    m_Goals.Clear();
    const PuzzleStageData::Conditions& goals = game.Goals->Displayed();
    // The limit also keeps count a valid row of GoalOfNote.
    const int32_t count = std::min(goals.Count(), Most);
    const bool isBattle = game.PuzzleAdapter->IsMonsterQuest();
    GetSceneObject()->SetActive(count > 0);
    if (m_Animator) m_Animator->Play("QuestBoard_idle", 0, 0);
    // The middle note has no reset because Follow drops only notes 0 and 2.
    m_HasFallen[0] = m_HasFallen[2] = false;
    Centre(0);
    for (int32_t note = 0; note < std::min(m_Notes.Count(), Notes); ++note) {
        const Ref<PuzzleConditionIcon>& icon = m_Notes[note];
        if (!icon) continue;
        // In a quest against a monster, the goals keep their order, since each is a hit point.
        const int32_t index = isBattle && count == Most && note < Most ? note : GoalOfNote[count][note];
        icon->GetSceneObject()->SetActive(index != Hidden);
        if (index == Empty) icon->ShowEmpty();
        if (index < 0) continue;
        const Kind kind = goals[index]->ConditionKind;
        icon->Show(PuzzleUtil::GetConditionSprite(kind), game.Goals->Shown(kind));
        icon->MarkAsHit(isBattle);
        m_Goals.Add({kind, icon});
    }
}

Ref<PuzzleConditionIcon> QuestBoard::IconOf(Kind goal) const {
    for (const Goal& entry : m_Goals)
        if (entry.ConditionKind == goal) return entry.Icon;
    return nullptr;
}

void QuestBoard::Refresh() {
    // The test for goals comes first, since mPG isn't set before Show.
    if (m_Goals.IsEmpty() || mPG->Flow->mIsChangingPhase) return; // these are still the goals of the last phase
    bool isNearer = false;
    // Follow stands left of the "or" so that it runs for each goal. The other way round, the first
    // goal that came nearer would keep the later ones from being updated.
    for (const Goal& goal : m_Goals) isNearer = Follow(goal) || isNearer;
    if (isNearer && !mPG->Goals->CheckWin()) mPG->Hud->OnGoalCameNearer();
}

bool QuestBoard::Follow(const Goal& goal) {
    const bool isCommon = GetStageContext().mPuzzleStageParData->mIsCommonConditions, isSingle = m_Goals.Count() == 1;
    const int32_t left = mPG->Goals->Shown(goal.ConditionKind) + mPG->Score->DisplayAddNum(goal.ConditionKind);
    const bool isReached = left <= 0, isNew = isReached && !goal.Icon->IsReached();
    bool isNearer = isNew;
    if (isSingle && !goal.Icon->IsReached()) {
        const int32_t start = mPG->Goals->ShownAtStart(goal.ConditionKind);
        // If all phases share their goals, thirds are rounded down.
        const float third = isCommon ? static_cast<float>(start / 3) : static_cast<float>(start) / 3;
        for (const int32_t note : {0, 2}) {
            // With 11 at the start, the notes fall at 7 and 3 left, since the limits are 7.33 and
            // 3.67. With shared goals, a third is 3, and they fall at 6 and 3. A reached goal
            // drops whichever notes still hang.
            const float limit = isReached ? 0 : note == 0 ? third * 2 : third;
            // The exchange is only evaluated once the limit is met, so it marks the note as fallen
            // at that moment and skips it from then on.
            if (static_cast<float>(left) > limit || std::exchange(m_HasFallen[note], true)) continue;
            if (note < m_Notes.Count() && m_Notes[note]) m_Notes[note]->PlayBoardAnimationDelete();
            Centre(0.4f);
            isNearer = true;
        }
    }
    goal.Icon->SetValue(std::max(left, 0));
    goal.Icon->SetCheckMark(isReached);
    if (isNew && !isCommon) mPG->Skills->RequestRirePowerSkillClearCondition(m_Goals.Count());
    return isNearer;
}

void QuestBoard::Centre(float seconds) {
    // Records the places on the first call, before a tween has moved a note. A missing note gets
    // 0, to keep the indexes in step.
    if (m_Places.IsEmpty())
        for (const Ref<PuzzleConditionIcon>& note : m_Notes)
            m_Places.Add(note ? note->GetTransform()->AsRect()->AnchoredPosition().x : 0);
    for (int32_t note = 0; note < std::min(m_Notes.Count(), Most); ++note) {
        if (!m_Notes[note] || m_HasFallen[note]) continue;
        // Moves by half of the free space, to stay centred.
        const float moved = (m_HasFallen[0] ? m_Places[0] : 0) + (m_HasFallen[2] ? m_Places[2] : 0);
        const Ref<RectTransform> place = m_Notes[note]->GetTransform()->AsRect();
        // A second note may fall while the first move still runs; the old tween would pull towards
        // an outdated place.
        KillTweens(place);
        // With places at -100, 0 and 100, the fall of note 0 makes moved -100, and the other two
        // go to -50 and 50. The immediate branch leaves moved out, because Show clears the flags
        // before it calls Centre(0).
        if (seconds > 0) TweenAnchoredX(place, m_Places[note] + moved / 2, seconds).SetEase(Ease::InOutQuad);
        else place->SetAnchoredPosition({m_Places[note], place->AnchoredPosition().y});
    }
}

bool QuestBoard::IsAnimating() const {
    return m_Goals.Find([](const Goal& goal) { return goal.Icon && goal.Icon->IsAnimating(); });
}

void QuestBoard::Merge(const Callback<>& finished) {
    constexpr const char* Merging = "QuestBoard_merge";
    constexpr float Longest = 2;
    if (!m_Animator || !GetSceneObject()->IsActiveInHierarchy()) return finished();
    m_Animator->Play(Merging, 0, 0);
    // If the animator hasn't entered the state, the length read below would belong to another
    // animation.
    if (!m_Animator->CurrentState().Is(Merging)) return finished();
    CallAfter(
        this, std::min(m_Animator->CurrentState().Length, Longest), [finished] { finished(); }, Clock::Real);
}
