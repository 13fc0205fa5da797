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

// Decides which lessons of a stage are due, and plays them one after the other. StageLessons knows what the player may
// do during a lesson, and Lessons.h has their contents.
class SequenceTutorials : public PuzzleConcern {
public:
    using Id = Define::TutorialFlag::Id;

    explicit SequenceTutorials(PuzzleGame& game);
    ~SequenceTutorials();

    List<Id> mSequenceTutorialRequests = List<Id>::Empty();
    bool IsPlayedTutorial = false; // a lesson has ended in this stage

    void Reset(); // for a new stage
    // Queues the lessons for the start of the stage.
    void SetupTutorial(Define::Stage::StageType stageType);
    void MonsterTutorial();
    // Returns false if the lesson was already queued.
    bool RequestSequenceTutorial(Id id);

    // Starts a lesson if the play has just met its conditions. Called in the state NORMAL, when the board is at rest
    // and the last move is completely over. Returns true if the frame must end: the state is now SEQUENCE_TUTORIAL, or
    // a lesson was marked as done, since the player has already used its booster.
    bool OfferTutorial();
    // Runs the state SEQUENCE_TUTORIAL: plays the queued lessons, and then returns to the game.
    void StateSequenceTutorial();

    // Plays a lesson, unless the player skips lessons. Calls finished once in any case.
    void StartSequenceTutorial(Id id, const Callback<>& finished);
    bool IsPlaying() const { return m_Play.IsRunning(); }
    void ExplainSkills(); // explains the cats' skills at their first use, while the game is paused

    static bool IsDone(Id id);

private:
    Routine AskToSkip();
    Routine Play(Id id, Callback<> finished);
    void RequestUnlessDone(Id id);
    void RequestWith(Id id, Define::Puzzle::PO_KIND kind);
    Routine WaitFor(Id id, Define::Puzzle::PO_KIND kind);
    void Finish(Id id);
    void End();

    std::unique_ptr<Lesson> m_Lesson; // the current lesson
    Routine m_Play;
    List<Routine> m_Waiting = List<Routine>::Empty(); // each waits for the piece that its lesson explains
};
