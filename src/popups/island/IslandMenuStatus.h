#pragma once

#include "design/island/IslandData.h"
#include "engine/objects/Component.h"

namespace engine {
class Image;
class Label;
} // namespace engine

// The first page of the island's menu: the cat that is being helped, and the progress of its episode.
class IslandMenuStatus : public Component {
public:
    void Show();
    // Returns the first step that is open, or null.
    static Shared<IslandData::ProgressData> NextStep();

private:
    using Step = IslandData::ProgressData;
    enum class Gauge { None, WithPresent, WithoutPresent };

    Gauge ShowEpisode(const Shared<Step>& next);
    void DrawTaskGauge(const Text& mission, Gauge kind);
    void Mark(const Ref<SceneObject>& original, float place);

    Ref<Label> ProgressGaugeText, TextVillageRank, TextTask, FriendLikeNum, TextPrice;
    Ref<Image> GaugeImage, IconMewkin;
    Ref<SceneObject> GaugeProgressRect, PresentLarge, PresentSmall, PresentMini, FriendLikeDisp, Progress;
    // The marks of the next small presents on the gauge.
    List<Ref<SceneObject>> m_Marks = List<Ref<SceneObject>>::Empty();
    float m_TitleHeight = 0;
    DESCRIBED(IslandMenuStatus);
};
