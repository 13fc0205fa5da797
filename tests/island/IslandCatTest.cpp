/*
 * Follows the cat that walks on the island beside the player's view. It appears once the save says
 * that the player has made it, goes where the camera looks, and keeps out of mist and buildings.
 * The tests change the save, the camera or the surroundings and then wait until the cat has
 * reacted. Others check when it's hidden, when its effect shows, and whose cat it is on a friend's
 * island.
 */
#include "IslandSceneTest.h"
#include "characters/AvatarController.h"
#include "characters/AvatarLife.h"
#include "core/define/OtherFlag.h"
#include "core/hooks/IslandHooks.h"
#include "engine/navigation/NavigationObstacle.h"
#include "engine/objects/Transform.h"
#include "island/IslandCameraController.h"
#include "island/companions/HiddenCompanions.h"
#include "save/player/Player.h"
#include "social/FriendManager.h"

namespace {

struct IslandCatTest : IslandSceneTest {
    Ref<AvatarLife> Cat = Scenes::FindAll<AvatarLife>()[0];

    // Measures along the ground only, since the height of the land shouldn't count. A way of (3,
    // 5, 4) gives 5.
    float FarFrom(Vector3 place) const {
        const Vector3 way = Cat->GetTransform()->Position() - place;
        return Vector3(way.x, 0, way.z).Length();
    }
};

// The player's cat follows the view, as soon as the player has created it.
TEST_F(IslandCatTest, ComesAlong) {
    const Ref<AvatarController> body = Cat->GetSceneObject()->GetComponent<AvatarController>(Search::Below, true);
    // Time enough to appear, which it must not do before the flag below is on.
    Frames(30);
    EXPECT_TRUE(body->IsHide());
    Data::UserData::Instance()->mPlayer->OtherFlag.On(Define::OtherFlag::Id::FirstCharactorMake);
    RunUntil([&] { return !body->IsHide(); });

    constexpr float FromEye = 34.7f; // from the camera to the ground in the centre of the view
    for (const Vector3 place : {Vector3(8, 0, 2), Vector3(-8, 0, 3)}) {
        // MovePosition takes the place of the camera and not what it looks at, so it goes back by
        // this distance: for (8, 0, 2) to (8, 0, -32.7).
        Island->CameraController->MovePosition(place - Vector3(0, 0, FromEye), 0);
        // Being near isn't enough, as the cat could be just passing. It has arrived when it also
        // chooses what to do next.
        RunUntil([&] { return FarFrom(place) < 4 && Cat->Doing() == AvatarLife::State::ACTION_SELECT; });
    }

    { // hidden while the player chooses a house, for example
        // Hides the cat for as long as this object lives, so the end of the block brings it back.
        const HiddenCompanions hidden(*Island);
        Frames();
        EXPECT_TRUE(body->IsHide());
    }
    Frames();
    EXPECT_FALSE(body->IsHide());
}

// The home first shows the next part of the island, which may still be covered by mist. The cat must not stand in it.
TEST_F(IslandCatTest, StandsBesideTheMist) {
    Data::UserData::Instance()->mPlayer->OtherFlag.On(Define::OtherFlag::Id::FirstCharactorMake);
    const Ref<Transform> mist = Island->PerformanceRoot->GetTransform()->Find("IslandMist/S0003");
    ASSERT_TRUE(mist->GetSceneObject()->IsActive());
    constexpr float FromEye = 34.7f, Puffs = 3.9f;
    Island->CameraController->MovePosition(mist->Position() - Vector3(0, 0, FromEye), 0);
    RunUntil([&] { return FarFrom(mist->Position()) < 6 && Cat->Doing() == AvatarLife::State::ACTION_SELECT; });
    // Near the mist but beside its puffs. Only x counts here: a cat in front of or behind the
    // middle would still stand in it.
    EXPECT_GT(std::abs(Cat->GetTransform()->Position().x - mist->Position().x), Puffs);
}

TEST_F(IslandCatTest, StandsBesideWhatIsBuilt) {
    Data::UserData::Instance()->mPlayer->OtherFlag.On(Define::OtherFlag::Id::FirstCharactorMake);
    RunUntil([&] { return Cat->Doing() == AvatarLife::State::ACTION_SELECT; });
    // Lets the cat settle, because the house has to be put exactly where it stands.
    Frames(60);
    const Vector3 place = Cat->GetTransform()->Position();
    const Ref<SceneObject> house = SceneObject::Create("House", Island->IslandRoot->GetTransform());
    house->GetTransform()->SetPosition(place);
    house->AddComponent<NavigationObstacle>()->SetSize({1.6f, 4, 1.6f});
    // The obstacle reaches 0.8 to each side of its middle, so the cat has to leave the spot where
    // it stood.
    RunUntil([&] { return FarFrom(place) > 0.7f; });
}

TEST_F(IslandCatTest, SparklesOnlyOutsideOfStories) {
    Data::UserData::Instance()->mPlayer->OtherFlag.On(Define::OtherFlag::Id::FirstCharactorMake);
    RunUntil([&] { return Cat->Doing() == AvatarLife::State::ACTION_SELECT; });
    Cat->Body()->Dress.Set(DressUpModel::Clothes::EFFECT, 160001);
    // Looked up anew each time, since the effect is there only some time after the dress was set.
    // Until then this is null.
    const auto sparkles = [&] { return Cat->Body()->Dress.At(DressUpModel::Place::Effect).BaseObject; };
    RunUntil([&] { return sparkles() && sparkles()->IsActive(); });
    bool isStory = true;
    // Reads the variable by reference, so changing it below begins or ends the story.
    IslandHooks::IsStoryPlaying = [&] { return isStory; };
    Frames(2);
    EXPECT_FALSE(sparkles()->IsActive());
    isStory = false;
    Frames(2);
    EXPECT_TRUE(sparkles()->IsActive());
}

// On a friend's island, the friend's cat appears instead of the player's own.
TEST_F(IslandCatTest, IsThatOfTheHost) {
    const Ref<AvatarController> body = Cat->GetSceneObject()->GetComponent<AvatarController>(Search::Below, true);
    Data::UserData::Instance()->mPlayer->OtherFlag.On(Define::OtherFlag::Id::FirstCharactorMake);
    RunUntil([&] { return body->IsInitEnd(); });
    // Known only after the cat has been initialised. The last check needs it to recognise the
    // player's own cat.
    const int32_t own = body->SetData.WearItemId;
    const Ref<FriendManager> friends = FriendManager::Instance();
    friends->SetFriendMyMewkinData("ann", R"({"WearItemId":130004})");
    friends->FriendIdVisiting = "ann";
    // Turned on last, when the friend's data and id are already there for the cat to use.
    friends->IsFriendMode = true;
    // Changing the cat takes several frames, so this waits until it wears the friend's item, is
    // complete and can be seen.
    RunUntil([&] { return body->SetData.WearItemId == 130004 && body->IsInitEnd() && !body->IsHide(); });
    friends->IsFriendMode = false;
    RunUntil([&] { return body->SetData.WearItemId == own && body->IsInitEnd(); });
}

} // namespace
