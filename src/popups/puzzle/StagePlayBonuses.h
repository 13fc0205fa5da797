#pragma once

#include "core/Prelude.h"
#include "engine/async/Task.h"
#include "engine/objects/Component.h"

namespace engine {
class Label;
}
namespace Define::Item {
enum class Id : int32_t;
}
class PopupBase;
class SeasonPassTicketEffects;
class StageBonusUnit;

// What the running events add to the stage. They also tell the stage what counts in it.
class StagePlayBonuses : public Component {
public:
    void Setup();
    Task<> Announce();                            // a stage that brings three times as much
    void ShowTicket(const Ref<PopupBase>& popup); // of the season pass, where there is room for it
    void OnUpdate() override;                     // it gets smaller when there is too much

private:
    void ShowMastersDouble();
    void ShowEvents();
    void ShowFirstTry();
    void PromiseTokens(Define::Item::Id item, int32_t plays);

    Ref<StageBonusUnit> EventNormalItem, EventHardItem;
    Ref<SeasonPassTicketEffects> Ticket;
    Ref<SceneObject> MastersDouble;
    Ref<Label> MastersDoubleText;
    DESCRIBED(StagePlayBonuses);
};
