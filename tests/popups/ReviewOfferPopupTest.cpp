/*
 * Takes the review offer through four ways out, with buttons or the back key, and checks the
 * logged answers, the two flags and the number of stages until the next offer. Each case sets the
 * saved state anew, since the cases share one player.
 */
#include "popups/player/ReviewOfferPopup.h"

#include "../analytics/ActionLogTest.h"
#include "../ui/PopupTest.h"
#include "core/define/OtherFlag.h"
#include "engine/platform/Desktop.h"
#include "save/UserData.h"
#include "save/player/Player.h"

using ReviewOfferPopupTest = PopupTest;

TEST_F(ReviewOfferPopupTest, ComesAgainUnlessThePlayerWentToWriteOne) {
    using Flag = Define::OtherFlag::Id;
    Desktop::Use<ScriptedDesktop>();
    ActionLogTest::Queue().mActionLogList.Clear(); // removes the records of the start
    Data::User::Player& player = *Data::UserData::Instance()->mPlayer;
    // Going to the review leaves the flags and the 7 stages as they were set. Declining closes the
    // offer and sets 20 stages. The back key logs the same answers as NotFun and Finish, 2 and 3,
    // but doesn't set IsWatchedReviewPopup.
    const struct {
        const char *First, *Second; // the buttons to press, null for the back key
        int32_t Stage;
        int32_t Opinion, Review;
        bool IsOfferOpen, IsLast;
        int32_t StagesLeft;
    } cases[] = {
        {"Buttons/Fun", "Buttons/GoToReview", 1001060, 1, 1, true, false, 7},
        {"Buttons/Fun", "Buttons/NoReview", 1001060, 1, 2, false, false, 20},
        {"Buttons/NotFun", "Buttons/Finish", 1001100, 2, 3, false, true, -20},
        {nullptr, nullptr, 1001060, 2, 3, false, false, 20},
    };
    for (const auto& c : cases) {
        player.OtherFlag.On(Flag::OpenReviewPopup);
        player.OtherFlag.Off(Flag::IsWatchedReviewPopup);
        // Differs from the other expected values, 20 and -20, so an untouched counter can be
        // recognised.
        player.mUntilReviewStageNum = 7;
        player.mLatestClearStageID = c.Stage; // no stage was played since the start
        Ask(ReviewOfferPopup::Show());
        for (const char* button : {c.First, c.Second}) {
            if (button) Press(button);
            else Manager->CurrentPopup()->PushBackKey();
            Frames(30); // clicks that follow too closely are ignored
        }
        RunUntil([&] { return Manager->GetActivePopupCount() == 0; });
        JsonValue told;
        EXPECT_EQ(ActionLogTest::Take(&told), "review_dialog");
        EXPECT_EQ(told["result"].ToInt(), c.Opinion);
        EXPECT_EQ(told["review_result"].ToInt(), c.Review);
        EXPECT_EQ(player.OtherFlag.IsOn(Flag::OpenReviewPopup), c.IsOfferOpen);
        EXPECT_EQ(player.OtherFlag.IsOn(Flag::IsWatchedReviewPopup), c.IsLast);
        EXPECT_EQ(player.mUntilReviewStageNum, c.StagesLeft);
    }
}
