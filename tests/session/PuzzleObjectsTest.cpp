#include "session/PuzzleObjects.h"

#include "../ui/PopupTest.h"
#include "assets/ResManager.h"
#include "core/define/PieceKind.h"

namespace {

using Kind = PuzzleObjects::PO_KIND;

struct PuzzleObjectsTest : PopupTest {
    PuzzleObjectsTest() { StartProcessTask(Load()); }
    static Task<> Load() {
        PuzzleObjects::SetTable(
            co_await AddressablePseudo::Instance()->LoadAssetAsync<PuzzleObjectDatas>("BLTIN_PuzzleObjectData"));
    }
    void GoTo(int32_t background) {
        bool isThere = false;
        const auto go = [](int32_t background, bool& isThere) -> Task<> {
            co_await PuzzleObjects::LoadFieldPuzzleObjectData(background);
            isThere = true;
        };
        StartProcessTask(go(background, isThere));
        RunUntil([&] { return isThere; });
    }
    static float RedOf(Kind kind) { return PuzzleObjects::GetPuzzleObjectData(kind)->TrailStartColor.r; }
};

// Backgrounds without their own set of pieces use the default one.
TEST_F(PuzzleObjectsTest, FollowTheFieldOfTheStage) {
    RunUntil([] { return !!PuzzleObjects::GetPuzzleObjectData(Kind::BOMB); });
    EXPECT_TRUE(PuzzleObjects::GetPuzzleObjectSprite(Kind::BOMB));
    EXPECT_FALSE(PuzzleObjects::GetPuzzleObjectSprite(Kind::BOMB, false)); // there is no icon
    EXPECT_FALSE(PuzzleObjects::GetPuzzleObjectData(Kind::NONE));
    const float usual = RedOf(Kind::COLOR_GRAY), bomb = RedOf(Kind::BOMB);
    for (const auto& [background, red] : {std::pair(1, 0.93f), {2, 0.9f}, {17, usual}, {3, 1.0f}, {0, usual}}) {
        GoTo(background);
        EXPECT_EQ(RedOf(Kind::COLOR_GRAY), red) << background;
        EXPECT_EQ(RedOf(Kind::BOMB), bomb);
        EXPECT_EQ(static_cast<int32_t>(PuzzleObjects::PuzzleFieldType()), background < 4 ? background : 0);
    }
}

} // namespace
