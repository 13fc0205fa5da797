#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

namespace engine {
class Label;
}
class PopupBase;
class SeasonPassTicketEffects;
class StageBonusUnit;

// What the running events add to the stage. They also tell the stage what counts in it.
class StagePlayBonuses : public Component {
public:
    void Setup();
    void ShowTicket(const Ref<PopupBase>& popup); // of the season pass, where there is room for it

private:
    void ShowMastersDouble();
    void ShowEvents();

    Ref<StageBonusUnit> EventNormalItem, EventHardItem;
    Ref<SeasonPassTicketEffects> Ticket;
    Ref<SceneObject> MastersDouble;
    Ref<Label> MastersDoubleText;
    DESCRIBED(StagePlayBonuses);
};
