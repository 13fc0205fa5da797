#include "development/TemplateViewer.h"

#include "engine/files/Files.h"
#include "engine/files/Folders.h"
#include "engine/files/Log.h"
#include "engine/files/Setting.h"
#include "engine/frame/Application.h"
#include "engine/frame/FrameLoop.h"
#include "engine/testing/GameTest.h"
#include "events/ScheduleManager.h"
#include "save/events/EventEmergencyQuestSave.h"
#include "ui/dialogs/PopupManager.h"

struct TemplateViewerTest : GameTest {
    TemplateViewerTest() { Settings::Load(Folders::Package() + "/settings.ini"); }
    ~TemplateViewerTest() override { TemplateViewer::ReadOptions(0, nullptr); }

    static bool Shows(const Text& name) {
        const Ref<PopupBase> front = PopupManager::Instance()->CurrentPopup();
        return front && front->IsPlayable() && front->GetSceneObject()->Name() == name;
    }
};

TEST_F(TemplateViewerTest, ShowsADialogAnewWhenItsFileChanges) {
    const Text file = Folders::Temporary() + "/Rename.template", option = "--show=" + file;
    const auto save = [&](const Text& name) {
        Files::Write(file, ("[{\"Name\": \"" + name +
                            "\", \"RectTransform\": {}, \"PopupBase\": {}, \"Children\": "
                            "[{\"Like\": \"PopupPanel\"}]}]")
                               .View());
    };
    save("First");
    const char* const arguments[] = {"tavro", option.Str().c_str()};
    ASSERT_TRUE(TemplateViewer::ReadOptions(2, arguments));
    Application::Start(TemplateViewer::SceneName);
    RunUntil([] { return Shows("First"); });
    {
        Log::Capture log;
        Files::Write(file, std::string_view("[{\"Name\": "));
        RunUntil([&] { return log.Count(Log::Level::Error, "Rename.template") == 1; });
    }
    save("Second");
    RunUntil([] { return Shows("Second"); });
}

// A script that waits for the picture would wait for ever.
TEST_F(TemplateViewerTest, EndsWithoutAPictureAfterAnError) {
    const Text picture = "--picture=" + Folders::Temporary() + "/stage.png";
    const char* const arguments[] = {"tavro", "--show=PuzzleScene", "--stage=999", picture.Str().c_str()};
    ASSERT_TRUE(TemplateViewer::ReadOptions(4, arguments));
    const Log::Capture log;
    Application::Start(TemplateViewer::SceneName);
    RunUntil([] { return FrameLoop::HasQuit(); });
    EXPECT_TRUE(TemplateViewer::LacksPicture());
    EXPECT_GT(log.Count(Log::Level::Error), 0);
}

TEST_F(TemplateViewerTest, BeginsAnEventForTheDialog) {
    const char* const arguments[] = {"tavro", "--show=CommonPopup", "--event=EmergencyQuest"};
    ASSERT_TRUE(TemplateViewer::ReadOptions(3, arguments));
    Application::Start(TemplateViewer::SceneName);
    RunUntil([] { return Shows("CommonPopup"); });
    const Ref<ScheduleManager> schedules = ScheduleManager::Instance();
    EXPECT_TRUE(schedules->mCurrentSchedule_EmergencyQuestData);
    EXPECT_EQ(schedules->mCurrentSave_EmergencyQuest()->EventId, 1);
}
