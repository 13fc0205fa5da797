#pragma once

#include "design/events/EventLogTrialData.h"
#include "engine/async/Task.h"
#include "ui/buttons/TavroButton.h"

namespace engine {
class Animator;
class Label;
} // namespace engine

// A button that spends jewels while a campaign counts them: it shows how far the player has come, and fills the gauge
// after the purchase.
class JemCampaignButton : public TavroButton {
public:
    using Levels = List<Shared<EventLogTrialData::GaugeDataListData>>;

    // The purchase is about to add so much to the value within the present level. The last level repeats.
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
