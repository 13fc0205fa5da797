#pragma once

#include "engine/async/Callback.h"
#include "engine/async/Routine.h"
#include "puzzle/PuzzleGame.h"

#include <memory>

namespace Define::Puzzle {
enum class PO_KIND : int32_t;
}
namespace Define::Stage {
enum class StageType : int32_t;
}
namespace Define::TutorialFlag {
enum class Id : int32_t;
}
class Lesson;

// The lessons that a stage gives, one after the other: which ones are due, and the one that runs. What a lesson lets
// the player do stands in StageLessons, and what it shows in Lessons.h.
class SequenceTutorials : public PuzzleConcern {
public:
    using Id = Define::TutorialFlag::Id;

    explicit SequenceTutorials(PuzzleGame& game);
    ~SequenceTutorials();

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
    bool IsPlaying() const { return m_Play.IsRunning(); }
    void ExplainSkills(); // once, while the game stands still

    static bool IsDone(Id id);

private:
    Routine AskToSkip();
    Routine Play(Id id, Callback<> finished);
    void RequestUnlessDone(Id id);
    void RequestWith(Id id, Define::Puzzle::PO_KIND kind);
    Routine WaitFor(Id id, Define::Puzzle::PO_KIND kind);
    void Finish(Id id);
    void End();

    std::unique_ptr<Lesson> m_Lesson; // that runs
    Routine m_Play;
    List<Routine> m_Waiting = List<Routine>::Empty(); // for what a lesson explains
};
