#pragma once

#include "TestBoard.h"
#include "puzzle/results/WinParamter.h"
#include "puzzle/stage/StageLaunch.h"
#include "puzzle/stage/StageScore.h"
#include "puzzle/stage/WinProcess.h"
#include "save/UserData.h"
#include "save/items/Item.h"
#include "session/StageContext.h"
#include "ui/PopupTest.h"

// Base class for tests of everything that happens after a win.
struct WinTest : PopupTest, TestBoard {
    WinTest() : TestBoard(static_cast<Driver&>(*this)) {}

    static Data::UserData& Save() { return *Data::UserData::Instance(); }
    static Data::User::Item& Items() { return *Save().mItem; }

    // Begins a stage and wins it with this score and this many jewels from the board.
    const WinParamter& Win(int32_t stage = 1001001, int32_t score = 1000, int32_t jewels = 2) {
        Begin(stage);
        Game->Score->mScore = score;
        Game->Score->mGetJewel = jewels;
        Game->Wins->Process();
        return *Game->Wins->Result();
    }
    void Begin(int32_t stage) {
        if (!Game) Draw("gwbog\nogwgp\nwgbwo\n");
        const auto chosen = StartProcessTask(StageLaunch::Choose(stage));
        RunUntil([&] { return !chosen.IsRunning(); });
        ASSERT_TRUE(*chosen.Result());
        Game->Wins->Reset();
    }
};
