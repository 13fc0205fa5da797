/*
 * Draws a bingo sheet as a picnic and animates the changes to it. Show sets the state without
 * animation, and BingoPopup then calls Serve for each space, Feed for each group of lines, and
 * Cheer and Change for a full sheet. The animations watch IsHurrying, which may change at any
 * moment: they cut their waits short but still leave plates, cats and cloth in their final state.
 * Spaces and Guests are indexed by the values of SpaceID and BingoID, so their order has to match
 * those enums.
 */
#include "events/bingo/BingoSheetView.h"

#include "assets/AddressableKeyEnum.h"
#include "assets/SoundManager.h"
#include "core/define/Common.h"
#include "engine/draw/Sprite.h"
#include "engine/frame/Time.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/RectTransform.h"
#include "engine/tween/GraphicTweens.h"
#include "engine/tween/TransformTweens.h"
#include "engine/tween/Tweens.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "popups/items/RewardUnit.h"

DESCRIBE(BingoSheetView::Space, FIELD(Treat));
DESCRIBE(BingoSheetView::Guest, FIELD(Figure), FIELD(Heart), FIELD(Runner), FIELD(Waiting), FIELD(Fed),
         FIELD(Cheering));
COMPONENT(BingoSheetView, FIELD(Spaces), FIELD(Guests), FIELD(Treats), FIELD(Flying), FIELD(Found), FIELD(Confetti));

namespace Key = AddressableKeyEnum;

namespace {

void PlaySound(int32_t sound) {
    SoundManager::Instance()->Play(sound, {.Port = Define::Common::Port::SE3, .Priority = 127});
}

// Squashes an object and restores it.
void Hop(const Ref<Transform>& what) {
    constexpr float Down = 0.07f, Up = 0.15f;
    // Starts from the normal size, whatever scale an earlier hop has left. The way back starts
    // only when the squash is complete, so a hop takes 0.22 seconds.
    what->SetLocalScale({1, 1, 1});
    TweenScale(what, Vector3{1.15f, 0.85f, 1}, Down).OnComplete(what, [what] {
        TweenScale(what, Vector3{1, 1, 1}, Up).SetEase(Ease::OutBack);
    });
}

} // namespace

void BingoSheetView::Show(const Sheet& sheet) {
    // Also hides the confetti, which the two loops below don't touch.
    Clear();
    for (int32_t i = 0; i < Spaces.Count(); ++i)
        SetServed(static_cast<SpaceID>(i), sheet.GetSpace(static_cast<SpaceID>(i)));
    for (int32_t i = 0; i < Guests.Count(); ++i)
        SetFed(static_cast<BingoID>(i), sheet.BingoLineList.Get(static_cast<BingoID>(i)));
}

void BingoSheetView::Clear() {
    for (int32_t i = 0; i < Spaces.Count(); ++i) SetServed(static_cast<SpaceID>(i), false);
    for (int32_t i = 0; i < Guests.Count(); ++i) SetFed(static_cast<BingoID>(i), false);
    if (Confetti) Confetti->SetActive(false);
}

void BingoSheetView::SetServed(SpaceID place, bool isServed) {
    const auto index = static_cast<int32_t>(place);
    const Ref<Image> treat = Spaces[index].Treat;
    treat->GetSceneObject()->SetActive(isServed);
    // The pictures repeat if there are fewer than spaces: with 4 of them, index 5 gets picture 1.
    // Serve picks by the same rule, so the treat in the air matches the one on the plate.
    if (!Treats.IsEmpty()) treat->SetSprite(Treats[index % Treats.Count()]);
}

void BingoSheetView::SetFed(BingoID line, bool isFed) {
    const Guest& guest = Guests[static_cast<int32_t>(line)];
    guest.Figure->SetSprite(isFed ? guest.Fed : guest.Waiting);
    guest.Heart->SetActive(isFed);
    guest.Runner->GetSceneObject()->SetActive(isFed);
    // FeedOne starts with an almost flat cloth, so the full size is restored here for the next
    // use.
    guest.Runner->SetLocalScale({1, 1, 1});
}

Task<> BingoSheetView::Wait(float seconds) const {
    const double end = Time::Seconds() + seconds;
    // Checks the flag again and again, so a skip ends a wait that has already begun.
    co_await Until([this, end] { return IsHurrying || Time::Seconds() >= end; });
}

// Throws a treat from the basket to a plate, from which its reward rises.
Task<> BingoSheetView::Serve(SpaceID place, Ref<Transform> from, int32_t itemId, int32_t num) {
    constexpr float Flight = 0.5f, Rise = 0.8f, Height = 60;
    const Ref<Transform> plate = Spaces[static_cast<int32_t>(place)].Treat->GetTransform();
    if (!IsHurrying) {
        const Ref<SceneObject> treat = Instantiate(Flying, GetTransform());
        treat->SetActive(true);
        treat->GetComponent<Image>()->SetSprite(
            Treats.IsEmpty() ? nullptr : Treats[static_cast<int32_t>(place) % Treats.Count()]);
        // Placed by its world position, then read back as a local one, so that start and end are
        // both relative to this view. This needs the parent of each treat to be a direct child of
        // the view.
        treat->GetTransform()->SetPosition(from->Position());
        PlaySound(Key::RC_SE_018);
        const Vector3 start = treat->GetTransform()->LocalPosition(), end = plate->Parent()->LocalPosition();
        const float begin = static_cast<float>(Time::Seconds());
        // The last pass sets share to exactly 1, so the treat reaches the plate before it is
        // destroyed. A skip leaves the loop early.
        for (float share = 0; share < 1 && !IsHurrying; co_await Frame()) {
            constexpr float Bow = 260;
            share = std::min((static_cast<float>(Time::Seconds()) - begin) / Flight, 1.0f);
            const Vector3 way = start + (end - start) * share;
            // Adds an arc to the straight way: 4 * share * (1 - share) is 0 at both ends and 1
            // halfway, where the treat is 260 units higher.
            treat->GetTransform()->SetLocalPosition(way + Vector3{0, Bow * 4 * share * (1 - share), 0});
        }
        Destroy(treat);
        PlaySound(Key::RC_SE_085);
    }
    // Done after the flight and also without one, so the plate is filled in either case.
    SetServed(place, true);
    Hop(plate);
    if (IsHurrying || itemId < 1) co_return;
    const Ref<SceneObject> found = Instantiate(Found, GetTransform());
    found->SetActive(true);
    found->GetTransform()->SetLocalPosition(plate->Parent()->LocalPosition());
    found->GetComponent<RewardUnit>()->Show(itemId, num);
    TweenLocalY(found->GetTransform(), found->GetTransform()->LocalPosition().y + Height, Rise);
    // Serve doesn't wait for the rise. The reward removes itself after 0.8 seconds while the
    // caller goes on.
    CallAfter(found, Rise, [found] { Destroy(found); });
}

// All lines of a group are fed at the same time, and the task ends when the last cat is done.
Task<> BingoSheetView::Feed(List<BingoID> lines) {
    List<Task<>> all;
    for (const BingoID line : lines) all.Add(FeedOne(line));
    co_await All(this, all);
}

// Rolls the cloth out from the cat, makes the plates hop, and lets the cat eat.
Task<> BingoSheetView::FeedOne(BingoID line) {
    constexpr float Roll = 0.35f, Between = 0.08f, Eating = 0.25f;
    const Guest& guest = Guests[static_cast<int32_t>(line)];
    // Sets the final state first, which is all a skip needs. Otherwise the lines below go back to
    // the waiting cat and build the state up again.
    SetFed(line, true);
    if (IsHurrying) co_return;
    guest.Figure->SetSprite(guest.Waiting);
    guest.Heart->SetActive(false);
    guest.Runner->SetLocalScale({1, 0.02f, 1});
    TweenScale(guest.Runner, Vector3{1, 1, 1}, Roll);
    // If a skip comes during a wait, the remaining steps still run without delay, so the cat ends
    // up fed and with its heart.
    co_await Wait(Roll + Between);
    guest.Figure->SetSprite(guest.Fed);
    Hop(guest.Figure->GetTransform());
    co_await Wait(Eating);
    guest.Heart->SetActive(true);
    Hop(guest.Heart->GetTransform());
    co_await Wait(Eating);
}

Task<> BingoSheetView::Cheer() {
    constexpr float Jump = 0.25f, Height = 46;
    constexpr int Jumps = 3;
    if (IsHurrying) co_return;
    PlaySound(Key::RC_SE_175);
    if (Confetti) Confetti->SetActive(true);
    for (const Guest& guest : Guests) {
        guest.Figure->SetSprite(guest.Cheering);
        const Ref<Transform> cat = guest.Figure->GetTransform();
        // Each jump is one loop up and one down, so the even number of loops returns the cat to
        // its place after 6 * 0.25 = 1.5 seconds.
        TweenLocalY(cat, cat->LocalPosition().y + Height, Jump).SetLoops(2 * Jumps, Loops::YoYo).SetEase(Ease::OutQuad);
    }
    co_await Wait(2 * Jumps * Jump);
    // After a skip the cats may still be in the air, and completing the tweens puts them back.
    // Their cheering pictures stay until Change clears the sheet.
    for (const Guest& guest : Guests) CompleteTweens(guest.Figure->GetTransform());
}

// The cats pull the tablecloth away, and a new one floats down.
Task<> BingoSheetView::Change() {
    constexpr float Away = 0.5f, Down = 0.6f, Width = 1500, Height = 900;
    const Ref<Transform> cloth = GetTransform();
    // Remembered before anything moves, because the cloth is this view itself and has to end up
    // exactly here.
    const Vector3 place = cloth->LocalPosition();
    if (!IsHurrying) {
        PlaySound(Key::RC_SE_160);
        TweenLocalX(cloth, place.x - Width, Away).SetEase(Ease::InQuad);
        co_await Wait(Away);
        // After a skip the slide may still be running and would override the position set below.
        KillTweens(cloth);
    }
    // Emptied while the cloth is away, so the player doesn't see the plates vanish.
    Clear();
    // Covers a skip, which returns on the next line with the new cloth already in place.
    cloth->SetLocalPosition(place);
    if (IsHurrying) co_return;
    cloth->SetLocalPosition(place + Vector3{0, Height, 0});
    TweenLocalY(cloth, place.y, Down).SetEase(Ease::OutQuad);
    co_await Wait(Down);
    // If the fall was cut short, the tween is stopped and the cloth is put directly in its place.
    KillTweens(cloth);
    cloth->SetLocalPosition(place);
}
