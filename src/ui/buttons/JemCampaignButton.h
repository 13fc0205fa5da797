#pragma once

#include "design/events/EventLogTrialData.h"
#include "engine/async/Task.h"
#include "ui/buttons/TavroButton.h"

namespace engine {
class Animator;
class Label;
} // namespace engine

// A button that spends jewels during a campaign that counts them. It shows the player's progress, and fills the gauge
// after the purchase.
class JemCampaignButton : public TavroButton {
public:
    using Levels = List<Shared<EventLogTrialData::GaugeDataListData>>;

    // "value" is the progress within the current level, and "add" is what the purchase will add to it. The last level
    // repeats.
    void Init(int32_t itemId, int32_t value, int32_t add, const Levels& gaugeList, int32_t currentLevel,
              int32_t pointNum);
    void ShowText();
    void ShowGaugeAnimation(const Callback<>& finished);

    void OnAwake() override;

private:
    Task<> FillGauge(Callback<> finished);
    void ShowGauge(int32_t value, int32_t size);

    Ref<Animator> JemCampaignAnimator;
    Ref<Image> LabelIcon, Gauge, GaugeIcon, GaugeIcon2;
    Ref<Label> GaugeText, PointNumText;

    int32_t gaugeValue = 0, gaugeAddValue = 0, pointNum = 0, gaugeLevel = 0;
    Levels gaugeList;

    DESCRIBED(JemCampaignButton);
};
