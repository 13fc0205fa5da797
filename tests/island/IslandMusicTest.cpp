#include "IslandSceneTest.h"
#include "assets/SoundHelper.h"
#include "assets/SoundManager.h"
#include "design/DesignTables.h"
#include "design/island/IslandGrowthData.h"
#include "engine/sound/SoundClip.h"
#include "island/IslandMusic.h"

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
