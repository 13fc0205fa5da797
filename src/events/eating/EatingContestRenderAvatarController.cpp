/*
 * Dresses, animates and shapes the cats of the contest. DressUpAvatars fills m_Bodies with a size
 * for each cat, and OnUpdate applies these sizes to the bones in each frame; until then HeadOf
 * gives null. EatAll starts the eating with strands and fire, while the calls for waiting and for
 * the result end it through StopEating. A cat is known by its place: 0 and 1 are the player's
 * team, 2 and 3 the rivals.
 */
#include "events/eating/EatingContestRenderAvatarController.h"

#include "characters/AvatarController.h"
#include "design/companions/VisitMyMewkinData.h"
#include "engine/anim/Animator.h"
#include "engine/frame/Time.h"
#include "engine/objects/Transform.h"
#include "engine/values/Random.h"

#include <cmath>

COMPONENT(EatingContestRenderAvatarController, FIELD(avatars), FIELD(Strands), FIELD(AvatorBoostFire));

void EatingContestRenderAvatarController::DressUpAvatars(const Entrants& entrants) {
    constexpr float Most = 0.30f, Half = 3000; // with Half points, a cat has grown by half of Most
    m_Bodies = {};
    for (int32_t i = 0; i < avatars.Count(); ++i) {
        const auto* found = entrants.Find([=](const auto& user) { return user->GroupID == i; });
        Data::User::DressUpItems outfit;
        // Place 0 wears what the player's own data says now, not what is stored with the entrant.
        // A place without an entrant keeps the default outfit and size 1.
        if (found) outfit = *(i == 0 ? VisitMyMewkinData::OfPlayer() : *(*found)->UserMewkinData).GetDressUpSaveData();
        outfit.RightHandItemId = outfit.LeftHandItemId = outfit.EffectItemId = -1; // the paws hold the bowl
        avatars[i]->Setup(outfit);
        const auto score = static_cast<float>(found ? std::max((*found)->Score, 0) : 0);
        // The size nears 1.3 but doesn't pass it, however high the score: 0 points give 1, 3000
        // give 1.15 and 9000 give 1.225.
        m_Bodies.Add({.Size = 1 + Most * score / (score + Half)});
    }
}

bool EatingContestRenderAvatarController::HaveArrived() const {
    return !avatars.Find([](const auto& avatar) { return !avatar->IsInitEnd(); });
}

// --- Their animations. A missing one changes nothing.

void EatingContestRenderAvatarController::SetAnimation(int32_t place, const char* name, float speed,
                                                       bool isRandom) const {
    // SetMvp passes its place on unchecked, so a wrong one has to end here.
    if (place < 0 || place >= avatars.Count()) return;
    avatars[place]->PlayAnimation(name, speed);
    // Starts at a random point of the animation, so that the cats don't chew in step.
    if (isRandom && avatars[place]->mAnimator) avatars[place]->mAnimator->Play(name, 0, Random::Range(0.0f, 1.0f));
}

void EatingContestRenderAvatarController::SetAnimationAll(const char* name) const {
    StopEating();
    for (int32_t i = 0; i < avatars.Count(); ++i) SetAnimation(i, name);
}

void EatingContestRenderAvatarController::SetAnimationTeam(Team team, const char* one, const char* other) const {
    // Chance decides which cat of the team gets which animation.
    if (Random::Range(0, 2) == 0) std::swap(one, other);
    // The values of Team are 0 and 1, so this gives places 0 and 1 for the player's team, and 2
    // and 3 for the rivals.
    SetAnimation(2 * team, one);
    SetAnimation(2 * team + 1, other);
}

void EatingContestRenderAvatarController::StopEating() const {
    AvatorBoostFire->SetActive(false);
    for (const Ref<SceneObject>& strand : Strands) strand->SetActive(false);
}

void EatingContestRenderAvatarController::WaitAll() const { SetAnimationAll("island_normal_meat_waiting"); }

void EatingContestRenderAvatarController::EatAll(bool isBoosted) {
    for (int32_t i = 0; i < avatars.Count(); ++i)
        SetAnimation(i, "island_normal_meat_eating", isBoosted && i < 2 ? 2 : 1, true);
    for (const Ref<SceneObject>& strand : Strands) strand->SetActive(true);
    AvatorBoostFire->SetActive(isBoosted);
}

void EatingContestRenderAvatarController::SetTeamResultWaiting() const { SetAnimationAll("island_normal_wait_d"); }

void EatingContestRenderAvatarController::SetTeamResultAction(Team winner) const {
    // Needed here because SetAnimationTeam, unlike SetAnimationAll, doesn't stop the eating.
    StopEating();
    SetAnimationTeam(winner, "island_normal_dance_d", "island_normal_wait_innocence");
    SetAnimationTeam(winner == MY_TEAM ? RIVAL_TEAM : MY_TEAM, "island_normal_wait_cry",
                     "island_normal_wait_trouble_d");
}

void EatingContestRenderAvatarController::SetMvp(int32_t place) const {
    SetAnimationAll("island_tourist_clap_loop_d");
    // Comes second, as the line above has made this cat clap too.
    SetAnimation(place, "island_pawmo_05_023_change_equipment_2_in");
}

// --- Their bodies

void EatingContestRenderAvatarController::FindBones(int32_t place) {
    Body& body = m_Bodies[place];
    // Found bones are kept. Until all three are there, each call searches again, since the cat may
    // still be loading.
    if (body.Hips && body.Chest && body.Head) return;
    for (const Ref<Transform>& bone : avatars[place]->GetSceneObject()->GetComponents<Transform>(Search::Below)) {
        if (bone->Name() == "hips") body.Hips = bone;
        if (bone->Name() == "chest") body.Chest = bone;
        if (bone->Name() == "head") body.Head = bone;
    }
}

Ref<Transform> EatingContestRenderAvatarController::HeadOf(int32_t place) {
    if (place < 0 || place >= m_Bodies.Count()) return nullptr;
    FindBones(place);
    return m_Bodies[place].Head;
}

// The head and the paws keep their size.
void EatingContestRenderAvatarController::Grow(int32_t place) {
    FindBones(place);
    const Body& body = m_Bodies[place];
    if (!body.Hips || !body.Chest) return;
    body.Hips->SetLocalScale({body.Size, body.Size, body.Size});
    // Undoes the scale of the hips for all that hangs below the chest: with a size of 1.25 the
    // chest gets 0.8, and 1.25 * 0.8 is 1.
    body.Chest->SetLocalScale({1 / body.Size, 1 / body.Size, 1 / body.Size});
}

void EatingContestRenderAvatarController::OnUpdate() {
    // Repeated in each frame, so a cat that loads late gets its size as well.
    for (int32_t i = 0; i < m_Bodies.Count(); ++i) Grow(i);
    for (int32_t i = 0; i < Strands.Count(); ++i) {
        const float pull =
            std::sin(static_cast<float>(std::fmod(Time::Seconds(), 100)) * 9 + static_cast<float>(i) * 2);
        const Vector3 size = Strands[i]->GetTransform()->LocalScale();
        // The thickness swings between 0.88 and 1.12 while the length stays. The 2 added per
        // strand in the sine keeps them from swinging together.
        Strands[i]->GetTransform()->SetLocalScale({1 + 0.12f * pull, size.y, 1 + 0.12f * pull});
    }
}
