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

// The 3D scene with the tables of both teams, with its own camera. In a tall window the rivals sit behind the player's
// team. It shows what the screen tells it.
class EatingContestRenderController : public Component {
public:
    using Entrants = EatingContestRenderAvatarController::Entrants;
    using Team = EatingContestRenderAvatarController::Team;

    void Seat(const Entrants& entrants);
    void Celebrate(Team winner);
    Task<> ThrowFishcake(int32_t place); // lands on the nose of the best eater

    const Ref<EatingContestRenderAvatarController>& Avatars() const { return avatar; }
    const Ref<Camera>& View() const { return Eye; }
    Vector3 CardOf(int32_t place) const; // a place for the cat's name
    Vector3 MouthOf(int32_t place) const;
    bool IsTall() const; // true if one table is behind the other

    void OnUpdate() override;

private:
    void Look();

    Ref<EatingContestRenderAvatarController> avatar;
    List<Ref<EatingContestStageSet>> stageSets; // by the places of the cats
    Ref<Camera> Eye;
    List<Ref<Transform>> Teams;
    Ref<SceneObject> Riser; // raises the table behind
    Ref<Transform> Fishcake, Confetti;
    List<Ref<Animator>> Guests;
    float m_Falls = 0; // seconds of falling confetti
    DESCRIBED(EatingContestRenderController);
};
