/*
 * Lets gains that are already in the player's account appear bit by bit. Expect adds them to the
 * held-back amounts in UserDataManager, and each arriving icon takes its share off again, so that
 * the displayed totals rise. Fly launches the icons and settles the remainder, while OnDisable and
 * Finish settle what an interrupted flight leaves behind. OnUpdate only rewrites a label when its
 * number has changed.
 */
#include "popups/puzzle/WinHeader.h"

#include "assets/AddressableKeyEnum.h"
#include "assets/SoundManager.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/Transform.h"
#include "engine/text/Format.h"
#include "engine/tween/TransformTweens.h"
#include "engine/tween/Tweens.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "social/UserDataManager.h"

COMPONENT(WinHeader, FIELD(Jewels), FIELD(Acorns), FIELD(JewelIcon), FIELD(AcornIcon), FIELD(JewelCounter),
          FIELD(AcornCounter));

namespace {

constexpr int32_t MostIcons = 10;
constexpr float FlightSeconds = 0.7f, SecondsBetween = 0.08f;

} // namespace

// Returns a reference, so callers change the held-back amount in UserDataManager itself.
int32_t& WinHeader::Remain(bool isJewel) {
    const Ref<UserDataManager> gains = UserDataManager::Instance();
    return isJewel ? gains->mGainJewelRemain : gains->mGainAcornRemain;
}

void WinHeader::Expect(int32_t jewels, int32_t acorns) {
    // If 5 jewels were held back and 20 are won, m_Before becomes 5 and the held-back amount 25.
    // Finish can then return to 5.
    m_Before[true] = std::exchange(Remain(true), Remain(true) + jewels);
    m_Before[false] = std::exchange(Remain(false), Remain(false) + acorns);
    Show(true, acorns > 0);
}

void WinHeader::Show(bool hasJewels, bool hasAcorns) {
    JewelCounter->SetActive(hasJewels);
    AcornCounter->SetActive(hasAcorns);
}

void WinHeader::Finish() {
    for (const bool isJewel : {true, false}) {
        // The minimum keeps an amount that has already dropped below the earlier one. The 5 from
        // before Expect stay held back, as they belong to someone else.
        Remain(isJewel) = std::min(Remain(isJewel), m_Before[isJewel]);
        m_Left[isJewel] = 0;
    }
}

void WinHeader::OnDisable() {
    for (const bool isJewel : {true, false}) Count(isJewel, m_Left[isJewel]);
}

void WinHeader::Count(bool isJewel, int32_t num) {
    // Never counts more than the flight still has to bring, so an icon that lands after OnDisable
    // or Finish changes nothing.
    num = std::min(num, m_Left[isJewel]);
    m_Left[isJewel] -= num;
    int32_t& remain = Remain(isJewel);
    remain = std::max(remain - num, 0);
}

void WinHeader::Arrive(bool isJewel, int32_t num) {
    Count(isJewel, num);
    const Ref<Transform> icon = (isJewel ? JewelIcon : AcornIcon)->GetTransform();
    // Icons land faster than the pulse ends, so a pulse that is still running isn't restarted.
    if (IsTweening(icon)) return;
    icon->SetLocalScale({1.3f, 1.3f, 1});
    TweenScale(icon, 1, 0.12f);
}

Task<> WinHeader::Fly(bool isJewel, Ref<Transform> from, int32_t num) {
    const int32_t all = std::min(num, Remain(isJewel));
    if (all < 1) co_return;
    m_Left[isJewel] = all;
    const Ref<Image> target = isJewel ? JewelIcon : AcornIcon;
    // With 25 jewels, 10 icons fly and each counts 25 / 10 = 2, which makes 20. The final Count
    // adds the other 5. With 4 jewels, 4 icons bring 1 each.
    const int32_t icons = std::min(all, MostIcons); // the last icon brings the rest
    int32_t& inFlight = m_InFlight[isJewel];
    inFlight = icons;
    // Not the counters' own parent, whose layout would move the icons.
    const Ref<Transform> sky = GetTransform()->Parent();
    for (int32_t i = 0; i < icons && from; ++i) {
        const Ref<Transform> icon = Instantiate(target, sky)->GetTransform();
        icon->SetPosition(from->Position());
        icon->SetLocalScale({0.7f, 0.7f, 1});
        // The end is converted to the parent's coordinates, since the path is a local one.
        const Vector3 end = sky->ToLocal(target->GetTransform()->Position());
        // Each icon curves to its own side before it turns to the counter.
        const float side = (static_cast<float>(i % 5) - 2) * 90;
        const Vector3 bend = icon->LocalPosition() + Vector3{side, -60.0f - 25 * static_cast<float>(i % 3), 0};
        TweenLocalPath(icon, {bend, end}, FlightSeconds).SetEase(Ease::InOutQuad).OnComplete(this, [=, this] {
            Destroy(icon->GetSceneObject());
            Arrive(isJewel, all / icons);
            // True only for the first icon that lands, so the sound plays once per flight.
            if (m_InFlight[isJewel]-- == icons)
                SoundManager::Instance()->Play(isJewel ? AddressableKeyEnum::RC_SE_017 : AddressableKeyEnum::RC_SE_019,
                                               {.Port = Define::Common::Port::SE3, .Priority = 127});
        });
        co_await Seconds(SecondsBetween);
    }
    // If the source disappears, the launch stops early and the full number of icons would never
    // land. The wait ends at once, and the rest is counted below.
    if (!from) inFlight = 0;
    co_await Until([&] { return inFlight < 1; });
    Count(isJewel, m_Left[isJewel]);
}

void WinHeader::OnUpdate() {
    const Ref<UserDataManager> gains = UserDataManager::Instance();
    const int32_t jewels = gains->DisplayJewel(), acorns = gains->DisplayAcorn();
    if (std::exchange(m_Jewels, jewels) != jewels) Jewels->SetText(ToText(jewels));
    if (std::exchange(m_Acorns, acorns) != acorns) Acorns->SetText(ToText(acorns));
}
