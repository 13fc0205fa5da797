#include "assets/AddressablePseudo.h"
#include "assets/SoundManager.h"
#include "design/puzzle/PuzzleStage.h"
#include "design/puzzle/PuzzleStageData.h"
#include "design/puzzle/StageDatas.h"
#include "engine/files/Folders.h"
#include "engine/files/Setting.h"
#include "engine/testing/GameTest.h"
#include "puzzle/stage/StageMusic.h"
#include "session/StageContext.h"

struct StageMusicTest : GameTest {
    StageContext& Context = GetStageContext();

    StageMusicTest() {
        Settings::Load(Folders::Package() + "/settings.ini");
        const Task<> start = StartProcessTask(AddressablePseudo::Instance()->Init());
        RunUntil([&] { return !start.IsRunning(); }, 10000);
        Context.mStageType = Define::Stage::StageType::Normal;
        Context.mStage = New<Stage>();
        Context.mPuzzleStage = New<PuzzleStage>();
        Context.mPuzzleStageParData = New<PuzzleStageData>();
    }
    Text Played() {
        SoundManager::Instance()->StopBGM(0);
        Frames(5);
        StageMusic::Play();
        RunUntil([] { return SoundManager::Instance()->IsPlayBGM(); }, 1000);
        return SoundManager::Instance()->GetPlayBGM();
    }
};

TEST_F(StageMusicTest, EachSceneryHasItsOwnButTheFirstStageHasNone) {
    Context.mStage->displayid = 1;
    StageMusic::Play();
    Frames(60);
    EXPECT_FALSE(SoundManager::Instance()->IsPlayBGM());
    Context.mStage->displayid = 2;
    for (const auto& [scenery, song] : std::initializer_list<std::pair<int32_t, const char*>>{
             {1, "RC_BGM_039"}, {2, "RC_BGM_040"}, {9, "RC_BGM_036"}, {-1, "RC_BGM_036"}}) {
        Context.mPuzzleStage->bgid = scenery;
        EXPECT_EQ(Played(), song) << scenery;
    }
}

TEST_F(StageMusicTest, SongsOfAStageTakeTurns) {
    Context.mStage->displayid = 5;
    Context.mPuzzleStageParData->mCustomBackgroundMusicUse = true;
    Context.mPuzzleStageParData->mBackgroundMusicKey = {2987, 2988};
    Text last = Played();
    int changes = 0;
    for (int i = 0; i < 10; ++i) {
        const Text now = Played();
        changes += now != last;
        last = now;
    }
    EXPECT_GE(changes, 9); // ten equal draws in a row are possible, but not twice
}
