#pragma once

#include "design/events/EventSeasonPassESData.h"
#include "engine/objects/Component.h"

namespace engine {
class Image;
class Label;
} // namespace engine
class PopupBase;

// Shows the extra moves in stages that a season pass's ticket brings, with a link to the ticket for players without
// one.
class SeasonPassTicketEffects : public Component {
public:
    // The dialog closes when the player taps the link to the ticket. isNS is true for the pass that counts ordinary
    // stages, and false for the one with stages of its own.
    void Init(const Ref<PopupBase>& popup, const EventSeasonPassESData::EventSeasonPassBaseData& pass,
              bool isPurchasedTicket, bool isNS);
    void OnClick_GoToBuyTicket();

private:
    Ref<Image> TicketImage;
    Ref<Label> MoveBonus, ContinueBonus;
    Ref<SceneObject> GoToBuyTicket; // null where the block is shown to ticket owners only
    Ref<PopupBase> m_Popup;
    bool m_IsNS = false;
    DESCRIBED(SeasonPassTicketEffects);
};
