#include "TitleTest.h"
#include "app/loading/LoadingGaugeController.h"
#include "core/define/OtherFlag.h"
#include "engine/anim/Animator.h"
#include "engine/anim/AnimatorController.h"
#include "engine/objects/RectTransform.h"
#include "engine/platform/Screen.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Label.h"
#include "save/UserData.h"
#include "save/player/Player.h"

namespace {

struct LoadingScreenTest : TitleTest {
    Ref<GameStateManager> Manager;
    bool HasCat = false; // shows the player's cat instead of a tip

    LoadingScreenTest() {
        Begin();
        Await(CanPlay);
        Manager = GameStateManager::Instance();
    }
    Text TipFor(TipsDisplay between) {
        Manager->SetFadeParam(Color::Black, 1, FadeType::WAVESCREEN, between);
        Manager->FadeOut();
        Manager->LoadingScreenFadeOut({}); // a second call must not close it twice
        RunUntil([&] { return Manager->IsFadeFinished; });
        HasCat = FindObject("ScreenWave/GoControl/Page/Avatar")->IsActive();
        EXPECT_NE(HasCat, FindObject("ScreenWave/GoControl/Page/TipsRoot")->IsActive());
        const Text tip = FindObject<Label>("ScreenWave/GoControl/Page/TipsRoot/Body")->GetText();
        Manager->FadeIn();
        RunUntil([&] { return Manager->IsFadeFinished; });
        EXPECT_FALSE(Manager->IsLoadingScreenAnime());
        return tip;
    }
};

TEST_F(LoadingScreenTest, TellsWhatThePlayerHasJustMet) {
    EXPECT_EQ(TipFor(TipsDisplay::TitleToHome), "Lovely to see you! The cats have been waiting for you.");
    Data::UserData::Instance()->mPlayer->OtherFlag.On(Define::OtherFlag::Id::FirstCharactorMake);
    Manager->SetScreenFirstFlarnoxButtleFlag();
    Manager->SetScreenNanameTutorialFlag();
    EXPECT_EQ(TipFor(TipsDisplay::InHome), "Pieces can also move diagonally.");
    EXPECT_TRUE(TipFor(TipsDisplay::InHome).StartsWith("A monster?"));
    Text told;
    for (const TipsDisplay way : {TipsDisplay::PuzzleEntry, TipsDisplay::InPuzzle, TipsDisplay::GameToTitle,
                                  TipsDisplay::InHome, TipsDisplay::InHome, TipsDisplay::InHome, TipsDisplay::InHome}) {
        const Text tip = TipFor(way);
        if (HasCat) continue;
        EXPECT_FALSE(tip.IsEmpty());
        EXPECT_NE(std::exchange(told, tip), tip) << "the same twice in a row";
    }
}

// The callback is called at once if the screen is already open or closed.
TEST_F(LoadingScreenTest, AlwaysAnswers) {
    const Ref<Animator> animator = FindObject<Animator>("ScreenWave");
    for (const bool isAnimated : {true, false}) {
        if (!isAnimated) animator->SetController(nullptr); // as if the animation could not be loaded
        int answers = 0;
        const Callback<> answer(Process, [&] { ++answers; });
        Manager->LoadingScreenFadeIn(answer);
        EXPECT_EQ(answers, 1);
        Manager->LoadingScreenFadeOut(answer);
        RunUntil([&] { return answers == 2; });
        Manager->LoadingScreenFadeIn(answer);
        RunUntil([&] { return answers == 3; });
        Manager->LoadingScreenFadeIn(answer);
        EXPECT_EQ(answers, 4);
    }
}

// The loading screen must cover everything, so that players don't see a scene being loaded.
TEST_F(LoadingScreenTest, CoversWindowsOfAllShapes) {
    Manager->LoadingScreenFadeOut({});
    for (const auto& [width, height] : {std::pair(1280, 720), {600, 1400}, {1900, 535}}) {
        Screen::Get().Width = width;
        Screen::Get().Height = height;
        Frames(90);
        const RectTransform* wave = FindObject("ScreenWave/GoControl/Sea/Wave")->GetTransform()->AsRect();
        const Ref<Canvas> canvas = wave->GetSceneObject()->GetComponent<Canvas>(Search::Above);
        const Vector2 low = canvas->ToScreen(wave->ToWorld(wave->GetRect().Min())),
                      high = canvas->ToScreen(wave->ToWorld(wave->GetRect().Max()));
        SCOPED_TRACE(width);
        EXPECT_TRUE(low.x <= 0 && low.y <= 0) << low.x << ", " << low.y;
        EXPECT_TRUE(high.x >= width && high.y >= height) << high.x << ", " << high.y;
    }
}

TEST_F(LoadingScreenTest, ShowsHowFarTheLoadsHaveCome) {
    Manager->SetFadeParam(Color::Black, 1, FadeType::WAVESCREEN, TipsDisplay::TitleToHome);
    Manager->FadeOut();
    RunUntil([&] { return Manager->IsFadeFinished; });
    const auto shown = [] { return FindObject<Label>("ScreenWave/GoControl/Page/Gauge/Percentage")->GetText(); };
    LoadingGaugeController::ResetPercentage();
    LoadingGaugeController::SetPercentage(1, false);
    LoadingGaugeController::SetPercentage(0.5f, false);
    for (const char* text : {"2%", "3%", "5%"}) {
        Frames();
        EXPECT_EQ(shown(), text);
    }
    LoadingGaugeController::SetPercentage(1, true);
    Frames();
    EXPECT_EQ(shown(), "100%");
}

} // namespace
