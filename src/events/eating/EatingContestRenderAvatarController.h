#pragma once

#include "engine/objects/Component.h"
#include "engine/values/Vector3.h"
#include "save/events/EventEatingContestSave.h"

class AvatarController;

// The four cats of the contest: the player and the partner, then the rivals. They wear their own clothes, and get
// rounder the more they have eaten.
class EatingContestRenderAvatarController : public Component {
public:
    enum Team : int32_t { MY_TEAM, RIVAL_TEAM };
    using Entrants = List<Shared<Data::User::EventEatingContestSave::EatingContestUser>>;

    void DressUpAvatars(const Entrants& entrants);
    bool HaveArrived() const;
    void WaitAll() const;
    void EatAll(bool isBoosted); // the player's team eats faster during a boost, and is on fire
    void SetTeamResultWaiting() const;
    void SetTeamResultAction(Team winner) const;
    void SetMvp(int32_t place) const;
    Ref<Transform> HeadOf(int32_t place); // null until the cat is loaded

    void OnUpdate() override;

private:
    struct Body {
        Ref<Transform> Hips, Chest, Head;
        float Size = 1;
    };
    void SetAnimationAll(const char* name) const;
    void SetAnimationTeam(Team team, const char* one, const char* other) const;
    void SetAnimation(int32_t place, const char* name, float speed = 1, bool isRandom = false) const;
    void StopEating() const;
    void FindBones(int32_t place);
    void Grow(int32_t place);

    List<Ref<AvatarController>> avatars;
    List<Ref<SceneObject>> Strands; // the noodles that hang from their mouths
    Ref<SceneObject> AvatorBoostFire;
    List<Body> m_Bodies;
    DESCRIBED(EatingContestRenderAvatarController);
};
