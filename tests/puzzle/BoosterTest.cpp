/*
 * Checks the boosters used during a stage, those chosen before it and the aiming of the cannon.
 * Arm opens a booster, Touch and Release then play the finger, and the tests compare the flow's
 * state, the item stock and the board. Touch leaves the finger down, so it has to be followed by
 * Release unless a drag is tested. Most tests start from the board that Lay draws, with 3 of each
 * booster used here in stock.
 */
#include "puzzle/boosters/Boosters.h"

#include "BoardTest.h"
#include "core/define/PieceKind.h"
#include "engine/draw/Camera.h"
#include "engine/input/Input.h"
#include "engine/objects/Transform.h"
#include "puzzle/board/BoardCells.h"
#include "puzzle/board/BoardPlacement.h"
#include "puzzle/boosters/BoomerangAssist.h"
#include "puzzle/boosters/PreBoosters.h"
#include "puzzle/gimmicks/Machines.h"
#include "puzzle/pieces/PieceViews.h"
#include "puzzle/pieces/PuzzleObject.h"
#include "puzzle/special/SpecialSelection.h"
#include "puzzle/stage/StageFlow.h"
#include "puzzle/stage/StageScore.h"
#include "save/UserData.h"
#include "save/items/Item.h"
#include "session/StageContext.h"

namespace {

using namespace Define::Puzzle;
using K = PO_KIND;
using BoosterId = Define::Item::BoosterId;
using Id = Define::Item::Id;
using STATE = StageFlow::STATE;

struct BoosterTest : BoardTest {
    // The user data is loaded first and stocked afterwards, so the tests can count down from 3.
    BoosterTest() {
        Data::UserData::Instance()->Load(true);
        Items().PutItemInventry(Id::PaidBoosterPointCrush, 3);
        Items().PutItemInventry(Id::PaidBoosterCrossCrush, 3);
        Items().PutItemInventry(Id::PaidBoosterSwap, 3);
        Show();
        Lay();
    }
    static Data::User::Item& Items() { return *Data::UserData::Instance()->mItem; }

    void Lay() {
        Draw(
            "*gbop\n" // makes sure that there is a move
            "opwgb\n"
            "gbopw\n"
            "pwgbo\n"
            "bopwg");
        Rest();
    }
    // The item id is the same for all boosters. Even so, the first test sees the cross booster
    // take from its own stock.
    void Arm(BoosterId booster) { Game->InStageBoosters->OnBoosterUIOpen(booster, Id::PaidBoosterPointCrush); }
    // The frame after the press lets the game handle it before anything else happens. Fractional
    // cells are allowed, so that a drag can end between two cells.
    void Touch(Vector2 cell) {
        Input::Press(0, OnScreen(cell));
        Frames();
    }
    void Release() {
        Input::Release(0);
        Frames();
    }
};

TEST_F(BoosterTest, EachActsWhereItIsAimedAndIsSpentOnce) {
    // Sums the counters of all kinds. They go on counting from one case to the next, so the test
    // uses the difference.
    const auto crushed = [this] {
        int32_t all = 0;
        for (const int32_t number : Game->Score->mCrushNums) all += number;
        return all;
    };
    // On a board of 5 by 5 the row and the column through {3, 3} have 5 + 5 - 1 = 9 cells. More
    // may go if falling pieces match.
    const struct {
        BoosterId Booster;
        Id Item;
        int32_t Crushed; // minimum number of pieces
    } cases[] = {{BoosterId::BoosterPointCrush, Id::PaidBoosterPointCrush, 1},
                 {BoosterId::BoosterCrossCrush, Id::PaidBoosterCrossCrush, 9}};
    for (const auto& one : cases) {
        SCOPED_TRACE(EnumName(one.Booster).Str());
        // The id is kept instead of the pointer because the piece should be gone from the board
        // when it is looked for.
        const int32_t before = crushed(), target = At(3, 3)->mID;
        Arm(one.Booster);
        Touch({3, 3});
        Release();
        Rest();
        EXPECT_GE(crushed() - before, one.Crushed);
        EXPECT_FALSE(Game->Cells->mPObjList.Find([=](const PuzzleObject* piece) { return piece->mID == target; }));
        EXPECT_EQ(Items().GetItemInventry(one.Item), 2);
        // A booster costs an item but no move.
        EXPECT_EQ(Game->Score->mUseMoveNum, 0);
        EXPECT_EQ(Faults(), "");
    }
}

TEST_F(BoosterTest, PiecesChangePlacesByTapsAndByDrags) {
    // With equal to {2, 2} means that nothing may change places. For drags the longer direction
    // decides: {2.6, 2.4} lies 0.6 to the right and only 0.4 up, so the piece goes to {3, 2}. A
    // shift of 0.1 is too short to count.
    const struct {
        const char* What;
        Vector2 First, Second;
        bool IsDrag;
        Vector2Int With; // the cell in which the first piece ends up
        bool IsQuick = false;
    } cases[] = {{"diagonally", {2, 2}, {3, 3}, false, {3, 3}},
                 {"too far", {2, 2}, {4, 2}, false, {2, 2}},
                 {"by a drag", {2, 2}, {2.9f, 2}, true, {3, 2}},
                 {"by a drag that ends in the same frame", {2, 2}, {2.9f, 2}, true, {3, 2}, true},
                 {"by a drag upwards that has slid to the side", {2, 2}, {2.6f, 2.4f}, true, {3, 2}},
                 {"hardly moved", {2, 2}, {2.1f, 2}, true, {2, 2}}};
    for (const auto& one : cases) {
        SCOPED_TRACE(one.What);
        Lay();
        const PuzzleObject* first = At(2, 2);
        Arm(BoosterId::BoosterSwap);
        Touch(one.First);
        if (one.IsDrag) {
            Input::Move(0, OnScreen(one.Second));
            // Without this frame the movement and the release reach the game together.
            if (!one.IsQuick) Frames();
        } else {
            Release();
            // The second tap is completed by the Release that the drags use too.
            Touch(one.Second);
        }
        Release();
        const bool isSwapped = one.With != Vector2Int(2, 2);
        // This is checked before Rest: a successful swap leaves the selection at once, while a
        // failed one keeps the booster open for another try.
        EXPECT_EQ(Game->Flow->mState == STATE::BOOSTER_SELECT, !isSwapped);
        Rest();
        EXPECT_EQ(first->mBoardPos, one.With);
        EXPECT_EQ(Faults(), "");
        // Closes the booster where the swap failed, so that the next case doesn't start with it
        // still open.
        Game->InStageBoosters->OnBoosterUIClose(BoosterId::BoosterSwap, false);
    }
}

TEST_F(BoosterTest, AFingerThatStaysDownMovesNothingMore) {
    Arm(BoosterId::BoosterSwap);
    Touch({2, 2});
    Input::Move(0, OnScreen({2.9f, 2}));
    Rest();
    // The first drag has already moved the piece to {3, 2}. The same finger going on to {3, 3}
    // must not start another swap.
    Input::Move(0, OnScreen({3, 3}));
    Frames(2);
    EXPECT_TRUE(At(3, 2)->IsStop());
}

TEST_F(BoosterTest, ATouchThatHitsNothingCostsNothing) {
    // One cell lies to the left of the board, the other far beyond its upper right corner. Either
    // touch ends the aiming and keeps the item.
    for (const Vector2 cell : {Vector2(-1, 3), Vector2(11, 11)}) {
        Arm(BoosterId::BoosterPointCrush);
        Touch(cell);
        Release();
        EXPECT_EQ(Game->Flow->mState, STATE::NORMAL);
        EXPECT_TRUE(Game->Flow->IsCanInput());
    }
    EXPECT_EQ(Items().GetItemInventry(Id::PaidBoosterPointCrush), 3);
}

// An aiming touch that has no effect must neither select nor move a piece.
TEST_F(BoosterTest, ATouchThatAimsIsNoMove) {
    Draw(
        "*gbop\n"
        "opwgb\n"
        "gbWpw\n"
        "pwgbo\n"
        "bopwg");
    Rest();
    const PuzzleObject* horn = At(3, 3);
    // The finger is lifted once over the horn itself, which would otherwise be a tap, and once
    // over its neighbour, which would be a swap.
    for (const Vector2 end : {Vector2(3, 3), Vector2(4, 3)}) {
        Arm(BoosterId::BoosterPointCrush);
        Touch({3, 3});
        EXPECT_EQ(Game->Flow->mState, STATE::NORMAL) << "a horn can't be crushed";
        Input::Move(0, OnScreen(end));
        Frames(2);
        Release();
        EXPECT_FALSE(Game->Selection->mSelectSPPO);
        EXPECT_EQ(At(3, 3), horn);
        Rest();
    }
    EXPECT_EQ(Game->Score->mUseMoveNum, 0);
}

// A tap on the cannon itself cancels the aiming.
TEST_F(BoosterTest, TheCannonIsAimedOrLeftByOneTap) {
    Draw(
        "*gbop\n"
        "opCCb\n"
        "gbCCw\n"
        "pwgbo\n"
        "bopwg\n\n"
        "C = neko_cannon");
    Rest();
    // The first place belongs to the cannon, the second is an ordinary piece that becomes its
    // target.
    for (const Vector2 at : {Vector2(3, 3), Vector2(2, 2)}) {
        Touch({3, 3});
        Release();
        ASSERT_EQ(Game->Flow->mState, STATE::NEKO_CANNON_SELECT);
        Touch(at);
        // The finger stays down for 30 frames after the aiming has been decided, so that its late
        // release could be mistaken for a tap on a piece.
        Frames(30);
        Release();
        Frames(30);
        EXPECT_EQ(Game->Flow->mState, STATE::NORMAL);
        EXPECT_FALSE(Game->Selection->mSelectColorPO);
    }
    // Only the second round aimed at a cell, so the target is that one.
    EXPECT_EQ(Game->Machinery->CannonTarget(), Vector2Int(2, 2));
}

TEST_F(BoosterTest, WhatNeverHadRoomComesBackOnce) {
    GetStageContext().mUsePuzzlePreBoosters.Put(BoosterId::BoosterRainbow, Id::PaidBoosterRainbow);
    // There are only special pieces here, so the rainbow booster finds none that it could replace.
    Draw(
        "-!*%-\n"
        "*%-!*");
    Rest();
    Game->PreStageBoosters->GiveBack();
    Game->PreStageBoosters->GiveBack();
    // The fixture puts none of these in stock, so 1 means that the second GiveBack returned
    // nothing more.
    EXPECT_EQ(Items().GetItemInventry(Id::PaidBoosterRainbow), 1);
    EXPECT_TRUE(GetStageContext().mUsePuzzlePreBoosters.IsEmpty());
}

TEST_F(BoosterTest, ThoseFromBeforeTheStageWaitForRoom) {
    StageContext::Boosters& chosen = GetStageContext().mUsePuzzlePreBoosters;
    chosen.Put(BoosterId::BoosterMissilexBomb, Id::PaidBoosterMissilexBomb);
    chosen.Put(BoosterId::BoosterRainbow, Id::PaidBoosterRainbow);
    chosen.Put(BoosterId::BoosterBoomerang, Id::PaidBoosterBoomerang);
    // Only the w and the g are plain. That is room for one of the three boosters, and two have to
    // wait.
    Draw(
        "-!*%-\n"
        "w-!*g\n"
        "*%-!*");
    Rest();
    EXPECT_EQ(chosen.Count(), 2);
    EXPECT_EQ(GetStageContext().mUsePuzzlePreBoostersBackup.Count(), 2);
    EXPECT_EQ(Game->Assist->mHollebyBoomerangGauge(), 95); // the cat doesn't need a booster for this

    Lay();
    // The new board has plenty of plain pieces, so the waiting boosters get their places.
    EXPECT_TRUE(chosen.IsEmpty());
    EXPECT_TRUE(GetStageContext().mUsePuzzlePreBoostersBackup.IsEmpty());
    int32_t specials = 0;
    // The flag adds 1 for each special piece. One of the four is the * from the drawing.
    for (const PuzzleObject* piece : Game->Cells->mPObjList) specials += piece->IsSPKind;
    EXPECT_EQ(specials, 4); // including the bomb
}

// The player has left the stage while the booster's scene was playing, and the next stage isn't ready yet.
TEST_F(BoosterTest, ASceneThatOutlivesItsStageDoesNotBeginTheNext) {
    Arm(BoosterId::BoosterPointCrush);
    // Aims directly at the centre of the cell, without a finger.
    Game->InStageBoosters->Aim(Vector2(Game->Cells->GetDefaultCoords({2, 2})));
    Frames(5);
    ASSERT_EQ(Game->Flow->mState, STATE::BOOSTER_WAIT);
    Game->Flow->ChangeState(STATE::CREATESTAGE);
    // Long enough for the scene to reach its end, which must leave the state of the new stage
    // alone.
    Frames(300);
    EXPECT_EQ(Game->Flow->mState, STATE::CREATESTAGE);
}

} // namespace
