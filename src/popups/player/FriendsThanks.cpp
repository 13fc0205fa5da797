/*
 * Plays the thanks for presents: a parcel flies to each face, and if there are acorns, a basket
 * and a crowd swing in while the number counts up. Play runs these stages in order and hides the
 * object at the end. A tap only sets m_IsOver, which the count and the last wait check; the flight
 * of the parcels takes its full time.
 */
#include "popups/player/FriendsThanks.h"

#include "assets/AddressableKeyEnum.h"
#include "assets/LocalizeManager.h"
#include "assets/SoundManager.h"
#include "core/StringUtils.h"
#include "engine/async/Wait.h"
#include "engine/draw/Sprite.h"
#include "engine/frame/Time.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/RectTransform.h"
#include "engine/tween/GraphicTweens.h"
#include "engine/tween/TransformTweens.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

COMPONENT(FriendsThanks, FIELD(Parcel), FIELD(Parcels), FIELD(Curtain), FIELD(Basket), FIELD(Crowd),
          FIELD(ReturnGiftNum), FIELD(Message), OPERATION(OnClick_Skip));

namespace {

constexpr float SecondsBetween = 0.08f, FlightSeconds = 0.6f;
constexpr float CurtainSeconds = 0.25f, SwingSeconds = 0.5f, CountSeconds = 0.8f, LastSeconds = 1.6f;

} // namespace

void FriendsThanks::Send(const Ref<Transform>& face, int32_t index) {
    const Ref<Transform> parcel = Instantiate(Parcel, Parcel->GetTransform()->Parent())->GetTransform();
    parcel->GetSceneObject()->SetActive(true);
    if (!Parcels.IsEmpty()) parcel->GetComponent<Image>()->SetSprite(Parcels[index % Parcels.Count()]);
    // The face may have a different parent, so its world position is converted into the space in
    // which the parcel's local position is measured.
    const Vector3 start = parcel->LocalPosition(), end = parcel->Parent()->ToLocal(face->Position());
    // The path bends 60 units above the higher end: from y = 0 to y = 200, it passes through y =
    // 260.
    const Vector3 top{(start.x + end.x) / 2, std::max(start.y, end.y) + 60, 0};
    TweenScale(parcel, 0.5f, FlightSeconds);
    // The references are captured by value because the flight outlasts this call. The face is
    // tested on arrival, since its row may be gone by then.
    TweenLocalPath(parcel, {top, end}, FlightSeconds).SetEase(Ease::InOutSine).OnComplete(this, [=] {
        Destroy(parcel->GetSceneObject());
        if (face) TweenPunchScale(face, {0.2f, 0.2f, 0}, 0.3f, 4);
    });
}

Task<> FriendsThanks::CountUp(int32_t num) {
    const double start = Time::Seconds();
    for (float part = 0; part < 1 && !m_IsOver;) {
        // Progress follows the clock and not the number of frames. After 0.4 of 0.8 seconds, 5
        // acorns show as ceil(2.5) = 3.
        part = std::min(static_cast<float>(Time::Seconds() - start) / CountSeconds, 1.0f);
        ReturnGiftNum->SetText("x" + ToText(static_cast<int32_t>(std::ceil(part * static_cast<float>(num)))));
        co_await Frame();
    }
    // A tap can end the loop early, so the full number is set once more.
    ReturnGiftNum->SetText("x" + ToText(num));
}

Task<> FriendsThanks::Play(int32_t friends, int32_t acorns, List<Ref<Transform>> faces) {
    m_IsOver = false;
    Curtain->GetSceneObject()->SetActive(false);
    GetSceneObject()->SetActive(true);
    for (int32_t i = 0; i < faces.Count(); ++i) {
        Send(faces[i], i);
        co_await Seconds(SecondsBetween);
    }
    // The last parcel still needs its flight time. With 10 faces the whole stage takes about 10 *
    // 0.08 + 0.6 = 1.4 seconds.
    co_await Seconds(FlightSeconds);

    if (acorns > 0) {
        SoundManager::Instance()->Play(AddressableKeyEnum::RC_SE_017);
        Message->SetText(StringUtils::SafeFormat(LocalizeManager::GetWording("OPTIONFRIEND_PRESENT_THANKS"), friends));
        ReturnGiftNum->SetText("");
        Curtain->GetSceneObject()->SetActive(true);
        Curtain->SetAlpha(0);
        TweenAlpha(Curtain, 1, CurtainSeconds);
        // The resting places are read before both objects are moved off; they are the targets of
        // the tweens.
        const Vector3 basket = Basket->LocalPosition(), crowd = Crowd->LocalPosition();
        Basket->SetLocalPosition(basket + Vector3{0, 700, 0});
        Crowd->SetLocalPosition(crowd - Vector3{0, 500, 0});
        TweenLocalPosition(Basket, basket, SwingSeconds).SetEase(Ease::OutBack);
        TweenLocalPosition(Crowd, crowd, SwingSeconds).SetEase(Ease::OutBack);
        co_await Seconds(SwingSeconds);
        co_await CountUp(acorns);
        const double end = Time::Seconds() + LastSeconds;
        co_await Until([this, end] { return m_IsOver || Time::Seconds() >= end; });
        // The next Play reads these positions as resting places again, so they must be exact, or
        // the objects would drift from one run to the next.
        Basket->SetLocalPosition(basket);
        Crowd->SetLocalPosition(crowd);
    }
    GetSceneObject()->SetActive(false);
}
