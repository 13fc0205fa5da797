#pragma once

#include "engine/objects/Component.h"
#include "engine/values/Vector3.h"
#include "save/events/EventEatingContestSave.h"

class AvatarController;

// The four cats of the contest, by their places: the player and his partner, then the rivals. Each wears its own
// clothes, and the more it has eaten, the rounder it is.
class EatingContestRenderAvatarController : public Component {
public:
    enum Team : int32_t { MY_TEAM, RIVAL_TEAM };
    using Entrants = List<Shared<Data::User::EventEatingContestSave::EatingContestUser>>;

    void DressUpAvatars(const Entrants& entrants);
    bool HaveArrived() const;
    void WaitAll() const;
    void EatAll(bool isBoosted); // the player's team faster, and on fire
    void SetTeamResultWaiting() const;
    void SetTeamResultAction(Team winner) const;
    void SetMvp(int32_t place) const;
    Ref<Transform> HeadOf(int32_t place); // none before the cat has arrived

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
    List<Ref<SceneObject>> Strands; // of what hangs from their mouths while they eat
    Ref<SceneObject> AvatorBoostFire;
    List<Body> m_Bodies;
    DESCRIBED(EatingContestRenderAvatarController);
};
