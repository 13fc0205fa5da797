#include "popups/events/SchedulePopup.h"

#include "core/DateTimeUtil.h"
#include "engine/text/Format.h"
#include "engine/text/Split.h"
#include "engine/ui/Label.h"
#include "events/ScheduleManager.h"
#include "popups/events/NoticePopup.h"
#include "server/records/GoodsRecords.h"
#include "session/ServiceState.h"
#include "ui/PopupTest.h"

namespace {

constexpr int64_t Day = 86400;

struct SchedulePopupTest : PopupTest {
    Shared<tavro_App_API::ScheduleResponse> Answer = New<tavro_App_API::ScheduleResponse>();

    SchedulePopupTest() {
        GetService().OfflineMode = false;
        Answer->Schedules = List<tavro_App_API::Schedule>::Empty();
        ScheduleManager::Instance()->mSchedulesAnnounceResponse = Answer;
    }
    void Announce(const char* type, int64_t startsIn, const char* manifest) {
        const int64_t start = DateTimeUtil::NowSeconds() + startsIn;
        Answer->Schedules.Add({.InvalidAt = start + 7 * Day,
                               .Manifest = manifest,
                               .ScheduleCategory = "Event",
                               .ScheduleID = ToText(Answer->Schedules.Count()),
                               .ScheduleType = type,
                               .ValidAt = start});
    }
    // Returns the lines of the list.
    static Text Shown() {
        List<Text> lines;
        const Ref<SceneObject> contents = FindObject("SchedulePopup/Panel/Scroll/Viewport/Contents");
        for (const Ref<Label>& label : contents->GetComponents<Label>(Search::Below))
            if (label->Name() != "Period") lines.Add(label->GetText());
        return Join(lines, "|");
    }
};

TEST_F(SchedulePopupTest, ListsWhatBeginsSoon) {
    Announce("Bingo", 2 * Day, R"({"schedule_days":3})");
    Announce("SeasonPass", Day, R"({"schedule_days":3,"schedule_title1":"COMMON_YES","schedule_title2":"COMMON_NO"})");
    Announce("SeasonPass", -Day, R"({"schedule_days":3})");
    Announce("Bingo", 4 * Day, R"({"schedule_days":3})");
    Announce("Bingo", 0, R"({"schedule_days":0})");
    Announce("EatingContest", Day, R"({"schedule_days":1,"schedule_title1":"COMMON_YES","release_version":9999})");
    Announce("PowerUp", Day, R"({"schedule_days":3})");
    Ask(NoticePopup::Show());
    Press("MenuNoticePopup/Panel/Buttons/EventSchedule");
    RunUntil([&] { return Manager->CurrentPopup()->Id() == "SchedulePopup" && Manager->CurrentPopup()->IsPlayable(); });
    EXPECT_EQ(Shown(), "Events|Yes\nNo|Bingo|Mini events|Eating Contest");
    Frames(20);
    Press("SchedulePopup/Panel/Buttons/Close");
    RunUntil(
        [&] { return Manager->CurrentPopup()->Id() == "MenuNoticePopup" && Manager->CurrentPopup()->IsPlayable(); });
}

} // namespace
