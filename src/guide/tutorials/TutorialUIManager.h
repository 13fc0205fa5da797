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

// Leads the player through what is new: shows it, and waits for him.
//     const Ref<TutorialUIManager> tutorials = TutorialUIManager::Instance();
//     tutorials->SetTutorialWindow({.Parent = mTutorialParent, .Position = {0, 150, 0}}, text);
//     co_await tutorials->TapWait();
class TutorialUIManager : public SceneSingleton<TutorialUIManager>, public TutorialOverlays, public TutorialRequests {
public:
    using PuzzleId = Define::TutorialFlag::Id;

    TutorialUIManager() : TutorialOverlays(static_cast<Component&>(*this)) {}

    void OnUpdate() override; // begins with what is requested as soon as the island is free
    void OnLateUpdate() override { FollowWindow(); }

    // Which stage of the puzzle teaches what. NONE for others, and -1 for what no stage teaches.
    static PuzzleId GetPuzzleTutorialId(int32_t stageId);
    static int32_t GetPuzzleTutorialStageId(PuzzleId id);
    static PuzzleId GetPuzzleConditionTutorialId(Define::Puzzle::PO_CONDITION_KIND kind);
    static bool IsTutorialStage(); // the present one, unless the player skips its lesson

    // The finger comes, and leaves again.
    Routine TapWait();
    Routine TapOrTimeWait(float seconds);

    bool IsTutorialUseBeforeBooster = false; // it has given the player a booster for this stage
    bool IsCancelTutorialDressup = false;    // the player has left the one about clothes
    void CancelTutorialDressup();

private:
    DESCRIBED(TutorialUIManager);
};
