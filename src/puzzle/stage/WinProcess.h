#pragma once

#include "engine/async/Callback.h"
#include "engine/async/Task.h"
#include "puzzle/PuzzleGame.h"

#include <optional>

struct WinParamter;

// Processes a won stage: gives rewards, updates records, saves, and informs the server.
class WinProcess : public PuzzleConcern {
public:
    explicit WinProcess(PuzzleGame& game);

    bool IsOnceWinProcess = false;
    // Moves that were left when the last goal was reached, before the bonus uses them; -1 before the win.
    int32_t mRemineMoveClinchedWin = -1;

    void Reset(); // for a new play
    // Gives the rewards, saves, and starts to inform the server, once per play. Never throws or waits.
    void Process();
    Shared<WinParamter> Result() const { return mWinParameter; } // never null
    // Calls finished when the server has been informed, or can't be.
    void PostFinish(const Callback<>& finished);

private:
    void Reward();
    void ClearStage();
    void CountAchievements();

    Shared<WinParamter> mWinParameter;
    std::optional<StartedTask<void>> m_Posts;
};
