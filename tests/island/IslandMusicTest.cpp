#include "IslandSceneTest.h"
#include "assets/SoundHelper.h"
#include "assets/SoundManager.h"
#include "design/DesignTables.h"
#include "design/island/IslandGrowthData.h"
#include "engine/sound/OpusSound.h"
#include "engine/sound/SoundClip.h"
#include "island/IslandMusic.h"

#include <set>

struct IslandMusicTest : IslandSceneTest {};

TEST_F(IslandMusicTest, IsNeverSilent) {
    RunUntil([] { return SoundManager::Instance()->IsReady; });
    Island->Music->PlayBGM_Progress();
    RunUntil([] { return SoundManager::Instance()->GetPlayBGM() == "RC_BGM_003"; });
    for (const auto& rank : GetTables().IslandGrowthMasterData->rankupdatalist) {
        List<int32_t> pieces = rank->islandbgms;
        pieces.Add(rank->islandperformancebgm);
        for (const int32_t piece : pieces) {
            Shared<SoundClip> clip;
            ResManager::Instance()->AddressableLoadAsset<SoundClip>(
                SoundHelper::BGM_IdToAddress(piece), {Process, [&](const Shared<SoundClip>& found) { clip = found; }},
                ResManager::CachePriority::Scene);
            RunUntil([&] { return static_cast<bool>(clip); });
            EXPECT_GT(clip->Length(), 30) << piece;
        }
    }
}

// The next song begins five seconds before the end of the current one, which must be silent by then.
TEST_F(IslandMusicTest, SongsOfTheHomeHaveEndedWhenTheNextBegins) {
    std::set<int32_t> songs;
    for (const auto& rank : GetTables().IslandGrowthMasterData->rankupdatalist)
        for (const int32_t song : rank->islandbgms) songs.insert(song);
    for (const int32_t song : songs) {
        Shared<SoundClip> clip;
        ResManager::Instance()->AddressableLoadAsset<SoundClip>(
            SoundHelper::BGM_IdToAddress(song), {Process, [&](const Shared<SoundClip>& found) { clip = found; }},
            ResManager::CachePriority::Scene);
        RunUntil([&] { return static_cast<bool>(clip); });
        OpusSound sound(clip->Packed());
        const List<int16_t> samples = sound.Read(sound.SampleCount());
        const int32_t end = 5 * clip->Rate() * clip->Channels();
        int32_t loudest = 0;
        for (int32_t i = samples.Count() - end; i < samples.Count(); ++i)
            loudest = std::max(loudest, std::abs(samples[i]));
        EXPECT_LT(loudest, 30) << song;
    }
}
