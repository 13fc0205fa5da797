/*
 * Checks when a player who keeps losing is offered help, and what that help does to the board.
 * Want sets the goals before Draw starts a game with them. IsOffered writes the player's record,
 * lets Judge decide anew and returns the answer; Play then carries out an offer that was made.
 */
#include "BoardTest.h"
#include "core/define/OtherFlag.h"
#include "core/define/PieceKind.h"
#include "design/puzzle/PuzzleStageData.h"
#include "puzzle/pieces/PuzzleObject.h"
#include "puzzle/stage/ReversalChance.h"
#include "puzzle/stage/StageEnd.h"
#include "save/UserData.h"
#include "save/player/Player.h"
#include "session/StageContext.h"

namespace {

using namespace Define::Puzzle;

struct ReversalChanceTest : BoardTest {
    // Puts the goals into a single phase. Each needs 100 pieces, so none is met on the small
    // boards used here.
    void Want(List<PO_CONDITION_KIND> goals) {
        const auto phase = New<PuzzleStageData::ConditionListWrapper>();
        for (const PO_CONDITION_KIND goal : goals) {
            const auto condition = New<PuzzleStageData::ClearConditionData>();
            condition->ConditionKind = goal;
            condition->NeedNum = 100;
            phase->mClearConditions.Add(condition);
        }
        Stage->mNewClearConditions = {phase};
    }
    bool IsOffered(int32_t losses, bool isExperienced = true) {
        Data::User::Player& player = *Data::UserData::Instance()->mPlayer;
        player.mLosePlayCnt = losses;
        // The flag is switched on but not off again, so a test has to ask for the new player
        // first.
        if (isExperienced) player.OtherFlag.On(Define::OtherFlag::Id::EncountScorvane);
        Game->Luck->Judge();
        return Game->Luck->IsOnOffer();
    }
};

constexpr const char* WithBomb =
    "gwbogp\n"
    "ogw*pg\n"
    "gwbowb\n"
    "bogwgo";

TEST_F(ReversalChanceTest, HelpsOnlyThoseWhoLoseAgainAndAgain) {
    Want({PO_CONDITION_KIND::COLOR_G});
    Draw(WithBomb);
    Rest();
    EXPECT_FALSE(IsOffered(7, false)) << "a new player is asked nothing";
    EXPECT_FALSE(IsOffered(2));
    EXPECT_TRUE(IsOffered(7));
    // A single continue rules the help out, even with the seven losses that were enough just
    // before.
    Game->End->mContinueNum = 1;
    EXPECT_FALSE(IsOffered(7)) << "more moves were help enough";
}

TEST_F(ReversalChanceTest, HelpsWhereOneGoalIsMissing) {
    Want({PO_CONDITION_KIND::COLOR_G, PO_CONDITION_KIND::COLOR_B});
    Draw(WithBomb);
    Rest();
    // Seven losses would do, but two goals are still missing.
    EXPECT_FALSE(IsOffered(7));
}

TEST_F(ReversalChanceTest, PutsAHornOfTheMissingColourBesideTheBomb) {
    Want({PO_CONDITION_KIND::COLOR_G});
    Draw(WithBomb);
    Rest();
    // More than a check: it runs Judge, which has to make the offer before Play can use it.
    ASSERT_TRUE(IsOffered(7));
    bool isOver = false;
    Game->Luck->Play({Game, [&] { isOver = true; }});
    RunUntil([&] { return isOver; });
    int horns = 0;
    // The bomb of WithBomb is in column 4, row 3 from the bottom. These are its four direct
    // neighbours.
    for (const Vector2Int step : {Vector2Int(1, 0), Vector2Int(-1, 0), Vector2Int(0, 1), Vector2Int(0, -1)}) {
        const PuzzleObject* piece = At(4 + step.x, 3 + step.y);
        // At may return null, and the comparison adds 1 for a green horn or 0 otherwise.
        horns += piece && piece->GetKind() == PO_KIND::HORN_G;
    }
    EXPECT_EQ(horns, 1) << Drawing().Str();
    EXPECT_FALSE(Game->Luck->IsOnOffer()) << "its pieces may be others by now";
}

} // namespace
