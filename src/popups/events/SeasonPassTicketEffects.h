#pragma once

#include "design/events/EventSeasonPassESData.h"
#include "engine/objects/Component.h"

namespace engine {
class Image;
class Label;
} // namespace engine
class PopupBase;

// The moves that the ticket of a season pass gives in stages, and the way to one for players who have none.
class SeasonPassTicketEffects : public Component {
public:
    // The dialog makes way when the player wants the ticket. The pass is the one of all stages, or that of its own
    // ones.
    void Init(const Ref<PopupBase>& popup, const EventSeasonPassESData::EventSeasonPassBaseData& pass,
              bool isPurchasedTicket, bool isNS);
    void OnClick_GoToBuyTicket();

private:
    Ref<Image> TicketImage;
    Ref<Label> MoveBonus, ContinueBonus;
    Ref<SceneObject> GoToBuyTicket; // none where only its owners see the block
    Ref<PopupBase> m_Popup;
    bool m_IsNS = false;
    DESCRIBED(SeasonPassTicketEffects);
};
