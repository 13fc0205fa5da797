/*
 * Builds a small movie screen from an inline layout and checks its subtitles and its skip button.
 * The fixture instantiates the object under the canvas, sets its data and waits until it is ready,
 * so the tests start with a movie that can play. One test samples the subtitle label frame by
 * frame, the other replaces two schedule hooks before it plays.
 */
#include "app/MovieController.h"

#include "../ui/PopupTest.h"
#include "design/events/ABTestManager.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/TreeContent.h"
#include "engine/ui/Label.h"
#include "events/ScheduleHooks.h"

namespace {

using ABTestManager::OpeningSkipState;

// LanguageFlg is a bit mask: 1 for Japanese, 2 for English.
const char* const Layout = R"([
    {"Name": "Movie", "RectTransform": {"SizeDelta": [800, 450]}, "VideoPlayer": {}, "RawImage": {}, "MovieController": {
        "Player": ".:VideoPlayer", "OutputImage": ".:RawImage", "SuperimposeText": "./Text", "BtnSkip": "./Skip",
        "address": "Blank", "SuperimposeList": [
            {"StartTime": 0, "EndTime": 9, "KeyName": "COMMON_NO", "LanguageFlg": 1},
            {"StartTime": 0.25, "EndTime": 0.65, "KeyName": "COMMON_YES", "LanguageFlg": 3},
            {"StartTime": 0.45, "EndTime": 0.85, "KeyName": "COMMON_CANCEL", "LanguageFlg": 2}]},
     "Children": [{"Name": "Text", "RectTransform": {}, "Label": {}}, {"Name": "Skip", "RectTransform": {}, "Image": {},
        "Button": {"OnClick": [{"Target": "..:MovieController", "Operation": "OnClick_Skip"}]}}]}
])";

struct MovieControllerTest : PopupTest {
    Ref<MovieController> Movie;

    MovieControllerTest() {
        const Ref<SceneObject> movie = TreeContent(Layout).Build(Scenes::Templates(), AssetLinks({}))[0];
        Movie = Instantiate(movie, FindObject("Canvas")->GetTransform())->GetComponent<MovieController>();
        Movie->Play(); // no effect before the data is set
        Movie->SetMovieData();
        RunUntil([this] { return Movie->IsReady(); });
    }
};

TEST_F(MovieControllerTest, ShowsTheFirstSubtitleThatIsDue) {
    Movie->Play();
    Text shown = "";
    while (!Movie->IsEnd) {
        Frames(1, 0.1f);
        shown += FindObject<Label>("Movie/Text")->GetText() + ";";
    }
    // Frames last 0.1 seconds, so the ten samples are taken at 0.1 to 1.0. COMMON_YES (0.25 to
    // 0.65) fits 0.3 to 0.6. COMMON_CANCEL is due from 0.45, but the earlier entry of the list
    // wins until 0.7. COMMON_NO would cover the whole movie, yet its mask lacks English.
    EXPECT_EQ(shown, ";;Yes;Yes;Yes;Yes;Cancel;Cancel;;;");
    EXPECT_FALSE(Movie->IsMovieSkip);
}

TEST_F(MovieControllerTest, LetsPlayersSkipUnlessTheirTestForbidsIt) {
    ScheduleHooks::GetOpeningSkipState = [] { return OpeningSkipState::SkipMovieAndStory; };
    int skips = 0;
    ScheduleHooks::EnableOpeningSkip = [&](ABTestManager::OpeningSkipTiming) { ++skips; };
    Movie->Play();
    Press("Movie/Skip");
    EXPECT_TRUE(Movie->IsEnd && Movie->IsMovieSkip);
    EXPECT_EQ(skips, 1);
    // The hook is replaced before the second Play, which hides the button.
    ScheduleHooks::GetOpeningSkipState = [] { return OpeningSkipState::DisableSkipMovie; };
    Movie->Play();
    EXPECT_FALSE(FindObject("Movie/Skip")->IsActive());
}

} // namespace
