/*
 * Checks that pieces carry event tokens, that the score collects them when the pieces are crushed,
 * and that none appear once the season pass is completed. The event is set up before the first
 * board is drawn, since pieces receive their tokens as they are made. The same round is played
 * without and with the board shown.
 */
#include "BoardTest.h"
#include "design/events/EventSeasonPassESData.h"
#include "events/BeginEvent.h"
#include "events/ScheduleManager.h"
#include "puzzle/board/BoardCells.h"
#include "puzzle/pieces/PuzzleObject.h"
#include "puzzle/stage/StageScore.h"
#include "save/UserData.h"
#include "save/events/EventSeasonPassESSave.h"
#include "session/StageContext.h"

namespace {

struct EventTokensTest : BoardTest {
    int32_t Tokens(bool isSeen) const {
        int32_t count = 0;
        // A token exists in two ways: as a mark on the piece and, if the board is shown, as an
        // object to look at.
        for (const PuzzleObject* piece : Game->Cells->mPObjList)
            count += isSeen ? static_cast<bool>(piece->mEventTokenBase) : piece->IsEventToken;
        return count;
    }
};

// Each coloured piece gives a token, the bomb gives none.
TEST_F(EventTokensTest, ArePaidForThePiecesThatCarryThem) {
    Data::UserData::Instance()->Load(true);
    const Ref<ScheduleManager> events = ScheduleManager::Instance();
    events->mCurrentSchedule_SeasonPassES = BeginEvent("SeasonPass");
    events->mCurrentSchedule_SeasonPassESData = New<EventSeasonPassESData>();
    events->mCurrentSchedule_SeasonPassESData->SeasonPassBaseData->TokenCreateRate = 10000;
    GetStageContext().mEventType = Define::Stage::EventType::SeasonPassES;
    for (const bool isShown : {false, true}) {
        if (isShown) Show();
        Draw("...\n.*.\n...");
        Rest();
        EXPECT_EQ(Tokens(false), 8);
        EXPECT_EQ(Tokens(true), isShown ? 8 : 0);
        // The two taps set off the bomb in the middle, which reaches all eight pieces around it.
        Tap({2, 2});
        Tap({2, 2});
        Rest();
        // Pieces that fall in carry tokens too and may be crushed in turn, so 8 is only the least.
        // At most one token per cell may remain visible, which makes 9.
        EXPECT_GE(Game->Score->mGetEventToken, 8);
        EXPECT_LE(Tokens(true), 9);
        Leave();
    }
    events->mCurrentSave_SeasonPassES()->IsCompleted = true;
    Draw("...\n.*.\n...");
    EXPECT_EQ(Tokens(false), 0);
}

} // namespace
