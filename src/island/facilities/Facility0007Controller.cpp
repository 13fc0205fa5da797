/*
 * Lets a visitor hand a letter over a counter, with one routine for the visitor and another that
 * runs on the host. The visitor's routine starts the host's, waits on a flag that both share, and
 * walks off once the letter is taken, while the host finishes alone. The letter is an item in a
 * paw or an object on the counter, and the two are switched together. A separate routine sends a
 * cat off with the airship and brings it back.
 */
#include "island/facilities/Facility0007Controller.h"

#include "engine/async/Reply.h"
#include "engine/objects/Transform.h"
#include "engine/values/Random.h"
#include "island/celebrations/PostAirShipController.h"
#include "island/companions/MewkinTouristController.h"
#include "island/facilities/FacilityMoves.h"
#include "island/residents/MewkinResidentController.h"
#include "island/sections/IslandSection0007Controller.h"

COMPONENT(Facility0007Controller, BASE(GiftFacilityController), FIELD(SectionController),
          FIELD(MailBoxTransformOnTable), FIELD(PutMailBoxTime), FIELD(ReceiptMailBoxTime), FIELD(GoneShipTime));

using namespace FacilityMoves;
using Emotion = FacilityTargetPos::EnumEmotion;

void Facility0007Controller::Init() {
    GiftFacilityController::Init();
    SetMailBoxActive(false);
}

// Shows the letter on the counter, which is created when it is first needed.
void Facility0007Controller::SetMailBoxActive(bool active) {
    // A letter still being made is given up first, or it could turn up after a later call had
    // hidden it.
    m_Placer.Cancel();
    if (MailBoxOnTable) return MailBoxOnTable->SetActive(active);
    if (!active || !MailBoxTransformOnTable) return;
    // Captures nothing and takes the office as a parameter: parameters live in the coroutine's own
    // frame, while captures would be gone with the lambda when this method returns.
    const auto make = [](Ref<Facility0007Controller> office) -> Task<> {
        const Ref<SceneObject> letter = co_await office->m_Placer.Make("hand_0026", office->MailBoxTransformOnTable);
        if (letter && office) office->MailBoxOnTable = letter;
    };
    StartTask(this, make(this));
}

Routine Facility0007Controller::UniqueActionRoutine(Tourist tourist, int32_t index, float /*actionTime*/) {
    const Host host = FindHost(index);
    co_await AwaitHost(host);
    if (!host || host->IsBusy()) co_return;
    tourist->ResetEmotion();
    // Shared, because the host's routine may outlive this one and still sets the flag.
    const auto isTaken = std::make_shared<bool>(false);
    const Routine work = host->StartRoutine(Serve(tourist, host, isTaken));
    // The second condition ends the wait if the host's work stops before it has taken the letter;
    // the visitor then skips the walk and the change of emotion.
    co_await Until([=] { return *isTaken || !work.IsRunning(); });
    if (!*isTaken) co_return;
    co_await Leave(tourist, "walk", 1.3f, Emotion::None);
    tourist->ChangeEmotion(Random::Value() < 0.5f ? Emotion::None : Emotion::Shine, false);
}

Routine Facility0007Controller::Put(Tourist tourist) {
    tourist->SetRightHand(MailBox);
    tourist->PlayAnimation("island_post_put");
    co_await Seconds(PutMailBoxTime);
    SetMailBoxActive(true);
    // The letter leaves the paw in the same step in which it appears on the counter. The visitor
    // may have gone during the wait, but the counter is updated either way.
    if (tourist) tourist->SetRightHand(-1);
    co_await AwaitEnd(tourist);
}

// Serves a visitor. If the visitor goes meanwhile, the host finishes its work.
Routine Facility0007Controller::Serve(Tourist tourist, Host host, std::shared_ptr<bool> isTaken) {
    const MewkinResidentController::Work work(host);
    // Noted before the host turns to anyone, so that the last step can turn it back.
    const Quaternion rest = host->GetTransform()->Rotation();
    co_await LookAtMewkin(tourist, Counter(0), 0.3f);
    if (tourist) co_await Put(tourist);
    co_await Talk(tourist, host, Counter(0));

    host->CrossFadeAnimation("island_post_receipt", 0.4f, 0, 0, true);
    co_await Seconds(ReceiptMailBoxTime);
    SetMailBoxActive(false);
    host->SetRightHand(MailBox);
    co_await Seconds(0.4f);
    co_await AwaitEnd(host);
    host->SetRightHand(-1);
    *isTaken = true;
    // The flag is already set here, so the visitor walks away while the host waves.
    if (tourist) co_await Play(host, "weapon_goodbye");
    host->CrossFadeAnimation("idle01", 0.3f, 0, 0, true);
    co_await RotateMewkin(host, rest, 0.3f);
}

Routine Facility0007Controller::MewkinBotRideOnAirShip(Ref<MewkinBaseController> bot) {
    const Ref<PostAirShipController> ship = SectionController ? SectionController->AirShip() : nullptr;
    if (!ship || !ship->Root || !bot) co_return;
    const Ref<Transform> home = bot->GetTransform()->Parent();
    bot->GetTransform()->SetParent(ship->Root, true);
    // Puts the cat back under its former parent at each exit from the routine, also when the ship
    // vanishes or the routine is destroyed during a wait.
    struct Aboard {
        ~Aboard() {
            if (Who && Home) Who->GetTransform()->SetParent(Home, true);
        }
        Ref<MewkinBaseController> Who;
        Ref<Transform> Home;
    };
    const Aboard aboard{bot, home};
    const Reply<bool> hasLeft, isBack;
    // Both callbacks answer the same reply, so the wait below ends with whichever is called.
    ship->Departure(0.05f, hasLeft.Tells<Ref<SceneObject>>(true), hasLeft.Tells<Ref<SceneObject>>(true));
    co_await hasLeft.Get();
    co_await Seconds(GoneShipTime);
    if (!ship) co_return;
    ship->Arrival(0, isBack.Tells<Ref<SceneObject>>(true));
    co_await isBack.Get();
}
