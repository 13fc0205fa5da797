#pragma once

#include "engine/async/Task.h"
#include "ui/dialogs/PopupBase.h"

namespace engine {
class Label;
class Template;
} // namespace engine
class EventPlace;
class GameEvent;
class GrunbelRaceField;
class RaceDuel;

// After a stage that has brought the player past the rival: his pig leaps to the front. A tap goes on at any moment.
class GrunbelRaceCutinPopup : public PopupBase {
public:
    static Task<> Show(const GameEvent& event, Shared<RaceDuel> duel);

    GrunbelRaceCutinPopup();
    ~GrunbelRaceCutinPopup() override;

    void OnClick_Close() { Close(); }
    using PopupBase::Close;
    void Close(bool muteSe) override;
    void ScaleFit() override {} // its frame does

private:
    void InitPopup(const RaceDuel& duel);
    Task<> OverTakePerformance();

    Ref<Label> TitleText, CloseText, Name1, Name2, Score1, Score2;
    Ref<Transform> Card1, Card2;
    Shared<Template> FieldObjectTemplate;
    std::unique_ptr<EventPlace> m_Place;
    Ref<GrunbelRaceField> m_Field;
    DESCRIBED(GrunbelRaceCutinPopup);
};
