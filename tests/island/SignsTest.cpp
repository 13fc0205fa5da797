/*
 * Checks what the signs on the island tell the player: the time left of an expedition, the steps
 * left until a bridge is rebuilt, and a word on treasures that disappears by itself. The tests
 * change the clock, the save or the sign, let some frames pass, and then read the label or see
 * whether the sign is active. Signs that are not part of the island are loaded by their address
 * first.
 */
#include "IslandSceneTest.h"
#include "core/DateTimeUtil.h"
#include "engine/ui/Label.h"
#include "island/signs/DrubboKeyItemUI3DController.h"
#include "island/signs/Icon3DExpeditionController.h"
#include "save/companions/Mewkin.h"

namespace {

// Tests the signs on the island.
struct SignsTest : IslandSceneTest {
    Ref<SceneObject> Make(const char* address) {
        Ref<SceneObject> made;
        const auto make = [&](const Shared<Template>& original) {
            made = Instantiate(original->Root(), Island->GetTransform());
        };
        // The template arrives through a callback. The callback refers to local variables, so Make
        // must not return before it has run, and the wait below ensures that.
        ResManager::Instance()->AddressableLoadAsset<Template>(Text(address), {Process, make},
                                                               ResManager::CachePriority::Scene);
        RunUntil([&] { return static_cast<bool>(made); });
        return made;
    }
};

TEST_F(SignsTest, TheExpeditionCountsDown) {
    DateTimeUtil::SetServerTime(1'800'000'000);
    Data::User::Mewkin& save = *Data::UserData::Instance()->mMewkin;
    save.IsDeparture = true;
    const Ref<SceneObject> icon = Make("Icon3DExpedition");
    Icon3DExpeditionController::Current()->SetExploring();
    const auto left = [&](double seconds) {
        // The extra 0.9 seconds keep the short frames from taking the time below the next whole
        // second. 7665 seconds are 2 hours, 7 minutes and 45 seconds; a time in the past must stop
        // at zero.
        save.ExpeditionReturningTime = DateTimeUtil::Now().AddSeconds(seconds + 0.9).ToBinary();
        Frames(2, 0.01f);
        return icon->GetComponent<Label>(Search::Below)->GetText();
    };
    EXPECT_EQ(left(7665), "02:07:45");
    EXPECT_EQ(left(-60), "00:00:00");
    Icon3DExpeditionController::Current()->SetResult();
    EXPECT_FALSE(icon->GetComponent<Label>(Search::Below)) << "it is off";
}

// The sign must not depend on the order of the steps in the table.
TEST_F(SignsTest, ABridgeTellsWhenItIsRebuilt) {
    const auto told = [&](const char* sign) -> Text {
        Frames(2);
        const Ref<Transform> board = Island->IslandRoot->GetTransform()->Find(Text(sign) + "/Board");
        // An empty text means that the board is hidden, so a hidden board can't be confused with a
        // number.
        return board->GetSceneObject()->IsActive() ? board->Find("Number")->GetComponent<Label>()->GetText() : "";
    };
    const auto make = [](const char* key) {
        const int32_t id = GetTables().IslandMasterData->GetProgressIdFromObjectName(key);
        Data::UserData::Instance()->mIsland->SetProgress(0, id, false);
    };
    Reach("NS_0007");
    const Text before = told("Counter1");
    make("S0007_01");
    // Both texts must be numbers here, as stoi throws on the empty text of a hidden board.
    EXPECT_EQ(std::stoi(told("Counter1").Str()), std::stoi(before.Str()) - 1);
    EXPECT_EQ(told("Counter2"), "") << "another land comes first";
    Reach("S0007_22");
    EXPECT_EQ(told("Counter1"), "1");
    // This is the one step that the first counter was still waiting for. Its board goes, and the
    // second counter, hidden until now, begins.
    make("NS_0003");
    EXPECT_EQ(told("Counter1"), "");
    EXPECT_EQ(told("Counter2"), "27");
}

TEST_F(SignsTest, AWordOnTreasuresGoesByItself) {
    const auto sign = Make("KeyItemSign")->GetComponent<DrubboKeyItemUI3DController>();
    const auto isShown = [&] { return sign->GetTransform()->Find("Sign")->GetSceneObject()->IsActive(); };
    sign->Target = Island->mAgentParent;
    sign->Init(99); // this area doesn't exist yet
    Frames(2);
    EXPECT_FALSE(isShown());
    sign->Init(1);
    Frames(2);
    EXPECT_TRUE(isShown());
    // Twelve frames of half a second are 6 seconds, after which the sign must have gone without a
    // call.
    Frames(12, 0.5f);
    EXPECT_FALSE(isShown());
}

} // namespace
