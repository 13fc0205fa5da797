/*
 * Tests the dialog that hands out codes of a partner campaign or shows how many are left. The
 * fixture enters one running campaign in ScheduleManager, and the tests script the server's answer
 * before they open the dialog in one of its modes. They check which part of the dialog is visible,
 * whether the save notes that the player has seen the bad news, and what is logged. Closing the
 * dialog yields false throughout.
 */
#include "popups/events/CollaboCodePopup.h"

#include "../analytics/WaitingLogs.h"
#include "../ui/PopupTest.h"
#include "core/DateTimeUtil.h"
#include "design/events/EventCollaboCodeManifest.h"
#include "engine/platform/Device.h"
#include "engine/ui/Label.h"
#include "events/MissionManager.h"
#include "events/ScheduleManager.h"
#include "save/events/EventCollaboCodeSave.h"
#include "server/records/GoodsRecords.h"

namespace {

using Mode = CollaboCodePopup::Mode;
using Seen = Data::User::IEventSave::FlagBit;

struct CollaboCodePopupTest : PopupTest {
    const Shared<EventCollaboCodeManifest> Campaign = New<EventCollaboCodeManifest>();

    CollaboCodePopupTest() {
        Device::Get().FixedReachability = Network::Local;
        Campaign->eventid = 3;
        Campaign->projectid = "yarn";
        Campaign->codeGroup = List<Shared<EventCollaboCodeManifest::CodeGroup>>::Empty();
        Campaign->missions = List<Shared<EventCollaboCodeManifest::MissionInfo>>::Empty();
        // The campaign has an hour left, so it is running during each test.
        const int64_t end = DateTimeUtil::NowSeconds() + 3600;
        Campaign->schedule = New<tavro_App_API::Schedule>(tavro_App_API::Schedule{.BufferedAt = end,
                                                                                  .InvalidAt = end,
                                                                                  .ScheduleCategory = "Event",
                                                                                  .ScheduleID = "70",
                                                                                  .ScheduleType = "CollaboCode"});
        // The schedule is entered under the id that it also carries. The last test asks for
        // another id and therefore finds no campaign.
        ScheduleManager::Instance()->mSchedulesDict.Put("70", Campaign->schedule);
        ScheduleManager::Instance()->mCurrent_CollaboCodeManifest = {Campaign};
    }
    bool IsShown(const char* part) const { return FindObject(part)->IsActiveInHierarchy(); }
};

TEST_F(CollaboCodePopupTest, TellsWhenTheCodesHaveGone) {
    // With 99 of 100 codes used, one is left and the progress is shown. With 100 of 100 the codes
    // are gone for good, unless the campaign is replenished: then the progress stays visible. A
    // refused code follows the same split, with a first message if more codes will come and a
    // second, final one if not.
    const struct {
        Mode Shown;
        int32_t Replenished;
        const char* Answer;
        const char* Told;     // the error, or null if the dialog shows a code or the progress
        bool IsOver;          // the player won't be told again
        int32_t Platform = 0; // not 0 if the player can choose a platform
    } cases[] = {
        {Mode::Progress, 0, R"({"MaxCode":100,"UseCode":99})", nullptr, false},
        {Mode::Progress, 0, R"({"MaxCode":100,"UseCode":100})", "CAMPAIGNCODE_CODEERROR2", true},
        {Mode::Progress, 0, R"({"MaxCode":0,"UseCode":0})", "CAMPAIGNCODE_CODEERROR2", true},
        {Mode::Progress, 0, R"({"MaxCode":1,"UseCode":1})", "CAMPAIGNCODE_CODEERROR2", true, 1},
        {Mode::Progress, 1, R"({"MaxCode":100,"UseCode":100})", nullptr, false},
        {Mode::Code, 1, R"({"Code":61})", "CAMPAIGNCODE_CODEERROR1", false},
        {Mode::Code, 0, R"({"Code":61})", "CAMPAIGNCODE_CODEERROR2", true},
        {Mode::Code, 0, R"({"Code":"YARN-1"})", nullptr, false},
    };
    for (const auto& each : cases) {
        // Names the row by its answer if a check fails. Some answers occur twice, so the other
        // columns may be needed to tell them apart.
        SCOPED_TRACE(each.Answer);
        Campaign->replenishment = each.Replenished;
        Campaign->platform = each.Platform;
        // A row that ends the campaign sets a flag in this save. Without the reset, the next row
        // would start with it.
        Campaign->GetSave()->_Flags = 0;
        // The answers with the number 61 are the refusals, and these must come with an error
        // status.
        const bool isRefused = Text(each.Answer).Contains("61");
        Web.On("/promotion", {.Status = isRefused ? 400 : 200, .Body = each.Answer});
        const auto closed = Ask(CollaboCodePopup::Show(Campaign, each.Shown));
        Frames(30);
        // The two parts exclude each other: either the block with the code or progress is visible,
        // or the message.
        EXPECT_EQ(IsShown("CodeBlock"), !each.Told);
        EXPECT_EQ(IsShown("RunOutText"), each.Told != nullptr);
        if (each.Told) EXPECT_EQ(FindObject<Label>("RunOutText")->GetText(), LocalizeManager::GetWording(each.Told));
        EXPECT_EQ(Campaign->GetSave()->Has(Seen::WatchedRunOutOfMsg), each.IsOver);
        Press("Panel/Close");
        RunUntil([&] { return !closed.IsRunning(); });
        EXPECT_FALSE(*closed.Result());
    }
}

// This code has neither a platform nor a region.
TEST_F(CollaboCodePopupTest, TellsTheAnalyticsOfTheCode) {
    Web.On("/promotion", {.Body = R"({"Code":"YARN-1"})"});
    // Getting a code logs the code first and then the dialog with result 1. The Clear mode logs
    // just the dialog, with result 0. Each expected text starts with a line break, as the logs do.
    for (const auto& [mode, told] : {std::pair{Mode::Code, R"(
collabo_code {"collabo_id":3,"collabo_id_server":"yarn","collabo_code":"YARN-1"}
collabo_dialog {"collabo_id":3,"collabo_id_server":"yarn","type":2,"dialog_type":3,"platform":"","region":"","country":"","result":1})"},
                                     std::pair{Mode::Clear, R"(
collabo_dialog {"collabo_id":3,"collabo_id_server":"yarn","type":2,"dialog_type":2,"platform":"","region":"","country":"","result":0})"}}) {
        const auto closed = Ask(CollaboCodePopup::Show(Campaign, mode));
        Frames(30);
        // The second round expects a single line, so the logs of the first must be gone once they
        // are taken.
        EXPECT_EQ(TakeLogs("collabo"), told);
        Press("Panel/Close");
        RunUntil([&] { return !closed.IsRunning(); });
    }
}

TEST_F(CollaboCodePopupTest, ShowsNothingOfACampaignThatHasEnded) {
    const auto shown = StartProcessTask(CollaboCodePopup::Show(Text("71"), Mode::Clear));
    Frames(2);
    // The task must end without any press, and its result can be read only then.
    ASSERT_FALSE(shown.IsRunning());
    EXPECT_FALSE(*shown.Result());
    EXPECT_EQ(Manager->GetActivePopupCount(), 0);
}

} // namespace
