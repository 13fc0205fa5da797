/*
 * Drives the animated cat through its game, popup and story states and checks that it returns from
 * them. The fixture loads the character, a test starts an animation, and frames run until the
 * state or a callback reports the end. Tests that go through several cases bring the cat back to
 * idle before each, so that one case doesn't disturb the next.
 */
#include "assets/ResManager.h"
#include "characters/Character3DSystemController.h"
#include "design/puzzle/RirePowerSkills.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/Template.h"
#include "ui/PopupTest.h"

namespace {

using Cat = Character3DSystemController;
using GAME = Cat::GAME_STATE;
using POPUP = Cat::POPUP_STATE;

struct CatTest : PopupTest {
    Ref<Cat> Partner;

    CatTest() {
        const auto make = [&](const Shared<Template>& original) {
            const Ref<SceneObject> made = Instantiate(original->Root());
            made->SetActive(true);
            Partner = made->GetComponent<Cat>();
        };
        ResManager::Instance()->AddressableLoadAsset<Template>("Character3DSystem", {Process, make},
                                                               ResManager::CachePriority::Scene);
        RunUntil([&] { return static_cast<bool>(Partner); });
    }
    // Gives each case the same start: the state is reset, the idle animation begins, and 20 frames
    // let it settle.
    void Idle() {
        Partner->ResetState();
        Partner->PlayGameIdle();
        Frames(20);
    }
};

// Every animation that the cat starts by itself must end.
TEST_F(CatTest, ComesBackFromWhatItDoes) {
    using Define::RirePower::RankSkillID;
    const struct {
        const char* Name;
        // Holds a method of the cat or a lambda; the lambdas serve the methods that need an
        // argument.
        std::function<void(Cat& cat)> Act;
    } acts[] = {{"crush", &Cat::PlayGameCrush},
                {"combo", &Cat::PlayGameCombo},
                {"goal", &Cat::PlayGameGimmickClear},
                {"joy", &Cat::PlayGamePowerUpAnim},
                {"new pieces", &Cat::PlayGameChangeSpAnim},
                {"slides in", &Cat::PlayGameSlideIn},
                {"pickaxe", &Cat::PlayGameCutinPickel},
                {"hammer", &Cat::PlayGameCutinHammer},
                {"swap", &Cat::PlayGameCutinZidoraduriz},
                {"boomerang", &Cat::PlayGameHollebyBoomerang},
                {"rush ends", &Cat::PlayGameRireRireRushEnd},
                {"comes", [](Cat& cat) { cat.PlayPopup(true); }},
                {"bomb", [](Cat& cat) { cat.PlayGameRirePowerSkillActivate(RankSkillID::RankSkillID_000); }},
                {"skill", [](Cat& cat) { cat.PlayGameRirePowerSkillActivate(RankSkillID::RankSkillID_005); }},
                {"throw", [](Cat& cat) { cat.PlayGameRirePowerSkillActivate(RankSkillID::RankSkillID_010); }}};
    for (const auto& act : acts) {
        SCOPED_TRACE(act.Name);
        Idle();
        act.Act(*Partner);
        // The cat was idle just before, so without these frames the wait below could end before
        // the action has changed the state.
        Frames(2);
        RunUntil([&] { return Partner->CheckGameState(GAME::IDLE) || Partner->CheckGameState(GAME::IDLE_ACTION); });
        EXPECT_TRUE(Partner->IsCutInEnd());
    }
}

// The callback of the boomerang is called once, whatever interrupts the throw.
TEST_F(CatTest, ThrowsInAnyCase) {
    const struct {
        const char* Name;
        // Before runs ahead of the callback's registration, After three frames into the throw.
        std::function<void(Cat&cat)> Before, After;
    } cases[] = {{"calm", [](Cat&) {}, [](Cat&) {}},
                 {"wound up", &Cat::PlayGameHollebyBoomerangWait, [](Cat&) {}},
                 {"a dialog comes", [](Cat&) {}, [](Cat& cat) { cat.PlayPopup(false); }},
                 {"hidden before", [](Cat& cat) { cat.GetSceneObject()->SetActive(false); }, [](Cat&) {}},
                 {"hidden", [](Cat&) {}, [](Cat& cat) { cat.GetSceneObject()->SetActive(false); }}};
    for (const auto& row : cases) {
        SCOPED_TRACE(row.Name);
        // The rows that hide the cat leave it inactive, so it has to be shown again before it can
        // idle.
        Partner->GetSceneObject()->SetActive(true);
        Idle();
        int32_t thrown = 0;
        row.Before(*Partner);
        // The callback refers to a counter that lives for one row only, so it is registered again
        // in each row.
        Partner->SetCharacter3DBoomerangAnimationEvent({Process, [&](const Ref<SceneObject>&) { ++thrown; }});
        Partner->PlayGameHollebyBoomerang();
        Frames(3);
        row.After(*Partner);
        RunUntil([&] { return thrown > 0; });
        // The wait above proves that the callback came at least once. These 200 frames give a
        // second call time to show up, so that the check for 1 means exactly once.
        Frames(200);
        EXPECT_EQ(thrown, 1);
    }
}

TEST_F(CatTest, StandsBesideADialogUntilItCloses) {
    int32_t left = 0;
    Partner->PlayPopup(false);
    RunUntil([&] { return Partner->CheckPopupState(POPUP::POPUP_IDLE); });
    // The bonus is played on top of a popup that already stands idle, and must lead back to that
    // same idle state.
    Partner->PlayPopupBonus(1, false);
    RunUntil([&] { return Partner->CheckPopupState(POPUP::POPUP_IDLE); });
    // Set before the cat is sent away, because the wait below depends on this action being called.
    Partner->PopupOutEndAction = {Process, [&] { ++left; }};
    Partner->PlayPopupOut(0, false, true);
    RunUntil([&] { return left == 1; });
    EXPECT_TRUE(Partner->CheckPopupState(POPUP::NONE));

    Partner->PlayInStory();
    RunUntil([&] { return Partner->CheckPopupState(POPUP::POPUP_IDLE_STORY); });
    Partner->PlayReactionStory(); // lets the partner leave
    RunUntil([&] { return Partner->CheckPopupState(POPUP::NONE); });
    // The action belonged to the popup that was left before; leaving the story must not call it
    // again.
    EXPECT_EQ(left, 1);
}

} // namespace
