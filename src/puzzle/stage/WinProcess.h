#pragma once

#include "engine/async/Callback.h"
#include "puzzle/PuzzleGame.h"

struct WinParamter;

// What becomes of a won stage: the player's rewards and records, the save, and the word to the server.
class WinProcess : public PuzzleConcern {
public:
    explicit WinProcess(PuzzleGame& game);

    bool IsOnceWinProcess = false;

    void Reset() { IsOnceWinProcess = false; }                   // for a new play
    void Process();                                              // once a play; neither throws nor waits
    Shared<WinParamter> Result() const { return mWinParameter; } // never none
    // Tells the server of the stages that it doesn't know yet. Ends when it has answered or failed.
    void PostFinish(const Callback<>& finished);

private:
    Shared<WinParamter> mWinParameter;
};
