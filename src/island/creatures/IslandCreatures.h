#pragma once

#include "core/SceneSingleton.h"

class EnvironmentBiologyBotCreator;

// The small animals of the island, and the places where they live.
class IslandCreatures : public SceneSingleton<IslandCreatures> {
public:
    // Whoever has come to the player since the last time appears, as does what a step has opened.
    void InitEnvironmentBiologyBot();
    void SetHidden(bool isHidden);
    Ref<EnvironmentBiologyBotCreator> PlaceOf(int32_t id) const; // none for one that has no place

private:
    List<Ref<EnvironmentBiologyBotCreator>> Places() const;
    DESCRIBED(IslandCreatures);
};
