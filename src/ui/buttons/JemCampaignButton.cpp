/*
 * Shows progress on a gauge and animates a gain that may fill several levels, each worth a point.
 * Init stores the value, the gain, the levels and the points, and shows the state before the gain.
 * FillGauge later works off these same fields level by level, so Init has to come first.
 */
#include "ui/buttons/JemCampaignButton.h"

#include "assets/SoundManager.h"
#include "design/items/ItemHelper.h"
#include "engine/anim/Animator.h"
#include "engine/frame/Time.h"
#include "engine/objects/Transform.h"
#include "engine/text/Format.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

COMPONENT(JemCampaignButton, BASE(TavroButton), FIELD(JemCampaignAnimator), FIELD(LabelIcon), FIELD(Gauge),
          FIELD(GaugeIcon), FIELD(GaugeIcon2), FIELD(GaugeText), FIELD(PointNumText));

namespace {

constexpr int32_t PointSound = 1288;
constexpr float LevelSeconds = 0.5f;

} // namespace

void JemCampaignButton::OnAwake() {
    if (JemCampaignAnimator) JemCampaignAnimator->SetKeepsState(true);
}

void JemCampaignButton::Init(int32_t itemId, int32_t value, int32_t add, const Levels& gaugeList, int32_t currentLevel,
                             int32_t pointNum) {
    if (!JemCampaignAnimator) return;
    gaugeValue = value;
    gaugeAddValue = add;
    this->gaugeList = gaugeList;
    gaugeLevel = currentLevel;
    this->pointNum = pointNum;
    // currentLevel must be an index of gaugeList, since it is used unchecked here and in
    // FillGauge.
    ShowGauge(value, gaugeList[currentLevel]->Size);
    PointNumText->SetText(Format("{0}", pointNum));
    JemCampaignAnimator->Play("off");
    const auto show = [this](const Shared<Sprite>& icon) {
        for (const Ref<Image>& image : {LabelIcon, GaugeIcon, GaugeIcon2}) image->SetSprite(icon);
    };
    ItemHelper::GetIconSprite(itemId, {this, show});
}

void JemCampaignButton::ShowText() {
    JemCampaignAnimator->SetKeepsState(true);
    JemCampaignAnimator->Play("text");
}

void JemCampaignButton::ShowGauge(int32_t value, int32_t size) {
    // A level of size 0 can't be filled: it shows a full gauge, and the division is avoided.
    // Otherwise, 30 of 120 fills a quarter.
    Gauge->SetFillAmount(size > 0 ? static_cast<float>(value) / size : 1);
    GaugeText->SetText(Format("{0}/{1}", value, size));
}

void JemCampaignButton::ShowGaugeAnimation(const Callback<>& finished) { StartTask(this, FillGauge(finished)); }

Task<> JemCampaignButton::FillGauge(Callback<> finished) {
    // The button may be hidden or disabled meanwhile, so the gauge is moved out of it while it fills.
    const Ref<Transform> gauge = JemCampaignAnimator->GetTransform(), home = gauge->Parent();
    gauge->SetParent(GetTransform()->Parent(), true);
    ShowGauge(gaugeValue, gaugeList[gaugeLevel]->Size);
    JemCampaignAnimator->Play("gauge_in");
    co_await Seconds(0.25f);
    for (bool fillsLevel = true; fillsLevel;) {
        const int32_t size = gaugeList[gaugeLevel]->Size, from = gaugeValue;
        // With 80 of 100 and a gain of 50, this round fills the missing 20 and adds a point, and
        // the next level starts at 0 with a gain of 30. Reaching the size exactly also fills the
        // level; the next round then has nothing to add.
        fillsLevel = size > 0 && from + gaugeAddValue >= size;
        const int32_t to = fillsLevel ? size : from + gaugeAddValue;
        // A level that fills takes time in proportion to the missing part: 20 of 100 takes 0.1
        // seconds. The last, partial stretch takes the full LevelSeconds, whatever its length.
        const float seconds = fillsLevel ? static_cast<float>(size - from) / size * LevelSeconds : LevelSeconds;
        co_await Seconds(0.1f);
        for (float passed = 0; passed < seconds; passed += Time::Delta()) {
            ShowGauge(from + static_cast<int32_t>((to - from) * passed / seconds), size);
            co_await Seconds(0);
        }
        // The loop stops at the first frame past the end without drawing it, so the exact value is
        // set here.
        ShowGauge(to, size);
        if (!fillsLevel) break;
        SoundManager::Instance()->PlaySE(PointSound);
        PointNumText->SetText(Format("{0}", ++pointNum));
        JemCampaignAnimator->Play("gauge_up");
        gaugeAddValue -= size - from;
        gaugeValue = 0;
        // The last level repeats once it is reached, so a larger gain goes on adding points there
        // as long as its size isn't 0.
        gaugeLevel = std::min(gaugeLevel + 1, gaugeList.Count() - 1);
    }
    co_await Seconds(1);
    JemCampaignAnimator->Play("gauge_out");
    co_await Until([this] { return JemCampaignAnimator->HasEnded(); });
    // The gauge goes back to its parent when the closing clip has ended, and the callback comes
    // last, so the caller finds the button complete again.
    gauge->SetParent(home, true);
    finished();
}
