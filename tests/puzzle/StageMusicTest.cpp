/*
 * Checks which background song belongs to a stage, and that the songs of the real stages are
 * recordings of some length. The first fixture puts empty stage objects into the shared context,
 * whose fields a test sets before the song is played. The second loads the stage tables and files
 * of the cities into the same context and only asks for the list of songs.
 */
#include "assets/AddressablePseudo.h"
#include "assets/SoundManager.h"
#include "design/puzzle/PuzzleStage.h"
#include "design/puzzle/PuzzleStageData.h"
#include "design/puzzle/StageDatas.h"
#include "design/puzzle/StageFile.h"
#include "engine/assets/TextAsset.h"
#include "engine/files/Folders.h"
#include "engine/files/Setting.h"
#include "engine/sound/SoundClip.h"
#include "engine/testing/GameTest.h"
#include "engine/text/Format.h"
#include "puzzle/stage/StageMusic.h"
#include "session/StageContext.h"
#include "ui/PopupTest.h"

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
        // The old song has to be gone first, otherwise IsPlayBGM would be true at once and the
        // name of that song would be returned.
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
    // A missing song can't be waited for, so it gets 60 frames in which it might start.
    Frames(60);
    EXPECT_FALSE(SoundManager::Instance()->IsPlayBGM());
    Context.mStage->displayid = 2;
    // Sceneries 9 and -1 must both lead to the same song, RC_BGM_036.
    for (const auto& [scenery, song] : std::initializer_list<std::pair<int32_t, const char*>>{
             {1, "RC_BGM_039"}, {2, "RC_BGM_040"}, {9, "RC_BGM_036"}, {-1, "RC_BGM_036"}}) {
        Context.mPuzzleStage->bgid = scenery;
        EXPECT_EQ(Played(), song) << scenery;
    }
}

TEST_F(StageMusicTest, SongsOfAStageTakeTurns) {
    Context.mStage->displayid = 5;
    Context.mPuzzleStageParData->mCustomBackgroundMusicUse = true;
    Context.mPuzzleStageParData->mBackgroundMusicKey = {39, 40};
    Text last = Played();
    int changes = 0;
    for (int i = 0; i < 10; ++i) {
        const Text now = Played();
        // Adds 1 for each change. Ten comparisons follow the first song, so one repetition is
        // accepted.
        changes += now != last;
        last = now;
    }
    EXPECT_GE(changes, 9); // ten equal draws in a row are possible by chance, but hardly twice
}

struct StageSongsTest : PopupTest {
    StageContext& Context = GetStageContext();

    template <class T>
    Shared<T> Load(const Text& address) {
        // Takes the address by value, so the coroutine keeps its own copy while it waits.
        const auto load = [](Text address) -> Task<Shared<T>> {
            co_return co_await AddressablePseudo::Instance()->LoadAssetAsync<T>(address);
        };
        const Task<Shared<T>> loading = StartProcessTask(load(address));
        RunUntil([&] { return !loading.IsRunning(); }, 10000);
        return *loading.Result();
    }
};

// A song without a recording would be a short placeholder.
TEST_F(StageSongsTest, EveryStageHasSomethingToListenTo) {
    constexpr int32_t Cities = 5, SubQuests = 2, Tours = 4;
    auto songs = Set<Text>::Empty();
    for (int32_t city = 1; city <= Cities; ++city) {
        const Text address = Format(StageDatas::BLTIN_ADDRESS_FORMAT, city);
        // True for the cities 2, 3 and 4, false for 1 and 5.
        Context.IsSubQuestStage = city >= SubQuests && city <= Tours;
        const Shared<StageDatas> rows = StageDatas::Deserialize(Load<TextAsset>(address)->Content());
        for (const auto& [id, stage] : rows->stages) {
            Context.mStage = stage;
            Context.mPuzzleStage = stage->puzzlestage;
            // The number is padded to six digits, so 42 would give StageData000042.
            Context.mPuzzleStageParData = ReadStageFile<PuzzleStageData>(
                Load<TextAsset>(Format("StageData{0:D6}", stage->puzzlestage->stagedataid))->Content());
            const List<Text> own = StageMusic::Songs();
            EXPECT_EQ(own.IsEmpty(), city == 1 && stage->displayid == 1) << city << ", " << stage->displayid;
            // Stages may share songs, and the set has each one loaded and measured only once.
            for (const Text& song : own) songs.Add(song);
        }
    }
    for (const Text& song : songs) EXPECT_GT(Load<SoundClip>(song)->Length(), 10) << song.View();
}
