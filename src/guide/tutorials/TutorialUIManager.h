#pragma once

#include "core/SceneSingleton.h"
#include "guide/tutorials/TutorialOverlays.h"
#include "guide/tutorials/TutorialRequests.h"

namespace Define::Puzzle {
enum class PO_CONDITION_KIND : int32_t;
}
namespace Define::TutorialFlag {
enum class Id : int32_t;
}

// Guides the player through new features: shows them, and waits for the player's taps:
//     const Ref<TutorialUIManager> tutorials = TutorialUIManager::Instance();
//     tutorials->SetTutorialWindow({.Parent = mTutorialParent, .Position = {0, 150, 0}}, text);
//     co_await tutorials->TapWait();
class TutorialUIManager : public SceneSingleton<TutorialUIManager>, public TutorialOverlays, public TutorialRequests {
public:
    using PuzzleId = Define::TutorialFlag::Id;

    TutorialUIManager() : TutorialOverlays(static_cast<Component&>(*this)) {}

    void OnUpdate() override; // starts requested tutorials as soon as the island is free
    void OnLateUpdate() override { FollowWindow(); }

    // These find the tutorial of a stage or condition, and the stage of a tutorial. NONE if there is no tutorial, and
    // -1 if there is no stage.
    static PuzzleId GetPuzzleTutorialId(int32_t stageId);
    static int32_t GetPuzzleTutorialStageId(PuzzleId id);
    static PuzzleId GetPuzzleConditionTutorialId(Define::Puzzle::PO_CONDITION_KIND kind);
    static bool IsTutorialStage(); // true if the current stage has a tutorial that isn't skipped
    // Returns true if no boosters can be chosen before the current stage, because of its tutorial. The first tutorials
    // of a new player don't lock them.
    static bool LocksBoosters();

    // Waits until the player has touched the screen and released it.
    Routine TapWait();
    Routine TapOrTimeWait(float seconds);

    bool IsTutorialUseBeforeBooster = false; // the tutorial has given the player a booster for this stage
    bool IsCancelTutorialDressup = false;    // the player has left the tutorial about clothes
    void CancelTutorialDressup();

private:
    DESCRIBED(TutorialUIManager);
};
