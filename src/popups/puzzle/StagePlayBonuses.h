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

// Shows what the running events add to the stage, and sets in the stage context which of them count.
class StagePlayBonuses : public Component {
public:
    void Setup();
    Task<> Announce();                            // plays the announcement of a stage with triple rewards
    void ShowTicket(const Ref<PopupBase>& popup); // shows the season pass's ticket if the stage belongs to its season
    void OnUpdate() override;                     // shrinks the row if it is too wide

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
