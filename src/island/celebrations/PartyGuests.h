#pragma once

#include "core/Prelude.h"
#include "engine/async/Task.h"
#include "engine/objects/Ref.h"
#include "engine/values/Vector3.h"

class IslandSectionBaseController;
class MewkinResidentController;
class MewkinTouristController;

// The cats of the island at a party.
namespace PartyGuests {

// Those who have just come, which are the last ones from this number on, jump ashore one after the other. All are there
// at the end, also when the player doesn't want to see it.
Task<> LeaveShip(int32_t first, Vector3 deck, Vector3 landing, std::function<bool()> isSkipped);

// They dance around the one who lives there, before a viewer who looks as this one does. When it is over they go where
// they like.
class Party {
public:
    Party(const IslandSectionBaseController& section, float viewerTurn);
    ~Party();
    Party(const Party&) = delete;

private:
    List<Ref<MewkinTouristController>> m_Guests = List<Ref<MewkinTouristController>>::Empty();
    Ref<MewkinResidentController> m_Host;
};

} // namespace PartyGuests
