#pragma once

#include "engine/async/Task.h"
#include "engine/objects/Component.h"
#include "engine/values/Vector3.h"
#include "events/eating/EatingContestRenderAvatarController.h"

namespace engine {
class Animator;
class Camera;
} // namespace engine
class EatingContestStageSet;

// The tables of both teams at the fair, before a camera of its own. A tall window shows the rivals behind. It shows
// what the contest's screen tells.
class EatingContestRenderController : public Component {
public:
    using Entrants = EatingContestRenderAvatarController::Entrants;
    using Team = EatingContestRenderAvatarController::Team;

    void Seat(const Entrants& entrants);
    void Celebrate(Team winner);
    Task<> ThrowFishcake(int32_t place); // which the best eater gets onto the nose

    const Ref<EatingContestRenderAvatarController>& Avatars() const { return avatar; }
    const Ref<Camera>& View() const { return Eye; }
    Vector3 CardOf(int32_t place) const; // where its name has room
    Vector3 MouthOf(int32_t place) const;
    bool IsTall() const; // one table behind the other

    void OnUpdate() override;

private:
    void Look();

    Ref<EatingContestRenderAvatarController> avatar;
    List<Ref<EatingContestStageSet>> stageSets; // by the places of the entrants
    Ref<Camera> Eye;
    List<Ref<Transform>> Teams;
    Ref<SceneObject> Riser; // below the table behind
    Ref<Transform> Fishcake, Confetti;
    List<Ref<Animator>> Guests;
    float m_Falls = 0; // the confetti, in seconds
    DESCRIBED(EatingContestRenderController);
};
