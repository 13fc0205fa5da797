/*
 * Fills the button of the chest, and starts or stops its hopping to match the content.
 */
#include "events/battle/RewardBoxButton.h"

#include "engine/objects/SceneObject.h"
#include "engine/tween/TransformTweens.h"
#include "events/battle/RewardBox.h"
#include "popups/items/RewardBoxUnit.h"
#include "popups/items/RewardUnit.h"

COMPONENT(RewardBoxButton, FIELD(CoopMonsterBattleRewardBoxUnit), FIELD(Content));

void RewardBoxButton::Show(const RewardBox& box) {
    constexpr float Hop = 0.35f, Larger = 1.14f, Calls = 0.9f;
    m_Hops.Kill();
    // Size() may be null, so the chest must have passed IsThere() before.
    CoopMonsterBattleRewardBoxUnit->Init(*box.Size(), box.Content(), box.Saved());
    Content->Show(box.Content(), "");
    // Undoes the scale, up to 1.14, at which a stopped hop was left.
    Content->GetTransform()->SetLocalScale({1, 1, 1});
    if (!box.IsFull()) return;
    if (box.Boasts()) TweenPunchScale(CoopMonsterBattleRewardBoxUnit->GetTransform(), {0.12f, 0.12f, 0}, Calls, 3);
    m_Hops = TweenScale(Content->GetTransform(), Larger, Hop).SetLoops(-1, Loops::YoYo);
}
