/*
 * Passes each request on to the creature places below this object, which are looked up anew on
 * each call, so a new place needs no registration.
 */
#include "island/creatures/IslandCreatures.h"

#include "island/creatures/EnvironmentBiologyBotCreator.h"

COMPONENT(IslandCreatures);

using Place = Ref<EnvironmentBiologyBotCreator>;

List<Place> IslandCreatures::Places() const {
    return GetSceneObject()->GetComponents<EnvironmentBiologyBotCreator>(Search::Below, true);
}

void IslandCreatures::InitEnvironmentBiologyBot() {
    for (const Place& place : Places()) place->Setup();
}

void IslandCreatures::SetHidden(bool isHidden) {
    for (const Place& place : Places()) place->SetHidden(isHidden);
}

Place IslandCreatures::PlaceOf(int32_t id) const {
    // If two places share an id, the first one found wins.
    for (const Place& place : Places())
        if (place->CreateId == id) return place;
    return nullptr;
}
