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

// Lets new visitors jump ashore, one after the other: those in the list of companions from this index on. All have
// landed at the end, also if the player skips it.
Task<> LeaveShip(int32_t first, Vector3 deck, Vector3 landing, std::function<bool()> isSkipped);

// Companions that dance around the section's resident, as long as this object exists. They are placed for a viewer with
// this heading. Afterwards they go where they like.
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
