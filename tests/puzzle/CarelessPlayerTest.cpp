/*
 * Plays stages with random input and checks after the moves that the board has no faults. PlayAll
 * walks through the boards and hands each to Play, which loads the stage and repeats Act, the
 * single turn that mixes attacks, help, boosters, taps and swaps. The choices come from Player,
 * which is seeded again for each game, so the board and seed in the trace are enough to find a
 * failing game again. Other tests build their own boards, from drawings or by replacing pieces,
 * and most of them use Act too. The fields of the fixture steer Act and Play and must be set
 * before the first game.
 */
#include "BoardTest.h"
#include "assets/AddressableKeyEnum.h"
#include "assets/ResManager.h"
#include "core/define/OtherFlag.h"
#include "core/define/PieceKind.h"
#include "core/define/TutorialFlag.h"
#include "design/DesignTables.h"
#include "design/puzzle/PuzzleObjectExchangeDatas.h"
#include "design/puzzle/PuzzleStageData.h"
#include "puzzle/PuzzleUtil.h"
#include "puzzle/board/BoardCells.h"
#include "puzzle/board/BoardInput.h"
#include "puzzle/board/BoardPlacement.h"
#include "puzzle/board/BoardTick.h"
#include "puzzle/board/MoveSearch.h"
#include "puzzle/boosters/BoomerangAssist.h"
#include "puzzle/boosters/Boosters.h"
#include "puzzle/boosters/CatPowerSkills.h"
#include "puzzle/boosters/PreBoosters.h"
#include "puzzle/monsters/MonsterAttacks.h"
#include "puzzle/pieces/PuzzleObject.h"
#include "puzzle/special/SpecialSelection.h"
#include "puzzle/stage/StageFlow.h"
#include "puzzle/stage/StageGoals.h"
#include "puzzle/stage/StageHud.h"
#include "puzzle/stage/StageScore.h"
#include "save/UserData.h"
#include "save/player/Player.h"
#include "session/PuzzleObjects.h"
#include "session/StageContext.h"

#include <chrono>

namespace {

using namespace Define::Puzzle;

enum class Picture { None, Frames, Views }; // None if the player doesn't wait for animations

using Clock = std::chrono::steady_clock;

// FUZZ_SECONDS sets a longer time.
auto End() {
    // Each test that calls End gets this time for itself. Text that isn't a number counts as 0,
    // which leaves only the minimum number of games in the loops.
    const char* seconds = std::getenv("FUZZ_SECONDS");
    return Clock::now() + std::chrono::duration<double>(seconds ? std::atof(seconds) : 1);
}

// Makes random moves, and taps special pieces.
struct CarelessPlayerTest : BoardTest {
    // Drawing from the stage's numbers instead would change which pieces fall whenever a choice is
    // added here.
    Xorshift Player{1}; // separate from the stage's random numbers
    // Adds an attack to about a third of the turns.
    bool HasMonster = false;
    // Play copies this into the stage before loading it, so tests that load or draw a board
    // themselves aren't affected.
    int32_t RushAfter = 5; // number of combos
    bool IsHasty = false;  // moves without waiting for the pieces, as in fights against a monster
    // Gives 0 to sides - 1, so Dice(3) is 0, 1 or 2. The number of sides must be above 0, which is
    // why lists are checked for being empty before one of their pieces is drawn.
    int32_t Dice(int32_t sides) { return static_cast<int32_t>(Player.Next() % static_cast<uint32_t>(sides)); }

    void Act();
    void Enchant();
    void Boost();
    void Help();
    void Learn();
    void Suffer();
    // Returns the board after each turn.
    List<Text> Play(int32_t board, int32_t seed, int32_t turns, Picture picture);
    void PlayAll(Picture picture);
};

// Creates two special pieces side by side, like the boosters at the start of a stage.
void CarelessPlayerTest::Enchant() {
    constexpr PO_KIND Kinds[] = {PO_KIND::ROCKET_H, PO_KIND::ROCKET_V, PO_KIND::BOMB, PO_KIND::BOOMERANG,
                                 PO_KIND::HORN_G};
    // Touchable pieces needn't be coloured, so the colour is checked again below, for both pieces.
    const PieceList pieces = Game->Cells->GetPuzzleObjectsTouchable();
    if (pieces.IsEmpty()) return;
    PuzzleObject* piece = pieces[Dice(pieces.Count())];
    // The right neighbour can be null, for instance at the edge. A piece that is not coloured or
    // not at rest is skipped, so one piece or none may change.
    for (PuzzleObject* one : {piece, At(piece->mBoardPos.x + 1, piece->mBoardPos.y)})
        if (one && one->IsColor && one->IsStay())
            one->OnChangeKindRequest({.Kind = Kinds[Dice(5)], .mCrushReason = CRUSHREASON::PREBOOSTER});
    Rest();
}

// Uses a random booster in a random place.
void CarelessPlayerTest::Boost() {
    using Id = Define::Item::BoosterId;
    const PieceList pieces = Game->Cells->GetPuzzleObjectsTouchable();
    const bool isRush = Game->Flow->mState != StageFlow::STATE::NORMAL; // boosters can't be used during a rush
    if (isRush || !Game->Input->HasInput(nullptr) || pieces.IsEmpty()) return;
    // Dice leaves out its upper end, so the last booster drawn is the one before BoosterBoomerang.
    const auto first = static_cast<int32_t>(Id::BoosterPointCrush), end = static_cast<int32_t>(Id::BoosterBoomerang);
    const auto booster = static_cast<Id>(first + Dice(end - first));
    PuzzleObject* piece = pieces[Dice(pieces.Count())];
    Boosters& boosters = *Game->InStageBoosters;
    boosters.OnBoosterUIOpen(booster, Define::Item::Id::None);
    if (booster <= Id::BoosterSwap) {
        // The second cell is for boosters that need two, like a swap. If the first aim already
        // ended the selection, the state has changed and the second is skipped. The neighbour's
        // offset is drawn in either case.
        for (const Vector2Int cell : {piece->mBoardPos, piece->mBoardPos + MoveSearch::Offsets[Dice(8)]})
            if (Game->Flow->mState == StageFlow::STATE::BOOSTER_SELECT)
                boosters.Aim(Vector2(Game->Cells->GetDefaultCoords(cell)));
        boosters.OnBoosterUIClose(booster, false); // cancels the booster if it has no target
    } else {                                       // boosters that can't be aimed
        // The target has to be in place before the state changes, since nothing is aimed
        // afterwards.
        boosters.mUseBoosterTargetPO = piece;
        Game->Flow->ChangeState(StageFlow::STATE::BOOSTER_WAIT);
    }
}

// Gives random help: skills of the cat, boosters at the start, and those for continuing after a loss.
void CarelessPlayerTest::Help() {
    using Id = Define::Item::BoosterId;
    using Item = Define::Item::Id;
    // This refers to the stage context itself, so what is put here outlasts the game until Play
    // empties it for the next one.
    StageContext::Boosters& chosen = GetStageContext().mUsePuzzlePreBoosters;
    for (const Id booster : {Id::BoosterMissile, Id::BoosterBomb, Id::BoosterRainbow, Id::BoosterMissilexBomb})
        if (Dice(3) == 0) chosen.Put(booster, Item::PaidBoosterMissile);
    if (Dice(2)) Game->Assist->Begin();
    // The five values 0 to 4 match the skill_define_id numbers that Learn gives to its rows.
    const auto skill = static_cast<Define::RirePower::RankSkillID>(Dice(5));
    Game->Skills->RequestRirePowerSkill(skill, false);
    if (Dice(2)) return;
    const auto first = static_cast<int32_t>(Item::Immediately_Homing);
    // Draws four times with repetition, so the same item can come up twice, and a count can be 0,
    // 1 or 2.
    for (int32_t i = 0; i < 4; ++i)
        Game->PreStageBoosters->mImmediatelyItems.Add({static_cast<Item>(first + Dice(5)), Dice(3)});
    // The callback writes to this local variable by reference, so the method must not return
    // before the routine has called it.
    bool isDone = false;
    Game->PreStageBoosters->ImmediatelyItemRoutine(1, {Game, [&isDone] { isDone = true; }});
    RunUntil([&isDone] { return isDone; });
}

// Defines the skills that Help uses: bombs, boomerangs, special pieces and moves.
void CarelessPlayerTest::Learn() {
    using namespace Define::RirePower;
    // Each row holds the type and the two parameters of one effect. Help draws one of five skills,
    // so a change in the number of rows has to be made there too.
    constexpr int32_t Skills[][3] = {{1, 0, 3}, {1, 3, 3}, {2, 4, 3}, {2, 1, 2}, {3, 4, 0}};
    const auto design = New<RirePowerData>();
    design->MasterRankTable->RankTableDataDict.Put(1, New<RirePowerData::RankTable::RankTableData>());
    for (const auto& [type, param1, param2] : Skills) {
        const auto row = New<RankSkillTableData>();
        const auto effect = New<PuzzleSkillTableData>();
        // The count is read before the row is added, so it is the index of the new row: the first
        // gets define id 0 and skill id 1, the last 4 and 5. The shared skill id links the row to
        // its effect.
        row->skill_define_id = design->MasterRankSkillTable->RankSkillTableDataList.Count();
        row->master_id = effect->skill_id = row->skill_id1 = row->skill_define_id + 1;
        effect->skilltype_id = type;
        effect->param1 = param1;
        effect->param2 = param2;
        design->MasterRankSkillTable->RankSkillTableDataList.Add(row);
        design->MasterPuzzleSkillTable->PuzzleSkillTableDataList.Add(effect);
    }
    GetTables().RirePowerMasterData = design;
    Data::UserData::Instance()->mPlayer->OtherFlag.On(Define::OtherFlag::Id::OpenRirePower);
}

// Lets a random monster attack, in addition to the effects of earlier attacks.
void CarelessPlayerTest::Suffer() {
    using Mode = MonsterAttacks::NeedleMode;
    const auto first = static_cast<int32_t>(PO_KIND::FRAME_BREATH),
               last = static_cast<int32_t>(PO_KIND::SUPERCELL_STORM);
    // Both ends of the range are equal, so the power from 1 to 6 is decided by Player alone.
    const int32_t power = 1 + Dice(6);
    Stage->mMonsterAttackPowerRange = {power, power};
    // The + 1 includes the last kind. This relies on the attacks being numbered without gaps
    // between the two ends.
    const auto attack = static_cast<PO_KIND>(first + Dice(last - first + 1));
    // Only an idle needle mode is changed; a mode left by an earlier attack goes on.
    if (Game->Attacks->mNeedleMode == Mode::Idle) Game->Attacks->mNeedleMode = Mode::Targeting;
    Game->Attacks->Start(attack);
    RunUntil([this] { return Game->Attacks->IsFinished(); });
    Rest();
    // Checked here as well as after the turn, so that a failure names the attack instead of the
    // move that follows it.
    EXPECT_EQ(Faults(), "") << "after " << EnumName(attack).View() << "\n" << Drawing().View();
}

// The rolls are independent, so one turn can contain an attack, help, new special pieces and a
// booster before its move. Without a monster the first roll isn't made at all, so the same seed
// gives another course than with one.
void CarelessPlayerTest::Act() {
    if (HasMonster && Dice(3) == 0) Suffer();
    if (Dice(10) == 0) {
        Help();
        Rest();
    }
    if (Dice(5) == 0) Enchant();
    if (Dice(8) == 0) {
        Boost();
        Rest();
    }
    // Collected only now, because the steps above can destroy or replace pieces and would leave
    // old pointers in the lists.
    const PieceList specials = Game->Selection->GetCanUseSPPOs(), pieces = Game->Cells->GetPuzzleObjectsTouchable();
    if (!specials.IsEmpty() && Dice(4) == 0) {
        const Vector2Int at = specials[Dice(specials.Count())]->mBoardPos;
        // The second tap follows only if the first was accepted.
        if (Tap(at)) Tap(at);
        return;
    }
    // Most random swaps match nothing, so half of the moves follow the hint.
    const auto& hint = Game->Appeals->mAppealInfoBackup;
    if (hint && hint->TriggerPO && Dice(2)) {
        // The swap takes a step, not a target: a hint from (3, 4) to (4, 4) becomes (1, 0).
        Swap(hint->TriggerPO->mBoardPos, hint->TriggerPOSwapPos - hint->TriggerPO->mBoardPos);
    } else if (!pieces.IsEmpty()) {
        Swap(pieces[Dice(pieces.Count())]->mBoardPos, MoveSearch::Offsets[Dice(8)]);
    }
}

// The settings for the stage and its context come before Load. The course has one entry for each
// turn that ends at rest, and is shorter than the number of turns after a win or a failure.
List<Text> CarelessPlayerTest::Play(int32_t board, int32_t seed, int32_t turns, Picture picture) {
    SCOPED_TRACE(testing::Message() << "board " << board << ", seed " << seed);
    List<Text> course = List<Text>::Empty();
    GetStageContext().PuzzleSkip = picture == Picture::None;
    // Views are created only when no game exists yet, so a caller that switches from another
    // picture has to call Leave first.
    if (picture == Picture::Views && !Game) Show();
    Player.SetSeed(seed);
    Stage->m_RireRireRushComboNum = RushAfter;
    GetStageContext().mUsePuzzlePreBoosters = StageContext::Boosters::Empty();
    Load(board, seed);
    Game->Tick->isPOFallWait = !IsHasty;
    Rest();
    // Catches a game left over from another kind of picture: pieces have a mGO only when views
    // were asked for.
    EXPECT_EQ(static_cast<bool>(Game->Cells->mPObjList[0]->mGO), picture == Picture::Views);
    for (int32_t turn = 0; turn < turns && !HasFailure() && !Game->Goals->CheckWin(); ++turn) {
        Act();
        // In a hurry only every fifth turn comes to rest and is checked. Of 20 turns these are 0,
        // 5, 10 and 15; after the others the next move comes within 0 to 29 frames.
        if (IsHasty && turn % 5) {
            Frames(Dice(30));
            continue;
        }
        Rest();
        EXPECT_EQ(Faults(), "") << "after turn " << turn << "\n" << Drawing().View();
        // The score is part of the entry, so two courses differ even if only the points do.
        course.Add(Drawing() + "\n" + std::to_string(Game->Score->mScore));
    }
    // The next stage often begins in the middle of a move.
    if (Dice(2)) Boost();
    else Act();
    Frames(Dice(60));
    return course;
}

void CarelessPlayerTest::PlayAll(Picture picture) {
    const auto end = End();
    const auto stages = Stages();
    const List<int32_t> boards = stages.Keys();
    ASSERT_FALSE(boards.IsEmpty());
    Learn();
    using Lesson = Define::TutorialFlag::Id;
    for (const Lesson learned :
         {Lesson::PUZZLE_RIRERIRE_RUSH_GAUGE, Lesson::PUZZLE_RIRERIRE_RUSH, Lesson::PUZZLE_SKILL})
        Data::UserData::Instance()->mPlayer->TutorialFlag.On(learned);
    // Each board is played at least once, however short the time is, unless a failure ends the
    // loop.
    for (int32_t game = 0; (game < boards.Count() || Clock::now() < end) && !HasFailure(); ++game) {
        const int32_t board = boards[game % boards.Count()];
        // Moves on to the next stage of a board after each round through all boards. With 10
        // boards, game 23 plays the board at index 3 in round 2, which is stage 2 of three, or
        // stage 0 of two.
        Stage = stages[board][game / boards.Count() % stages[board].Count()];
        Play(board, game, 20, picture);
    }
}

TEST_F(CarelessPlayerTest, FindsNothing) { PlayAll(Picture::None); }
TEST_F(CarelessPlayerTest, FindsNothingInWhatIsSeen) { PlayAll(Picture::Views); }
TEST_F(CarelessPlayerTest, FindsNothingAmongMonsters) {
    HasMonster = true;
    PlayAll(Picture::None);
}
TEST_F(CarelessPlayerTest, FindsNothingInAHurry) {
    IsHasty = true;
    PlayAll(Picture::Views);
}

// Includes pieces that no board uses yet.
TEST_F(CarelessPlayerTest, EndsWithEveryPiece) {
    const auto tiles = ResManager::Instance()->GetAddressableCacheAsset<PuzzleObjectExchangeDatas>(
        AddressableKeyEnum::BLTIN_PuzzleObjectExchangeData);
    Show();
    for (const auto& tile : tiles->mDatas) {
        const bool isPiece =
            tile->PlacableKind != PO_PLACABLE_KIND::GRAVITY && tile->PlacableKind != PO_PLACABLE_KIND::WARP;
        const auto data = PuzzleObjects::GetPuzzleObjectData(tile->Kind);
        // Tiles for gravity and warps, and kinds without valid data, can't be placed as a piece.
        if (!isPiece || !data || !data->isValidData) continue;
        SCOPED_TRACE(tile->TileName.Str());
        const Vector2Int size = data->Size();
        std::string drawing;
        // Draws the piece from column 2 and row 2, with two more rows above and below and two more
        // columns on the right. A piece of 2 x 1 gives five rows, the middle one "-*XX..", the
        // others "*!....".
        for (int32_t y = 0; y < size.y + 4; ++y) {
            const bool isBeside = y < 2 || y >= size.y + 2;
            drawing += (isBeside ? "*!" : "-*") + std::string(size.x, isBeside ? '.' : 'X') + "..\n";
        }
        // The same seed for each piece keeps the player's rolls for one piece independent of the
        // pieces before it.
        Player.SetSeed(1);
        Draw(drawing + "\nX = " + tile->TileName.Str());
        Rest();
        for (int32_t turn = 0; turn < 5; ++turn) {
            Act();
            Rest();
            // Stops the whole test at the first fault, unlike the expectations in the other tests,
            // whose loops end by HasFailure.
            ASSERT_EQ(Faults(), "") << Drawing().View();
        }
    }
}

// Puts random pieces next to each other, in combinations that no board of the content has.
TEST_F(CarelessPlayerTest, FindsNothingInAnyMixture) {
    const auto end = End();
    auto tiles =
        ResManager::Instance()
            ->GetAddressableCacheAsset<PuzzleObjectExchangeDatas>(AddressableKeyEnum::BLTIN_PuzzleObjectExchangeData)
            ->mDatas;
    const auto isPiece = [](const auto& tile) {
        const auto data = PuzzleObjects::GetPuzzleObjectData(tile->Kind);
        return tile->PlacableKind != PO_PLACABLE_KIND::GRAVITY && tile->PlacableKind != PO_PLACABLE_KIND::WARP &&
               data && data->isValidData;
    };
    tiles.RemoveIf([&](const auto& tile) { return !isPiece(tile); });
    // A goal that makes the Snoutles walk and the tanks drive.
    const auto goal = New<PuzzleStageData::ClearConditionData>();
    goal->ConditionKind = PO_CONDITION_KIND::SNOUTLE;
    goal->NeedNum = 1000;
    Stage->mNewClearConditions = {New<PuzzleStageData::ConditionListWrapper>()};
    Stage->mNewClearConditions[0]->mClearConditions = {goal};
    GetStageContext().PuzzleSkip = true;
    for (int32_t game = 0; (game < 100 || Clock::now() < end) && !HasFailure(); ++game) {
        constexpr int32_t Width = 9, Height = 8;
        Player.SetSeed(game + 1);
        PuzzleUtil::SetRandomSeed(game);
        // Each row takes 10 characters, 9 cells and a line break, so the cell at x = 2, y = 3 is
        // character 32.
        std::string rows(static_cast<size_t>(Width + 1) * Height, '.'), names;
        for (int32_t y = 0; y < Height; ++y) rows[y * (Width + 1) + Width] = '\n';
        // Tries 13 pieces, A to M. Those that don't fit are dropped, so a board can have fewer.
        for (char letter = 'A'; letter < 'N'; ++letter) {
            const auto& tile = tiles[Dice(tiles.Count())];
            const Vector2Int size = PuzzleObjects::GetPuzzleObjectData(tile->Kind)->Size();
            // The top left corner is limited so that the piece stays on the board: one that is 2
            // wide can start in columns 0 to 7.
            const int32_t at = Dice(Width - size.x + 1) + Dice(Height - size.y + 1) * (Width + 1);
            // The piece is written into a copy, so one that overlaps another leaves no half of
            // itself in the rows.
            std::string changed = rows;
            bool isFree = true;
            for (int32_t i = 0; i < size.x * size.y; ++i) {
                // Goes through the piece row by row. For 2 x 2, the cell i = 3 is one column and
                // one row on, 1 + 10 = 11 characters after the corner.
                char& cell = changed[at + i % size.x + i / size.x * (Width + 1)];
                isFree = isFree && std::exchange(cell, letter) == '.';
            }
            if (!isFree) continue;
            rows = changed;
            // Only letters that are on the board get a name in the legend.
            names += std::string(1, letter) + " = " + tile->TileName.Str() + "\n";
        }
        SCOPED_TRACE(rows + "\n" + names);
        Draw(rows + "\n" + names);
        Rest();
        for (int32_t turn = 0; turn < 10 && !HasFailure(); ++turn) {
            Act();
            Rest();
            EXPECT_EQ(Faults(), "") << "after turn " << turn << "\n" << Drawing().View();
        }
    }
}

// Special pieces that are left on the board fire after the win, unless something holds them. The player doesn't have to
// tap for that.
TEST_F(CarelessPlayerTest, EachWinComesToItsResult) {
    constexpr PO_KIND Specials[] = {PO_KIND::BOMB, PO_KIND::BOOMERANG, PO_KIND::ROCKET_H, PO_KIND::HORN_W},
                      Holders[] = {PO_KIND::ICE_1, PO_KIND::ICE_2, PO_KIND::CHAIN1, PO_KIND::BUBBLE};
    // The first 6 of the 10 special pieces get a holder on top, the other 4 stay free. Fewer are
    // made if the coloured pieces run out.
    constexpr int32_t Made = 10, Held = 6;
    const auto end = End();
    const auto stages = Stages();
    const List<int32_t> boards = stages.Keys();
    for (int32_t game = 0; (game < 40 || Clock::now() < end) && !HasFailure(); ++game) {
        const int32_t board = boards[game % boards.Count()];
        SCOPED_TRACE(testing::Message() << "board " << board << ", game " << game);
        Player.SetSeed(game);
        Stage = stages[board][0];
        Load(board, game);
        Rest();
        PieceList pieces = Game->Cells->GetPuzzleObjectsTouchable();
        pieces.RemoveIf([](const PuzzleObject* piece) { return !piece->IsColor; });
        for (int32_t i = 0; i < Made && !pieces.IsEmpty(); ++i) {
            PuzzleObject* piece = pieces[Dice(pieces.Count())];
            // The position is copied and the piece taken off the list before it is destroyed, as
            // neither can be read from it later and it must not be drawn again.
            const Vector2Int at = piece->mBoardPos;
            pieces.Remove(piece);
            Game->Placement->DestroyPuzzleObject(piece);
            const auto make = [&](PO_KIND kind, PO_LAYER layer) {
                return Game->Placement->CreatePuzzleObject(kind, PO_FORM::NORMAL, at, layer, 0, false);
            };
            PuzzleObject* special = make(Specials[Dice(4)], PO_LAYER::NORMAL);
            if (i >= Held) continue;
            PuzzleObject* holder = make(Holders[Dice(4)], PO_LAYER::OVERLAY);
            // The special piece has to know what holds it; creating the holder on the same cell is
            // followed by this step, and by Follow for holders that move along.
            special->SetCapturedKind(holder->GetKind());
            if (holder->IsFollowGimmick()) Game->Placement->Follow(holder, special);
        }
        // Between 0 and 11 moves are left, so a win with the last move is included.
        Game->Score->moveNum = Dice(12);
        Game->Hud->AddGetJewelDisplayAddNums(1, 1e6f); // the dialog would wait until all jewels are counted
        Game->Flow->ChangeState(StageFlow::STATE::WIN_START);
        // The test passes once the flow gets from the start of the win to this state by itself,
        // without any input.
        RunUntil([this] { return Game->Flow->mState == StageFlow::STATE::WIN_BONUS_STOPWAIT; }, 12000);
    }
}

// Without a rush, whose length is measured in seconds instead of moves.
TEST_F(CarelessPlayerTest, PlaysTheSameGameWithAndWithoutAPicture) {
    const auto end = End();
    const List<int32_t> boards = Stages().Keys();
    // Far more combos than 15 turns are expected to reach, which keeps the rush away.
    RushAfter = 1000;
    for (int32_t game = 0; (game < 3 || Clock::now() < end) && !HasFailure(); ++game) {
        // Steps of 7 spread the few games over the list: the first three take the boards at 0, 7
        // and 14, if there are that many.
        const int32_t board = boards[game * 7 % boards.Count()];
        const List<Text> course = Play(board, game, 15, Picture::None);
        // Play seeds both the player and the stage again, so any difference comes from waiting for
        // the animations.
        EXPECT_EQ(Play(board, game, 15, Picture::Frames), course);
        // Without this, Play would find a game and not create the views. The second call below
        // clears them for the next game without a picture.
        Leave();
        EXPECT_EQ(Play(board, game, 15, Picture::Views), course);
        Leave();
    }
}

// The result must not depend on the machine, the build or the optimisation.
TEST_F(CarelessPlayerTest, PlaysTheSameGameEverywhere) {
    // The seed, the drawing and the hints decide everything here; Player isn't used. A change to
    // the order of random draws or to the choice of hints can change the expected board below.
    PuzzleUtil::SetRandomSeed(7);
    Draw("gwbog\nwgbbw\nowogp\ngbwwo");
    for (int32_t turn = 0; turn < 6; ++turn) {
        Rest();
        const auto& hint = Game->Appeals->mAppealInfoBackup;
        // Needs a hint on each turn, so a new drawing or seed must leave a possible move after
        // each of the first five swaps.
        Swap(hint->TriggerPO->mBoardPos, hint->TriggerPOSwapPos - hint->TriggerPO->mBoardPos);
    }
    Rest();
    EXPECT_EQ(Drawing(), "pwgpg\nwwowo\ngogbp\ngowpg");
}

} // namespace
