/*
 * Checks a game in which the player crosses a river by jumping from log to log, one jump per line.
 * River lays the logs into the save, and Jump spends a point and tells whether the log held, sank
 * or led to the other bank. The tests read or change the status of the logs in Reached to choose
 * how a jump ends. The last two open the screen and check what it reports when it is left,
 * depending on the time and the jumps that remain.
 */
#include "core/define/IslandTutorialData.h"
#include "design/events/EventLogTrialData.h"
#include "events/EventTest.h"
#include "events/logtrial/River.h"
#include "save/events/EventLogTrialSave.h"
#include "save/items/Item.h"

namespace {

using End = River::End;

struct LogTrialTest
    : EventTest<&ScheduleManager::mCurrentSchedule_LogTrial, &ScheduleManager::mCurrentSchedule_LogTrialData> {
    LogTrialTest() {
        Begin("LogTrial", "EventLogTrialData00001");
        Design = ScheduleManager::Instance()->mCurrentSchedule_LogTrialData;
        Reached = ScheduleManager::Instance()->mCurrentSave_LogTrial();
        Items().SetLogTrialPoint(Jumps);
        Data::UserData::Instance()->mPlayer->IslandTutorialFlag.On(Define::IslandTutorialData::Id::LogTrial);
    }
    static Data::User::Item& Items() { return *Data::UserData::Instance()->mItem; }
    // Returns the number of safe logs in a line, and of all its logs.
    std::pair<int, int> Count(const River& river, int line) const {
        int there = 0, hold = 0;
        for (int row = 0; row < River::Rows; ++row) {
            there += river.HasLog(line, row);
            // Status 1 is a log that holds and 2 is one that sinks. HasLog counts both, so the
            // second number includes the first.
            hold += Reached->LogStatusList[line]->Status[row] == 1;
        }
        return {hold, there};
    }
    // Looks only in the line that the player faces now, so it has to be called again after each
    // jump, and only once Lay has filled the lines.
    int32_t RowThat(int32_t status) const {
        return Reached->LogStatusList[Reached->MewkinLinePosition]->Status.IndexOf(status);
    }

    // Enough for three levels of three lines each, which the test of the prizes uses up exactly.
    static constexpr int32_t Jumps = 9;
    Shared<EventLogTrialData> Design;
    Shared<Data::User::EventLogTrialSave> Reached;
};

TEST_F(LogTrialTest, LaysAsManyLogsAsTheLevelSays) {
    River river(Design, Reached);
    for (int i = 0; i < 30; ++i) {
        // Lay keeps logs that are already there, so the list has to be emptied to get a new draw.
        // Chance decides where the logs lie, hence the 30 rounds.
        Reached->LogStatusList = {};
        river.Lay();
        for (int line = 0; line < River::Lines; ++line) {
            // Num is how many logs of the line hold, and MaxNum is how many lie there in all.
            const auto& wanted = *Design->StageDataList[0]->LogDataList[line];
            EXPECT_EQ(Count(river, line), std::pair(wanted.Num, wanted.MaxNum)) << line;
        }
        EXPECT_FALSE(river.HasLog(0, 1)) << "two logs lie left and right";
    }
}

TEST_F(LogTrialTest, LosesTheLogThatSinksAndKeepsThePlace) {
    River river(Design, Reached);
    river.Lay();
    // Overrides the draw so that this jump surely fails.
    Reached->LogStatusList[0]->Status[0] = 2;
    EXPECT_EQ(river.Jump(0).How, End::Sank);
    EXPECT_FALSE(river.HasLog(0, 0));
    EXPECT_EQ(Reached->MewkinLinePosition, 0);
    EXPECT_EQ(Items().LogTrialPoint(), Jumps - 1);
    // Must not lay the line anew, or coming back would restore the log that sank.
    river.Lay();
    EXPECT_FALSE(river.HasLog(0, 0)) << "also when the player comes back";
}

TEST_F(LogTrialTest, GivesThePrizeOfItsLevelOnTheOtherBank) {
    River river(Design, Reached);
    for (int level = 0; level < 3; ++level) {
        const auto& prize =
            *Design->RewardTableDataList[level % Design->RewardTableDataList.Count()]->ItemDataList.First();
        const int32_t before = Items().GetItemNum(prize.ItemId);
        // Each crossing raises the level, and the next level needs logs of its own.
        river.Lay();
        EXPECT_EQ(river.Jump(RowThat(1)).How, End::Held);
        EXPECT_EQ(river.Jump(RowThat(1)).How, End::Held);
        const River::Leap last = river.Jump(RowThat(1));
        EXPECT_EQ(last.How, End::Crossed);
        EXPECT_EQ(last.Prize.Count(), 1);
        EXPECT_EQ(Items().GetItemNum(prize.ItemId), before + prize.ItemNum);
        EXPECT_EQ(Reached->CurrentLevel, level + 1);
    }
    EXPECT_EQ(Items().LogTrialPoint(), 0);
}

TEST_F(LogTrialTest, CanBeLeftForGoodWhenNothingIsLeftToDo) {
    // Opens the screen, closes it at once and returns how it was left. The three calls differ only
    // in the time and in the jumps, and only the end of the event together with no jumps gives
    // Ended.
    const auto leave = [this] {
        const auto left = Ask(Event().Show());
        Press("Close");
        RunUntil([&] { return !left.IsRunning(); });
        return *left.Result();
    };
    EXPECT_EQ(leave(), GameEvent::Left::Closed);
    EndIn(-10);
    EXPECT_EQ(leave(), GameEvent::Left::Closed) << "jumps are left";
    Items().SetLogTrialPoint(0);
    EXPECT_EQ(leave(), GameEvent::Left::Ended);
}

TEST_F(LogTrialTest, SendsNobodyForJumpsThatNoLongerCome) {
    Items().SetLogTrialPoint(0);
    const auto left = Ask(Event().Show());
    const auto tapLog = [this] {
        const Ref<PopupBase> screen = Manager->CurrentPopup();
        Press("Paw1");
        // Compares with the screen that was in front before the tap, so it works for whichever
        // dialog comes up.
        RunUntil([&] { return Manager->CurrentPopup() != screen && Manager->CurrentPopup()->IsPlayable(); });
        // Read before the press on OK, which closes the dialog.
        const Text dialog = Manager->CurrentPopup()->Id();
        Press("Buttons/OK");
        return dialog;
    };
    EXPECT_EQ(tapLog(), "LogTrialHelpPopup_00001") << "which tells how to get more";
    RunUntil([&] { return Manager->CurrentPopup()->Id() == "LogTrialPopup_00001"; });
    Frames(2);
    EXPECT_TRUE(FindObject("ShortageMessageText")->IsActive());
    // While the event runs, the missing jumps can still be won, so the hint and the help make
    // sense. Once it is over both would mislead, and the tap brings a plain message that ends the
    // visit.
    EndIn(-10);
    Frames();
    EXPECT_FALSE(FindObject("ShortageMessageText")->IsActive());
    EXPECT_EQ(tapLog(), "CommonPopupMini");
    RunUntil([&] { return !left.IsRunning(); });
    EXPECT_EQ(*left.Result(), GameEvent::Left::Ended);
}

} // namespace
