/*
 * Shows either the number of hearts or the unlimited state, which OnUpdate chooses anew at each
 * update. ShowInfinity and ShowCount switch the two icons and share m_ShownSeconds and
 * m_ShownCount, so that labels get a new text only when a value changes. m_Pulse is the endless
 * tween of the unlimited icon, which ShowInfinity starts and ShowCount stops. EffectHeartRipple is
 * a separate coroutine that its caller starts; it bounces the icon that is visible and then
 * spreads the ring.
 */
#include "ui/header/HeartFrame.h"

#include "assets/LocalizeManager.h"
#include "core/DateTimeUtil.h"
#include "engine/text/Format.h"
#include "engine/tween/GraphicTweens.h"
#include "engine/tween/TransformTweens.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "save/UserData.h"
#include "save/items/Item.h"
#include "social/UserDataManager.h"

COMPONENT(HeartFrame, FIELD(HeartIcon), FIELD(InfinityHeartIcon), FIELD(HeartNum), FIELD(HeartRecoverTime),
          FIELD(HeartRippleEffect), FIELD(HeartRippleJumpTime), FIELD(HeartRippleJumpScale), FIELD(HeartRippleEndScale),
          FIELD(HeartRippleJumpBeginEase), FIELD(HeartRippleJumpEndEase), FIELD(HeartRippleAlphaEase),
          FIELD(HeartRippleScaleEase), FIELD(HeartRippleTime), FIELD(HeartRippleBeginAlpha), FIELD(ShowsClock));

namespace {

constexpr int32_t MostShown = 99;
constexpr const char *ManyHearts = "99+", *FullKey = "COMMON_HEADER_FULL_HEART";
constexpr Color CountColor{1, 251 / 255.0f, 240 / 255.0f, 1}, TimeColor{90 / 255.0f, 61 / 255.0f, 14 / 255.0f, 1};

// Returns a time such as 7:05 or 26:00:00.
Text OnClock(int64_t seconds) {
    // The difference that ShowInfinity computes can fall below zero, which would give negative
    // digits.
    seconds = std::max<int64_t>(seconds, 0);
    const int64_t hours = seconds / 3600, minutes = seconds / 60 % 60;
    // 425 seconds are 0 hours, 7 minutes and 5 seconds, so the result is 7:05. 93600 seconds are
    // 26 hours, since hours aren't split into days.
    return hours > 0 ? Format("{0}:{1:D2}:{2:D2}", hours, minutes, seconds % 60)
                     : Format("{0}:{1:D2}", minutes, seconds % 60);
}

void SetAlpha(const Ref<Image>& image, float alpha) {
    Color color = image->GetColor();
    color.a = alpha;
    image->SetColor(color);
}

} // namespace

void HeartFrame::OnAwake() {
    // The ring stays transparent until the first ripple gives it its starting alpha.
    if (HeartRippleEffect) SetAlpha(HeartRippleEffect, 0);
}

Ref<Transform> HeartFrame::IconTransform() const { return HeartIcon ? HeartIcon->GetTransform() : Ref<Transform>(); }

void HeartFrame::OnUpdate() {
    const Shared<Data::UserData> data = Data::UserData::Instance();
    if (!data || !data->mItem) return;
    // Unlimited hearts that are still flying to the header don't count yet.
    const Ref<UserDataManager> manager = UserDataManager::Instance();
    // While mGainInfiniteHeartRemain is positive, the unlimited state is shown only if
    // mGainAddInfiniteHeart is set. ShowInfinity then leaves the remaining part out of the time:
    // with 3600 seconds saved and 1800 still to come, it shows 1800.
    const bool isInfinite = data->mItem->IsInfinityLifeEnable() &&
                            (manager->mGainInfiniteHeartRemain <= 0 || manager->mGainAddInfiniteHeart);
    isInfinite ? ShowInfinity() : ShowCount();
}

void HeartFrame::ShowInfinity() {
    const int64_t seconds = Data::UserData::Instance()->mItem->GetInfinityLifeRemineSec() -
                            UserDataManager::Instance()->mGainInfiniteHeartRemain;
    if (HeartRecoverTime && std::exchange(m_ShownSeconds, seconds) != seconds)
        HeartRecoverTime->SetText(ShowsClock ? OnClock(seconds) : DateTimeUtil::RemainTimeMsg(seconds).Message);
    HeartIcon->SetActive(false);
    InfinityHeartIcon->SetActive(true);
    // This runs at each update, so the check keeps a new tween from being started every time. The
    // scale is reset first because a stopped pulse can leave the icon anywhere between 1 and 1.1.
    if (!m_Pulse) {
        InfinityHeartIcon->GetTransform()->SetLocalScale(Vector3::One);
        m_Pulse = TweenScale(InfinityHeartIcon->GetTransform(), 1.1f, 0.25f)
                      .SetEase(Ease::InOutSine)
                      .SetLoops(-1, Loops::YoYo);
    }
    if (HeartNum) HeartNum->SetText("");
    // The label has just been emptied, so ShowCount must write the number again even if it is the
    // same as before.
    m_ShownCount = -1;
}

void HeartFrame::ShowCount() {
    const Data::User::Item& item = *Data::UserData::Instance()->mItem;
    if (HeartRecoverTime) {
        HeartRecoverTime->SetColor(TimeColor);
        const int64_t seconds = item.GetLifeRecoverSec();
        if (std::exchange(m_ShownSeconds, seconds) != seconds)
            HeartRecoverTime->SetText(item.IsNormalLifeFullRemainCheck()
                                          ? LocalizeManager::GetWording(FullKey)
                                          : DateTimeUtil::RemainTimeMsg(seconds).Message);
    }
    HeartIcon->SetActive(true);
    StopPulse();
    InfinityHeartIcon->SetActive(false);
    if (!HeartNum) return;
    HeartNum->SetColor(CountColor);
    const int32_t count = UserDataManager::Instance()->DisplayHeart();
    // The limit itself is still shown as a number: 99 gives 99, and 100 gives 99+.
    if (std::exchange(m_ShownCount, count) != count)
        HeartNum->SetText(count > MostShown ? Text(ManyHearts) : Format("{0:#,0}", count));
}

void HeartFrame::StopPulse() {
    m_Pulse.Kill();
    // ShowInfinity takes an empty m_Pulse as the sign to start a new one, so killing the tween
    // isn't enough.
    m_Pulse = {};
}

Task<> HeartFrame::EffectHeartRipple() {
    // The icon is chosen by what is active at the moment. If neither is, the bounce is skipped and
    // the ring still spreads.
    const bool isInfinite = !HeartIcon->IsActiveInHierarchy() && InfinityHeartIcon->IsActiveInHierarchy();
    if (isInfinite) StopPulse();
    if (isInfinite || HeartIcon->IsActiveInHierarchy()) {
        const Ref<Transform> icon = (isInfinite ? InfinityHeartIcon : HeartIcon)->GetTransform();
        const Vector3 scale = icon->LocalScale();
        // The jump scale is absolute, not a factor, and depth is kept. With the default values an
        // icon of scale 1 grows to 1.5 in 0.1 seconds and returns in 0.65.
        const Vector3 top(HeartRippleJumpScale.x, HeartRippleJumpScale.y, scale.z);
        co_await TweenScale(icon, top, HeartRippleJumpTime.x).SetEase(HeartRippleJumpBeginEase);
        co_await TweenScale(icon, scale, HeartRippleJumpTime.y).SetEase(HeartRippleJumpEndEase);
    }
    if (!HeartRippleEffect) co_return;
    const Ref<Transform> ring = HeartRippleEffect->GetTransform();
    const Vector3 end(HeartRippleEndScale.x, HeartRippleEndScale.y, 1);
    // An earlier ripple leaves the ring large and transparent, so alpha and scale are both set
    // back before the tweens start.
    SetAlpha(HeartRippleEffect, HeartRippleBeginAlpha);
    ring->SetLocalScale(Vector3::One);
    // The two tweens of the ring aren't awaited, so they run side by side.
    TweenScale(ring, end, HeartRippleTime).SetEase(HeartRippleScaleEase);
    TweenAlpha(HeartRippleEffect, 0, HeartRippleTime).SetEase(HeartRippleAlphaEase);
}
