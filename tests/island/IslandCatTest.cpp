#include "IslandSceneTest.h"
#include "characters/AvatarController.h"
#include "characters/AvatarLife.h"
#include "core/define/OtherFlag.h"
#include "engine/navigation/NavigationObstacle.h"
#include "engine/objects/Transform.h"
#include "island/IslandCameraController.h"
#include "island/companions/HiddenCompanions.h"
#include "save/player/Player.h"
#include "social/FriendManager.h"

namespace {

struct IslandCatTest : IslandSceneTest {
    Ref<AvatarLife> Cat = Scenes::FindAll<AvatarLife>()[0];

    float FarFrom(Vector3 place) const {
        const Vector3 way = Cat->GetTransform()->Position() - place;
        return Vector3(way.x, 0, way.z).Length();
    }
};

// The player's cat is where the player looks, once there is one.
TEST_F(IslandCatTest, ComesAlong) {
    const Ref<AvatarController> body = Cat->GetSceneObject()->GetComponent<AvatarController>(Search::Below, true);
    Frames(30);
    EXPECT_TRUE(body->IsHide());
    Data::UserData::Instance()->mPlayer->OtherFlag.On(Define::OtherFlag::Id::FirstCharactorMake);
    RunUntil([&] { return !body->IsHide(); });

    constexpr float FromEye = 34.7f; // to the middle of the view, over the ground
    for (const Vector3 place : {Vector3(8, 0, 2), Vector3(-8, 0, 3)}) {
        Island->CameraController->MovePosition(place - Vector3(0, 0, FromEye), 0);
        RunUntil([&] { return FarFrom(place) < 4 && Cat->Doing() == AvatarLife::State::ACTION_SELECT; });
    }

    { // as for a new house that is being chosen
        const HiddenCompanions hidden(*Island);
        Frames();
        EXPECT_TRUE(body->IsHide());
    }
    Frames();
    EXPECT_FALSE(body->IsHide());
}

// The home begins its view at the next part of the island, over which there may still be mist.
TEST_F(IslandCatTest, StandsBesideTheMist) {
    Data::UserData::Instance()->mPlayer->OtherFlag.On(Define::OtherFlag::Id::FirstCharactorMake);
    const Ref<Transform> mist = Island->PerformanceRoot->GetTransform()->Find("IslandMist/S0003");
    ASSERT_TRUE(mist->GetSceneObject()->IsActive());
    constexpr float FromEye = 34.7f, Puffs = 3.9f;
    Island->CameraController->MovePosition(mist->Position() - Vector3(0, 0, FromEye), 0);
    RunUntil([&] { return FarFrom(mist->Position()) < 6 && Cat->Doing() == AvatarLife::State::ACTION_SELECT; });
    EXPECT_GT(std::abs(Cat->GetTransform()->Position().x - mist->Position().x), Puffs);
}

TEST_F(IslandCatTest, StandsBesideWhatIsBuilt) {
    Data::UserData::Instance()->mPlayer->OtherFlag.On(Define::OtherFlag::Id::FirstCharactorMake);
    RunUntil([&] { return Cat->Doing() == AvatarLife::State::ACTION_SELECT; });
    Frames(60);
    const Vector3 place = Cat->GetTransform()->Position();
    const Ref<SceneObject> house = SceneObject::Create("House", Island->IslandRoot->GetTransform());
    house->GetTransform()->SetPosition(place);
    house->AddComponent<NavigationObstacle>()->SetSize({1.6f, 4, 1.6f});
    RunUntil([&] { return FarFrom(place) > 0.7f; });
}

// On the island of a friend lives that friend's cat, and at home the player's own again.
TEST_F(IslandCatTest, IsThatOfTheHost) {
    const Ref<AvatarController> body = Cat->GetSceneObject()->GetComponent<AvatarController>(Search::Below, true);
    Data::UserData::Instance()->mPlayer->OtherFlag.On(Define::OtherFlag::Id::FirstCharactorMake);
    RunUntil([&] { return body->IsInitEnd(); });
    const int32_t own = body->SetData.WearItemId;
    const Ref<FriendManager> friends = FriendManager::Instance();
    friends->SetFriendMyMewkinData("ann", R"({"WearItemId":130004})");
    friends->FriendIdVisiting = "ann";
    friends->IsFriendMode = true;
    RunUntil([&] { return body->SetData.WearItemId == 130004 && body->IsInitEnd() && !body->IsHide(); });
    friends->IsFriendMode = false;
    RunUntil([&] { return body->SetData.WearItemId == own && body->IsInitEnd(); });
}

} // namespace
