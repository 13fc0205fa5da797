#include "popups/puzzle/PuzzleWinPopup.h"

#include "app/StageContext.h"
#include "core/define/Item.h"
#include "engine/input/Input.h"
#include "puzzle/results/WinParamter.h"
#include "puzzle/stage/StageLaunch.h"
#include "save/items/Item.h"
#include "social/UserDataManager.h"
#include "tutorials/TutorialUIManager.h"
#include "ui/PopupTest.h"

struct PuzzleWinPopupTest : PopupTest {
    Text Left; // by which way the player has gone on

    void Show(const std::function<void(WinParamter&)>& fill = {}) {
        const auto chosen = StartProcessTask(StageLaunch::Choose(1001001));
        RunUntil([&] { return !chosen.IsRunning(); });
        const auto win = New<WinParamter>();
        win->stagenumber = 1;
        if (fill) fill(*win);
        PuzzleWinPopup::Show(win, {Process, [this] { Left = "next"; }}, {Process, [this] { Left = "home"; }});
    }
    Ref<PuzzleWinPopup> Popup() { return Manager->CurrentPopup().As<PuzzleWinPopup>(); }
    void WaitForButtons() {
        RunUntil([this] { return Popup() && Popup()->IsSetupEnd; });
        Frames(30);
    }
};

TEST_F(PuzzleWinPopupTest, ShowsWhatWasWonAndLeadsOn) {
    Show([](WinParamter& win) {
        win.jewel_paid = 7;
        win.acorn = 20;
        win.jewel_box = 3;
    });
    WaitForButtons();
    EXPECT_EQ(UserDataManager::Instance()->mGainJewelRemain, 0); // all has arrived at the counter
    EXPECT_EQ(UserDataManager::Instance()->mGainAcornRemain, 0);
    Press("Buttons/Next");
    RunUntil([this] { return !Left.IsEmpty(); });
    EXPECT_EQ(Left, "next");
    RunUntil([this] { return Manager->GetActivePopupCount() == 0; });
}

TEST_F(PuzzleWinPopupTest, LeadsBackWhereTheIslandWaits) {
    Show([](WinParamter& win) { win.gotomap = true; });
    WaitForButtons();
    EXPECT_FALSE(FindObject("Buttons/Next")->IsActive());
    Press("Buttons/Map");
    RunUntil([this] { return !Left.IsEmpty(); });
    EXPECT_EQ(Left, "home");
}

TEST_F(PuzzleWinPopupTest, TheBackKeyLeadsHomeOnceThereIsAWay) {
    Show([](WinParamter& win) { win.jewel_paid = 7; });
    RunUntil([this] { return Popup() && Popup()->IsPlayable(); });
    PressBack();
    Frames(5);
    EXPECT_TRUE(Left.IsEmpty());
    WaitForButtons();
    PressBack();
    RunUntil([this] { return !Left.IsEmpty(); });
    EXPECT_EQ(Left, "home");
}

// The way on opens even where what it shows can't be shown.
TEST_F(PuzzleWinPopupTest, AFaultDoesNotHoldThePlayer) {
    ExpectError("");
    Show([](WinParamter& win) {
        win.reward_itemids = {5};
        win.reward_values = {1};
        win.reward_effects = nullptr;
    });
    RunUntil([this] { return Popup() && Popup()->IsPlayable(); });
    Destroy(FindObject("Items"));
    WaitForButtons();
    Press("Buttons/Next");
    RunUntil([this] { return !Left.IsEmpty(); });
}

// The first win is followed by the next stage, and the first clothes are explained before the player goes on.
TEST_F(PuzzleWinPopupTest, ExplainsWhatIsNew) {
    const auto leave = [this](const char* button) {
        try {
            Press(button);
        } catch (const std::exception&) {
            return false; // a lesson covers it
        }
        Frames(5);
        return !Left.IsEmpty();
    };
    Show([](WinParamter& win) { win.firstclear = true; });
    WaitForButtons();
    EXPECT_FALSE(leave("Buttons/Next"));
    const Ref<TutorialUIManager> lessons = TutorialUIManager::Instance();
    RunUntil([&] { return static_cast<bool>(lessons->mTutorialCursor); });
    EXPECT_FALSE(leave("Buttons/Map"));
    EXPECT_TRUE(leave("Buttons/Next"));
    EXPECT_FALSE(lessons->mTutorialBox);
    RunUntil([this] { return Manager->GetActivePopupCount() == 0; });

    for (const bool isFirst : {true, false}) {
        Left = "";
        Frames(5);
        Show([](WinParamter& win) {
            win.reward_itemids = {100001};
            win.reward_values = {1};
        });
        WaitForButtons();
        EXPECT_EQ(FindObject("Items")->GetTransform()->ChildCount(), 1) << "nothing is left of the last result";
        if (isFirst) {
            RunUntil([&] { return static_cast<bool>(lessons->mTutorialWindow); });
            EXPECT_FALSE(leave("Buttons/Next"));
            Frames(30); // it opens
            Input::Press(0, {});
            Frames(2);
            Input::Release(0);
            RunUntil([&] { return !lessons->mTutorialWindow; });
            Frames(5);
        }
        EXPECT_TRUE(leave("Buttons/Next"));
        RunUntil([this] { return Manager->GetActivePopupCount() == 0; });
    }
}
