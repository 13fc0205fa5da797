#pragma once

#include "design/missions/MissionDatas.h"
#include "engine/async/Callback.h"
#include "engine/async/Task.h"
#include "engine/objects/Component.h"

namespace engine {
class Animator;
class Image;
class Label;
} // namespace engine
class AnimationEvents;
class RewardUnit;

// A row in the list of daily missions: the player's progress, and the reward.
class UnitChallenge : public Component {
public:
    using Mission = MissionDatas::MissionData;
    using Chosen = Callback<Ref<UnitChallenge>>;

    void SetData(const Shared<Mission>& mission, const Chosen& jump, const Chosen& receive);
    // Plays the animation for a reward that has been granted. Calls "key" when the key should fly to the treasure box.
    Task<> PlayReceiveEffect(Callback<> key);
    const Mission& Shown() const { return *mMissionData; }
    Ref<Image> KeyImage() const { return Key; }

private:
    void ShowState();
    void OnClick_JumpBtn() { mJumpCallback(Ref<UnitChallenge>(this)); }
    void OnClick_ReceiveBtn() { mReceiveCallback(Ref<UnitChallenge>(this)); }

    Ref<RewardUnit> Reward;
    Ref<Label> Content, ProgressText, KeyNum;
    Ref<Image> Key, ProgressGauge;
    Ref<SceneObject> JumpBtn, ReceiveBtn, Stamp, Cover;
    Ref<Animator> Motion;
    Ref<AnimationEvents> Events;
    Shared<Mission> mMissionData;
    Chosen mJumpCallback, mReceiveCallback;
    DESCRIBED(UnitChallenge);
};
