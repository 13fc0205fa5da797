#pragma once

#include "design/island/IslandData.h"
#include "engine/async/Task.h"
#include "island/IslandManager.h"

// Monsters that stand in the way of the rebuilding. Their steps cost no acorns: they are made by winning a stage, and
// the fight against some can be left out.
class IslandQuests : public IslandConcern {
public:
    using IslandConcern::IslandConcern;

    // A step has led there, so its dialog opens by itself.
    bool IsForceRepelOpen = false, IsForceBossOpen = false;

    static bool IsQuest(int32_t progressId);
    // Monsters stand where the save has them, and whoever is afraid of them is there.
    void Init();
    void UpdateSections();                                             // who is afraid comes later, in the show
    Ref<engine::VirtualCamera> GetBattleCamera(int32_t repelId) const; // or none
    // Those that this step has drawn here come.
    Task<> Arrive(int32_t progressId);

    Task<> AppearDrubbo(int32_t progressId); // the thief cat, and is caught in the act
    // Whether the thief cat comes to this place: at least two of its steps lie behind complete sections.
    bool CheckAnyOneClearDrubbo(int32_t id) const;

    // What the button of their marks does.
    void Open(int32_t progressId);
    static Task<bool> OfferBoss(int32_t stageId); // of any monster on the island; true when the player goes there
    // By the home, as soon as something may open by itself: goes on with a step whose fight was won, or opens the next
    // one. True when there was something to do.
    bool Continue();

private:
    using Kind = IslandData::eProgressType;

    int32_t FindOpen(bool isWon) const;
    Task<> Finish(int32_t progressId);
    Task<> Meet(int32_t progressId);
    Task<bool> ShowRepelQuestUI(int32_t progressId); // true when the player goes to the stage
    Task<> Release(const IslandData::ProgressData& step, Kind kind);
};
