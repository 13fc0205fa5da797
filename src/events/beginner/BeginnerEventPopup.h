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
    void ShowWay(int32_t next); // with the flag of this stage beside the cat
    void MakeRoom();
    void GoTo(int32_t next);
    Task<> Walk(); // from the flag that was just won
    Task<> Celebrate();

    Ref<Label> StageDispIdText, StageTitleText;
    Ref<TavroButton> StagePlayButton;
    Ref<SceneObject> ConversionItemText, RenderImage, CompleteEffect;
    Ref<Transform> Friends; // at the end of the way
    Ref<ScrollView> Way;
    Ref<BeginnerEventUnitController> Goal; // the original of each

    Shared<EventBeginnerEventData> m_Design;
    Shared<Data::User::EventBeginnerEventSave> m_Reached;
    List<Ref<BeginnerEventUnitController>> m_Goals;
    int32_t m_Next = 1; // as it shows
    DESCRIBED(BeginnerEventPopup);
};
