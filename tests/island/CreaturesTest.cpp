/*
 * Checks the creatures that live at certain places of the island, using the crab's place. What
 * stands there follows from the save: a hint while the creature is still to come, or the creature
 * itself once the player owns it. The tests change the save, let the places be set up again and
 * look at the result. They also cover creatures given afterwards for steps already made, and those
 * that are out of sight.
 */
#include "IslandSceneTest.h"
#include "core/hooks/IslandHooks.h"
#include "design/DesignTables.h"
#include "design/island/IslandData.h"
#include "engine/objects/Transform.h"
#include "island/IslandFocus.h"
#include "island/IslandProgressManager.h"
#include "island/creatures/EnvironmentBiologyBaseController.h"
#include "island/creatures/EnvironmentBiologyBotCreator.h"
#include "island/creatures/IslandCreatures.h"
#include "save/UserData.h"
#include "save/island/EnvironmentBiology.h"
#include "save/island/Island.h"
#include "save/items/Item.h"

namespace {

using State = EnvironmentBiologyBotCreator::EnumState;

struct CreaturesTest : IslandSceneTest {
    static constexpr int32_t Crab = 1;
    Ref<IslandCreatures> Creatures = IslandCreatures::Instance();
    // Depends on Creatures, so it has to be declared after it.
    Ref<EnvironmentBiologyBotCreator> Place = Creatures->PlaceOf(Crab);
    List<Text> Said;

    CreaturesTest() {
        // Collects the spoken lines instead of showing them, so that a test can count them.
        IslandHooks::ShowFlavorText = [this](Ref<SceneObject>, const Text& line, float, bool) { Said.Add(line); };
    }
    // A change in the save shows at the place only after this. It can be called repeatedly.
    void Set() {
        Creatures->InitEnvironmentBiologyBot();
        Frames(10);
    }
};

TEST_F(CreaturesTest, OneThatIsStillToComeGivesAHint) {
    EXPECT_EQ(Place->State, State::None);
    for (const int32_t id : {1, 2, 3}) Data::UserData::Instance()->mIsland->SetProgress(0, id, false);
    Set();
    ASSERT_EQ(Place->State, State::HintIcon);
    Place->OnClickHint();
    // The first click already shows the text, so the second one must not say it again.
    Place->OnClickHint();
    EXPECT_EQ(Said.Count(), 1);
    EXPECT_EQ(Place->State, State::FlavorText);
    // The text goes away by itself after a while, and the icon comes back.
    Frames(60 * 5);
    EXPECT_EQ(Place->State, State::HintIcon);
    const auto sign = Place->GetSceneObject()->GetComponent<EnvironmentBiologyBaseController>(Search::Below);
    ASSERT_TRUE(sign);
    Creatures->SetHidden(true);
    Frames(3);
    EXPECT_FALSE(sign->IsShown());
}

TEST_F(CreaturesTest, OneThatThePlayerOwnsLivesThereOnce) {
    Data::UserData::Instance()->EnvironmentBiology->AddPossessionIdList(Crab);
    Set();
    ASSERT_TRUE(Place->Bot);
    const Ref<EnvironmentBiologyBaseController> crab = Place->Bot;
    Set();
    // Setting up again must keep the creature that is there, not put a second one beside it.
    EXPECT_EQ(Place->Bot, crab);
    Creatures->SetHidden(true);
    Frames(3);
    EXPECT_FALSE(crab->IsShown());
    Data::UserData::Instance()->EnvironmentBiology->ClearPossessionIdList();
    Set();
    EXPECT_FALSE(Place->Bot);
}

// The player may have completed the step when it had no creature yet.
TEST_F(CreaturesTest, OneOfAStepThatWasMadeLongAgoComes) {
    constexpr int32_t RainbowWings = 150008;
    const Shared<Data::UserData> save = Data::UserData::Instance();
    IslandProgressManager::GiveMissed();
    EXPECT_TRUE(save->EnvironmentBiology->PossessionIdList.IsEmpty());
    // SetProgress only notes the step as done and gives nothing, just like a save from before the
    // creature existed.
    for (const auto& step : GetTables().IslandMasterData->progressList) save->mIsland->SetProgress(0, step->id, false);
    IslandProgressManager::GiveMissed();
    EXPECT_TRUE(save->EnvironmentBiology->IsPossesion(Crab));
    EXPECT_TRUE(save->mItem->HasDressUpItem(RainbowWings)) << "of the last step";
    const int32_t count = save->EnvironmentBiology->PossessionIdList.Count();
    // What the player has already must not be added again, so the count stays the same.
    IslandProgressManager::GiveMissed();
    EXPECT_EQ(save->EnvironmentBiology->PossessionIdList.Count(), count);
}

TEST_F(CreaturesTest, TheyRestWhileNobodySeesThem) {
    Data::UserData::Instance()->EnvironmentBiology->AddPossessionIdList(Crab);
    Set();
    Island->Focus->LookAt(Place->GetTransform()->Position());
    Frames(120);
    EXPECT_TRUE(Place->Bot->IsShown());
    // The place moves far out of the view while the camera stays, and the creature has to
    // disappear with it.
    Place->GetTransform()->SetPosition({0, 0, 500});
    Frames(2);
    EXPECT_FALSE(Place->Bot->IsShown());
}

} // namespace
