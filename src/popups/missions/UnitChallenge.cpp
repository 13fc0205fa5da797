/*
 * Shows one daily mission and plays the animation for its reward. ShowState derives all texts and
 * buttons from the save, so it can be called again whenever the save has changed.
 * PlayReceiveEffect expects the reward to be granted already: events in the animation decide when
 * the row switches its look and when the key flies off.
 */
#include "popups/missions/UnitChallenge.h"

#include "assets/AddressableKeyEnum.h"
#include "assets/SoundManager.h"
#include "engine/anim/Animator.h"
#include "engine/text/Format.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "events/MissionManager.h"
#include "popups/items/RewardUnit.h"
#include "popups/missions/ChallengeRewards.h"
#include "save/UserData.h"
#include "save/missions/MissionSaves.h"
#include "ui/effects/AnimationEvents.h"

COMPONENT(UnitChallenge, FIELD(Reward), FIELD(Content), FIELD(ProgressText), FIELD(KeyNum), FIELD(Key),
          FIELD(ProgressGauge), FIELD(JumpBtn), FIELD(ReceiveBtn), FIELD(Stamp), FIELD(Cover), FIELD(Motion),
          FIELD(Events), OPERATION(OnClick_JumpBtn), OPERATION(OnClick_ReceiveBtn));

void UnitChallenge::SetData(const Shared<Mission>& mission, const Chosen& jump, const Chosen& receive) {
    mMissionData = mission;
    mJumpCallback = jump;
    mReceiveCallback = receive;
    ShowState();
    Motion->Play(Data::UserData::Instance()->mMissions->GetMissionSave(mission->id)->IsClosed() ? "state3" : "state1");
}

Task<> UnitChallenge::PlayReceiveEffect(Callback<> key) {
    Events->mOnAnimationEvent1.Set(this, [this] { ShowState(); });
    Events->mOnAnimationEvent2.Set(this, [key] {
        SoundManager::Instance()->Play(AddressableKeyEnum::RC_SE_023);
        key();
    });
    Motion->Play("state2", 0, 0);
    // Gives the animator a frame to enter "state2"; before that, HasEnded could still speak of the
    // previous state.
    co_await Frame();
    co_await Until([this] { return Motion->HasEnded(); });
    // Brings the row up to date even if the animation didn't raise its first event.
    ShowState();
    Motion->Play("state3");
}

void UnitChallenge::ShowState() {
    const int32_t needed = MissionManager::GetClearValue(*mMissionData);
    Content->SetText(MissionManager::GetDescription(*mMissionData));
    // Progress is capped at the goal, so 7 of 5 reads "5 / 5".
    ProgressText->SetText(Format("{0} / {1}", std::min(MissionManager::GetProgressValue(*mMissionData), needed), needed));
    ProgressGauge->SetFillAmount(MissionManager::GetProgressPer(*mMissionData));
    KeyNum->SetText("x" + ToText(mMissionData->rewardkeynum));
    const auto save = Data::UserData::Instance()->mMissions->GetMissionSave(mMissionData->id);
    // A closed mission shows the reward from its own data; before that, ChallengeRewards decides
    // what it is worth.
    const MissionDatas::RewardData reward =
        save->IsClosed() ? *mMissionData->reward : ChallengeRewards::RewardOf(*mMissionData);
    Reward->Show(reward.itemid, reward.num);
    // The jump button goes once the mission is clear, and the receive button stays until it is
    // closed.
    JumpBtn->SetActive(!save->IsClear());
    ReceiveBtn->SetActive(save->IsNeedClosed());
    Stamp->SetActive(save->IsClosed());
    Cover->SetActive(save->IsClosed());
}
