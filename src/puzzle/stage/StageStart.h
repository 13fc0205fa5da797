#pragma once

#include "engine/async/Task.h"
#include "puzzle/PuzzleGame.h"

enum class TipsDisplay : int32_t;

// The start of a stage, from a covered screen to the first move: loads and creates the stage, shows and offers it, and
// starts the play.
class StageStart : public PuzzleConcern {
public:
    ENUM(Way, int32_t, First, Retry, Next);

    using PuzzleConcern::PuzzleConcern;

    // Starts the chosen stage. For Way::First, the screen must already be covered. Returns to the home screen if the
    // stage can't be played.
    void Begin(Way way);
    void OnBoardReady(); // called when the board is ready for the play
    void PlayProcess();  // called when the player can make the first move
    // For a stage that can't be played: gives back what it has cost, and returns to the home screen.
    void Refuse(bool isPaid = true);

    static Task<> Cover(TipsDisplay between); // returns when the stage is completely covered
    static Task<> Uncover();

private:
    Task<> Try(Way way);
    Task<bool> Run(Way way); // returns false if the stage can't be played
    Task<> LeadHome();
    Task<bool> Load(Way way, bool isRetry);
    Task<bool> Create();
    Task<bool> OfferRepel();
    Task<bool> Offer(bool isRetry);
    Task<> Introduce();
    Task<> MonsterQuestWarning();

    int32_t m_Followed = 0; // number of stages that the player has played directly before this one
};
