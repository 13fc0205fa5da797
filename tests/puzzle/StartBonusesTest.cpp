/*
 * Checks that the bonus routine at the start of a stage offers no advert at a play count of 1 but
 * does at 2, and that special pieces only appear after a watched advert. Two hooks take the place
 * of the shop and the advert, and a lambda runs the routine to its end and counts the special
 * pieces.
 */
#include "puzzle/stage/StartBonuses.h"

#include "BoardTest.h"
#include "core/define/Ad.h"
#include "core/define/Stage.h"
#include "puzzle/PuzzleLog.h"
#include "puzzle/special/SpecialSelection.h"
#include "save/UserData.h"
#include "save/player/Player.h"
#include "session/StageContext.h"
#include "ui/dialogs/UiHooks.h"

struct StartBonusesTest : BoardTest {};

TEST_F(StartBonusesTest, AnAdvertBringsSpecialPiecesToThoseWhoTryAgain) {
    int32_t offers = 0;
    bool isWatched = false;
    UiHooks::IsOfferOnSale = [](int32_t shopId) { return shopId == Define::Ad::BOOSTER_SHOPID; };
    UiHooks::OfferAdvert = [&](Define::Ad::UseType, const Callback<bool>& watched) {
        ++offers;
        watched(isWatched);
    };
    Draw("gwbogp\nogwgpw\ngwbowb\nbogwgo\n");
    Rest();
    GetStageContext().mStageType = Define::Stage::StageType::Normal;
    const auto begin = [this](int32_t plays) {
        Data::UserData::Instance()->mPlayer->mStatsPlayCnt = plays;
        bool isOver = false;
        Game->Gifts->MovieBonusRoutine(true, {Game, [&] { isOver = true; }});
        RunUntil([&] { return isOver; });
        Rest();
        return Game->Selection->GetSPPuzzleObjects(Define::Puzzle::PO_LAYER::NORMAL).Count();
    };
    EXPECT_EQ(begin(1), 0);
    EXPECT_EQ(offers, 0);
    EXPECT_EQ(begin(2), 0);
    EXPECT_EQ(offers, 1);
    // The advert hook holds this flag by reference, so its next answer changes without a new hook.
    isWatched = true;
    EXPECT_GT(begin(2), 0);
    EXPECT_TRUE(GetPuzzleLog().moviebonus);
}
