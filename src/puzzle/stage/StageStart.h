#pragma once

#include "engine/async/Task.h"
#include "puzzle/PuzzleGame.h"

enum class TipsDisplay : int32_t;

// Everything from a covered screen to the first move: the stage is loaded and created, shown and offered, and begins.
class StageStart : public PuzzleConcern {
public:
    ENUM(Way, int32_t, First, Retry, Next);

    using PuzzleConcern::PuzzleConcern;

    // The first time the chosen stage, behind a screen that is covered already. A stage that can't be played leads
    // home.
    void Begin(Way way);
    void OnBoardReady(); // it lies there as it will be played
    void PlayProcess();  // the first move can be made
    // It can't be played: the player gets back what it has cost, and goes home.
    void Refuse(bool isPaid = true);

    static Task<> Cover(TipsDisplay between); // until nothing is seen of the stage
    static Task<> Uncover();

private:
    Task<> Try(Way way);
    Task<bool> Run(Way way); // false when it can't be played
    Task<> LeadHome();
    Task<bool> Load(Way way, bool isRetry);
    Task<bool> Create();
    Task<bool> OfferRepel();
    Task<bool> Offer(bool isRetry);
    Task<> Introduce();
    Task<> MonsterQuestWarning();

    int32_t m_Followed = 0; // stages played one straight after the other, before this one
};
