#pragma once

#include "core/Prelude.h"
#include "engine/async/Task.h"
#include "engine/objects/Component.h"

namespace engine {
class VirtualCamera;
}
class IslandSectionQuestController;

// Stands at the place of a step that tells of a monster, and lets the monster appear.
class IslandProgressQuest : public Component {
public:
    Ref<IslandSectionQuestController> SectionController; // where it waits
    Ref<VirtualCamera> PerformnaceCamera;                // null for the island's camera

    Task<> Appear();
    static Task<> PerformWarning();
    void ChangeAnime(const Text& animeName) const; // plays an animation of the cat that is afraid there

private:
    DESCRIBED(IslandProgressQuest);
};

class IslandProgressRepelQuest : public IslandProgressQuest {
    DESCRIBED(IslandProgressRepelQuest);
};

// The thief cat, which nobody fights.
class IslandProgressDrubbo : public IslandProgressQuest {
    DESCRIBED(IslandProgressDrubbo);
};

class IslandProgressBossQuest : public IslandProgressQuest {
    DESCRIBED(IslandProgressBossQuest);
};
