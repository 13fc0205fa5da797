#pragma once

#include "engine/async/Callback.h"
#include "engine/async/Task.h"
#include "puzzle/PuzzleGame.h"

#include <optional>

struct WinParamter;

// What becomes of a won stage: the player's rewards and records, the save, and the word to the server.
class WinProcess : public PuzzleConcern {
public:
    explicit WinProcess(PuzzleGame& game);

    bool IsOnceWinProcess = false;
    int32_t mRemineMoveClinchedWin = -1; // moves left when the last goal was reached; before the bonus takes them

    void Reset();                                                // for a new play
    void Process();                                              // once a play; neither throws nor waits
    Shared<WinParamter> Result() const { return mWinParameter; } // never none
    // Comes when the server has heard of the win, or can't.
    void PostFinish(const Callback<>& finished);

private:
    void Reward();
    void ClearStage();
    void CountAchievements();

    Shared<WinParamter> mWinParameter;
    std::optional<StartedTask<void>> m_Posts;
};
