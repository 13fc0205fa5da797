/*
 * Checks the balloon that announces new clothes on the home's portrait button. A request in the
 * save stays pending while the home is busy, and is used up once the home is idle and the balloon
 * appears. The button comes from an asset that loads over several frames, so the test waits for it
 * before it looks for the balloon.
 */
#include "home/companions/AddDressLineupNotice.h"

#include "assets/ResManager.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/Template.h"
#include "home/HomeGame.h"
#include "save/UserData.h"
#include "save/items/Item.h"
#include "ui/PopupTest.h"

namespace {

struct AddDressLineupNoticeTest : PopupTest {};

TEST_F(AddDressLineupNoticeTest, TellsOnceWhenNothingElseGoesOn) {
    const Ref<HomeGame> home = SceneObject::Create("Home")->AddComponent<HomeGame>();
    Ref<SceneObject> button;
    const auto make = [&](const Shared<Template>& original) {
        button = Instantiate(original->Root(), Manager->GetTransform());
    };
    ResManager::Instance()->AddressableLoadAsset<Template>("HomePortraitButton", {Process, make},
                                                           ResManager::CachePriority::Scene);
    RunUntil([&] { return static_cast<bool>(button); });
    const Ref<SceneObject> balloon = button->GetTransform()->Find("Lineup/Balloon")->GetSceneObject();
    Data::User::Item& items = *Data::UserData::Instance()->mItem;

    home->ChangeState(HomeGame::STATE::Wait);
    items.AddDressLineupNoticeRequest = true;
    // Gives the button a few frames in which it could wrongly show the balloon. Without them the
    // check would pass before anything had run.
    Frames(3);
    EXPECT_FALSE(balloon->IsActive());
    home->ChangeState(HomeGame::STATE::Idle);
    RunUntil([&] { return balloon->IsActive(); });
    EXPECT_FALSE(items.AddDressLineupNoticeRequest);
    // Nobody touches the balloon: it has to disappear by itself before the second request can
    // prove anything.
    RunUntil([&] { return !balloon->IsActive(); });
    items.AddDressLineupNoticeRequest = true; // for the same clothes
    Frames(3);
    EXPECT_FALSE(balloon->IsActive());
}

} // namespace
