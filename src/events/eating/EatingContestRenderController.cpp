/*
 * Runs the 3D scene of the contest: tables, cats, camera, guests, confetti and fish cake. Seat
 * prepares it for a list of entrants and hides both effects; Celebrate and ThrowFishcake bring
 * them out for the result. Look arranges the scene for a tall or a wide window, and OnUpdate calls
 * it in each frame, so a window that changes its shape is followed at once.
 */
#include "events/eating/EatingContestRenderController.h"

#include "engine/anim/Animator.h"
#include "engine/draw/Camera.h"
#include "engine/frame/Time.h"
#include "engine/objects/Transform.h"
#include "engine/tween/TransformTweens.h"
#include "events/eating/EatingContestStageSet.h"

#include <cmath>

COMPONENT(EatingContestRenderController, FIELD(avatar), FIELD(stageSets), FIELD(Eye), FIELD(Teams), FIELD(Riser),
          FIELD(Fishcake), FIELD(Confetti), FIELD(Guests));

void EatingContestRenderController::Seat(const Entrants& entrants) {
    avatar->DressUpAvatars(entrants);
    for (int32_t i = 0; i < stageSets.Count(); ++i) {
        const auto* user = entrants.Find([=](const auto& each) { return each->GroupID == i; });
        stageSets[i]->Serve(user ? (*user)->Score : 0, true);
    }
    // Takes the fish cake back from the head to which an earlier throw may have tied it.
    Fishcake->SetParent(GetTransform(), false);
    Fishcake->GetSceneObject()->SetActive(false);
    Confetti->GetSceneObject()->SetActive(false);
    Look();
}

void EatingContestRenderController::Celebrate(Team winner) {
    constexpr float Lasts = 12;
    avatar->SetTeamResultAction(winner);
    for (const Ref<Animator>& guest : Guests) guest->CrossFade("dance", 0.2f, 0);
    // Confetti falls only for the player's team; the guests dance for either.
    if (winner != Team::MY_TEAM) return;
    m_Falls = Lasts;
    Confetti->GetSceneObject()->SetActive(true);
}

Task<> EatingContestRenderController::ThrowFishcake(int32_t place) {
    constexpr float High = 1.6f, Flight = 0.9f;
    const Vector3 nose(0, -0.45f, -0.1f); // in the coordinates of the head's bone, which points backwards
    const Ref<Transform> head = avatar->HeadOf(place);
    if (!head) co_return;
    Fishcake->GetSceneObject()->SetActive(true);
    Fishcake->SetPosition(GetTransform()->Position() + Vector3(0, 2.4f, 1));
    TweenLocalRotation(Fishcake, {0, 0, 720}, Flight, Turn::Full);
    co_await TweenJump(Fishcake, head->ToWorld(nose), High, 1, Flight);
    // Checked again, as the cat may have gone during the flight.
    if (!head) co_return;
    Fishcake->SetParent(head, true); // it moves with the cat from now on
    // The target was worked out before the flight and the head has moved since, so this puts the
    // fish cake exactly on the nose.
    Fishcake->SetLocalPosition(nose);
    Fishcake->SetLocalEulerAngles({-90, 0, 0});
    TweenPunchScale(Fishcake, {0.1f, 0.1f, 0.1f}, 0.3f, 3);
}

Vector3 EatingContestRenderController::CardOf(int32_t place) const {
    // In a tall window, places 2 and 3 are at the table behind. Their cards hang high above it,
    // while the others are low on the camera's side.
    const bool isBehind = IsTall() && place > 1;
    const Vector3 at = stageSets[place]->GetTransform()->Position();
    return at + (isBehind ? Vector3(0, 2.1f, 0.9f) : Vector3(0, 0.30f, -0.62f));
}

Vector3 EatingContestRenderController::MouthOf(int32_t place) const {
    return stageSets[place]->GetTransform()->Position() + Vector3(0, 1.25f, 0.3f);
}

bool EatingContestRenderController::IsTall() const { return Eye->Aspect() < 1; }

void EatingContestRenderController::Look() {
    constexpr float HalfWidth = 25, Degrees = 57.29578f, Aside = 1.78f;
    const bool isTall = IsTall();
    const Ref<Transform> eye = Eye->GetTransform();
    eye->SetLocalPosition(isTall ? Vector3(0, 4.6f, -10.9f) : Vector3(0, 2.75f, -7.9f));
    eye->SetLocalEulerAngles({isTall ? 18.3f : 12.5f, 0, 0});
    // Turns a fixed half width of 25 degrees into half the height of the view, so a wide window
    // shows the same width at each aspect. At 1.78, tan 25° is 0.466, divided by 1.78 it is 0.262,
    // so half is about 14.7 and the field of view 29.4 degrees.
    const float half = std::atan(std::tan(HalfWidth / Degrees) / Eye->Aspect()) * Degrees;
    Eye->SetFieldOfView(isTall ? 41 : 2 * half);
    Teams[0]->SetLocalPosition(isTall ? Vector3(0, 0, -1.4f) : Vector3(-Aside, 0, 0));
    Teams[1]->SetLocalPosition(isTall ? Vector3(0, 0.95f, 1.5f) : Vector3(Aside, 0, 0));
    Riser->SetActive(isTall);
    // If the teams sit side by side, they pull at one noodle, so the bowls are stacked on the outer sides.
    for (int32_t i = 0; i < stageSets.Count(); ++i) stageSets[i]->PileUp(isTall ? i % 2 == 1 : i > 1);
    if (!Guests.IsEmpty()) // the cook watches from behind
        Guests[0]->GetTransform()->SetLocalPosition(isTall ? Vector3(0, 2.1f, 4.2f) : Vector3(0, 0.75f, 2.35f));
}

void EatingContestRenderController::OnUpdate() {
    constexpr float Speed = 0.8f, High = 5;
    Look();
    if (m_Falls <= 0) return;
    m_Falls -= Time::Delta();
    // The height sinks from 5 to 0 and then starts at the top again. With 12 seconds left, 12 *
    // 0.8 is 9.6, which gives 4.6; the first jump back up comes at 6.25 seconds.
    Confetti->SetLocalPosition({0, std::fmod(m_Falls * Speed, High), -0.6f});
    if (m_Falls <= 0) Confetti->GetSceneObject()->SetActive(false);
}
