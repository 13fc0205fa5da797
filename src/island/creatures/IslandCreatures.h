#pragma once

#include "core/SceneSingleton.h"

class EnvironmentBiologyBotCreator;

// The small animals of the island, and the places where they live.
class IslandCreatures : public SceneSingleton<IslandCreatures> {
public:
    // Shows the animals that the player has got since the last call, and the signs of others that a step has opened.
    void InitEnvironmentBiologyBot();
    void SetHidden(bool isHidden);
    Ref<EnvironmentBiologyBotCreator> PlaceOf(int32_t id) const; // null for an animal without a place

private:
    List<Ref<EnvironmentBiologyBotCreator>> Places() const;
    DESCRIBED(IslandCreatures);
};
