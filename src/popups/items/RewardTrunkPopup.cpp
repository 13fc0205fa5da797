/*
 * Plays the opening of a trunk and the leap of its rewards. Fill must come first: it assigns the
 * rewards to the units, hides them and sets m_Count, which OpenTrunk uses to spread them out.
 */
#include "popups/items/RewardTrunkPopup.h"

#include "assets/AddressableKeyEnum.h"
#include "assets/SoundManager.h"
#include "design/items/ItemHelper.h"
#include "engine/objects/Transform.h"
#include "engine/tween/TransformTweens.h"
#include "engine/tween/Tweens.h"
#include "popups/items/RewardUnit.h"

COMPONENT(RewardTrunkPopup, BASE(PopupBase), FIELD(Rewards), FIELD_AS(CloseBtn, "Close"), FIELD_AS(Trunk, "Tap"),
          FIELD(Balloon));

void RewardTrunkPopup::Fill(const Row& row, bool replacesOwned) {
    m_Count = 0;
    m_IsOpening = false;
    for (const auto& reward : row.rewarddatas) {
        // Invalid rewards are skipped without leaving a gap, so the units in use are the first
        // m_Count ones. Rewards beyond the number of units aren't shown.
        if (!reward || reward->itemid <= 0 || m_Count == Rewards.Count()) continue;
        const auto item = replacesOwned ? ItemHelper::CalRewardValues(reward->itemid, reward->itemvalue,
                                                                      reward->insteaditemid, reward->insteaditemvalue)
                                        : ItemHelper::ItemNum{reward->itemid, reward->itemvalue};
        Rewards[m_Count++]->Show(item.Id, item.Num);
    }
    for (const Ref<RewardUnit>& reward : Rewards) {
        KillTweens(reward->GetTransform()); // the tweens of the last showing may run endlessly
        reward->GetSceneObject()->SetActive(false);
    }
    Balloon->GetSceneObject()->SetActive(true);
}

Task<> RewardTrunkPopup::OpenTrunk() {
    constexpr float ShakeSeconds = 0.5f, LeapSeconds = 0.45f, SecondsBetween = 0.12f, Apart = 190, Height = 160;
    // Stays true after the animation until the next Fill, so IsOpening also covers a trunk that is
    // already open.
    m_IsOpening = true;
    Balloon->GetSceneObject()->SetActive(false);
    CloseBtn->SetActive(false);
    co_await TweenPunchRotation(Trunk, {0, 0, 9}, ShakeSeconds, 12);
    TweenPunchScale(Trunk, {0.25f, -0.2f, 0}, 0.35f, 6, 0.4f);
    for (int32_t i = 0; i < m_Count; ++i) {
        const Ref<Transform> reward = Rewards[i]->GetTransform();
        // Centres the row around the trunk: two rewards land at -95 and 95, three at -190, 0 and
        // 190.
        const float side = static_cast<float>(2 * i - m_Count + 1) * Apart / 2;
        reward->GetSceneObject()->SetActive(true);
        reward->SetLocalPosition({0, 0, 0});
        reward->SetLocalScale({0.2f, 0.2f, 1});
        TweenScale(reward, 1, LeapSeconds).SetEase(Ease::OutBack);
        TweenLocalJump(reward, {side, 0, 0}, Height, 1, LeapSeconds);
        SoundManager::Instance()->Play(AddressableKeyEnum::RC_SE_018);
        co_await Seconds(SecondsBetween);
    }
    // The leaps aren't awaited in the loop, so this gives the last one time to land.
    co_await Seconds(LeapSeconds);
}
