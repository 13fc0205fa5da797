#pragma once

#include "events/frame/EventScreen.h"

namespace engine {
class ScrollView;
}
struct EventBeginnerEventData;
namespace Data::User {
class EventBeginnerEventSave;
}
class BeginnerEventUnitController;
class TavroButton;

// A newcomer's walk from the boat to the village, a stage for each step of the way.
class BeginnerEventPopup : public EventScreen {
public:
    void OnUpdate() override;

protected:
    void Fill() override;
    Task<> Due() override;
    bool IsThrough() const override; // all stages are won

private:
    Task<> Celebrate();

    Ref<Label> StageDispIdText, StageTitleText;
    Ref<TavroButton> StagePlayButton;
    Ref<SceneObject> ConversionItemText, RenderImage, CompleteEffect;
    Ref<ScrollView> Way;
    Ref<BeginnerEventUnitController> Goal; // the original of each

    Shared<EventBeginnerEventData> m_Design;
    Shared<Data::User::EventBeginnerEventSave> m_Reached;
    List<Ref<BeginnerEventUnitController>> m_Goals;
    DESCRIBED(BeginnerEventPopup);
};
