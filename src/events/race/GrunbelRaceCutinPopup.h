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

// Shown after a stage with which the player has overtaken the rival: the pig leaps to the front. A tap skips it.
class GrunbelRaceCutinPopup : public PopupBase {
public:
    static Task<> Show(const GameEvent& event, Shared<RaceDuel> duel);

    GrunbelRaceCutinPopup();
    ~GrunbelRaceCutinPopup() override;

    void OnClick_Close() { Close(); }
    using PopupBase::Close;
    void Close(bool muteSe) override;
    void ScaleFit() override {} // its frame adapts to the window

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
