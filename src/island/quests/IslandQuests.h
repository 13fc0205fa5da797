#pragma once

#include "design/island/IslandData.h"
#include "engine/async/Task.h"
#include "island/IslandManager.h"

// Monsters that stand in the way of the rebuilding. Their steps cost no acorns: they are made by winning a stage, and
// some fights can be skipped.
class IslandQuests : public IslandConcern {
public:
    using IslandConcern::IslandConcern;

    // A step has led to a fight, whose dialog opens by itself.
    bool IsForceRepelOpen = false, IsForceBossOpen = false;

    static bool IsQuest(int32_t progressId);
    // Places the monsters as the save has them, and the cats that are afraid of them.
    void Init();
    void UpdateSections();                                             // without the cats, which come later in the show
    Ref<engine::VirtualCamera> GetBattleCamera(int32_t repelId) const; // null for an unknown fight
    // Plays the arrival of the monsters that this step has attracted.
    Task<> Arrive(int32_t progressId);

    Task<> AppearDrubbo(int32_t progressId); // plays how the thief cat appears, and is caught in the act
    // True if the thief cat comes to this place: at least two of its steps follow only completed sections.
    bool CheckAnyOneClearDrubbo(int32_t id) const;

    // Does what the button of a quest's mark says.
    void Open(int32_t progressId);
    static Task<bool> OfferBoss(int32_t stageId); // for any monster on the island; true if the player goes to the stage
    // Called by the home as soon as something may open by itself. Goes on with a step whose fight was won, or opens the
    // next fight. Returns false if there is nothing to do.
    bool Continue();

private:
    using Kind = IslandData::eProgressType;

    int32_t FindOpen(bool isWon) const;
    Task<> Finish(int32_t progressId);
    Task<> Meet(int32_t progressId);
    Task<bool> ShowRepelQuestUI(int32_t progressId); // true when the player goes to the stage
    Task<> Release(const IslandData::ProgressData& step, Kind kind);
};
