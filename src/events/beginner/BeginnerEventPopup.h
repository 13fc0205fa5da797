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

// A newcomer's path from the boat to the village, with a stage for each goal.
class BeginnerEventPopup : public EventScreen {
public:
    void OnUpdate() override;

protected:
    void Fill() override;
    Task<> Due() override;
    bool IsThrough() const override; // true if all stages are won

private:
    void ShowWay(int32_t next); // shows the path with this stage's flag beside the cat
    void MakeRoom();
    void GoTo(int32_t next);
    Task<> Walk(); // moves on from the flag of the stage that was just won
    Task<> Celebrate();

    Ref<Label> StageDispIdText, StageTitleText;
    Ref<TavroButton> StagePlayButton;
    Ref<SceneObject> ConversionItemText, RenderImage, CompleteEffect;
    Ref<Transform> Friends; // at the end of the path
    Ref<ScrollView> Way;
    Ref<BeginnerEventUnitController> Goal; // the original of all goals

    Shared<EventBeginnerEventData> m_Design;
    Shared<Data::User::EventBeginnerEventSave> m_Reached;
    List<Ref<BeginnerEventUnitController>> m_Goals;
    int32_t m_Next = 1; // the stage shown as the next one
    DESCRIBED(BeginnerEventPopup);
};
