#pragma once

#include "engine/async/Callback.h"
#include "puzzle/PuzzleGame.h"

namespace Define::Stage {
enum class StageType : int32_t;
}
namespace Define::TutorialFlag {
enum class Id : int32_t;
}

// The lessons that a stage gives, one after the other: which ones are due, and the one that runs. What a lesson lets
// the player do stands in StageLessons.
class SequenceTutorials : public PuzzleConcern {
public:
    using PuzzleConcern::PuzzleConcern;
    using Id = Define::TutorialFlag::Id;

    List<Id> mSequenceTutorialRequests = List<Id>::Empty();
    bool IsPlayedTutorial = false; // one has ended in this stage

    void Reset(); // a stage is created
    // At the end of its start, one after the other.
    void SetupTutorial(Define::Stage::StageType stageType);
    void MonsterTutorial();
    // False when it was queued before.
    bool RequestSequenceTutorial(Id id);

    // For the state NORMAL, on a settled board with nothing of the last move left: queues a lesson that the game has
    // led up to, and goes to SEQUENCE_TUTORIAL. True when the frame ends there.
    bool OfferTutorial();
    // The state SEQUENCE_TUTORIAL, all of it: the next lesson, what follows it, and the way back.
    void StateSequenceTutorial();

    // Plays a lesson, or none if the player skips them, and calls back once.
    void StartSequenceTutorial(Id id, const Callback<>& finished);
    bool IsPlaying() const { return false; }
    void ExplainSkills() {} // once, while the game stands still
};
