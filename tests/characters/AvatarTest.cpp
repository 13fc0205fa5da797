/*
 * Dresses the cat avatar and checks which objects and colours end up at its places. The fixture
 * loads the avatar before a test body starts, and outfits go either through Setup or straight to
 * the dress model. Both need frames to take effect, so the tests run frames before they look at
 * the result.
 */
#include "assets/ResManager.h"
#include "characters/AvatarController.h"
#include "engine/draw/Material.h"
#include "engine/draw/Renderer.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/Template.h"
#include "ui/PopupTest.h"

namespace {

using Clothes = DressUpModel::Clothes;
using Place = DressUpModel::Place;

struct AvatarTest : PopupTest {
    Ref<AvatarController> Cat;

    AvatarTest() {
        const auto make = [this](const Shared<Template>& original) {
            Cat = Instantiate(original->Root())->GetComponent<AvatarController>();
        };
        ResManager::Instance()->AddressableLoadAsset<Template>("BLTIN_Avatar", {Process, make},
                                                               ResManager::CachePriority::Scene);
        // The load reports through the callback, so the constructor waits here; otherwise a test
        // could meet an empty Cat.
        RunUntil([this] { return static_cast<bool>(Cat); });
    }
    void Dress(const Data::User::DressUpItems& outfit) {
        Cat->Setup(outfit);
        RunUntil([this] { return Cat->IsInitEnd(); });
    }
    float CoatAt(Place place) const { // the red component of the colour
        const Ref<Renderer> part = Cat->Dress.At(place).BaseObject->GetComponent<Renderer>(Search::Below);
        return part->SharedMaterial()->GetColor("_Coat").r;
    }
};

TEST_F(AvatarTest, HasOneFurFromHeadToTail) {
    Dress({.MaterialItemId = 100003});
    EXPECT_LT(CoatAt(Place::Head), 0.6f);
    EXPECT_EQ(CoatAt(Place::Head), CoatAt(Place::Body));
    // An outfit that names only a material leaves 110000 as the head item, and that item puts no
    // object at Helm.
    EXPECT_EQ(Cat->Dress.ItemAt(Clothes::HEAD), 110000);
    EXPECT_FALSE(Cat->Dress.At(Place::Helm).BaseObject);
}

TEST_F(AvatarTest, WearsWhatWasAskedForLast) {
    Dress({.WearItemId = 130001});
    // No frame passes between these requests, and the last one equals what is already worn. A late
    // load of 130004 or 130005 must not replace it.
    for (const int32_t item : {130004, 130005, 130001}) Cat->Dress.Set(Clothes::BODY, item);
    Cat->Dress.Set(Clothes::RIGHTHAND, 140001);
    // Item 0 empties the hand, even though 140001 was asked for just before.
    Cat->Dress.Set(Clothes::RIGHTHAND, 0);
    RunUntil([this] { return !Cat->IsBusy(); });
    Frames(2);
    EXPECT_EQ(Cat->Dress.ItemAt(Clothes::BODY), 130001);
    EXPECT_EQ(Cat->Dress.At(Place::Wear).BaseObject->Name(), "wear_0001(Clone)");
    EXPECT_FALSE(Cat->Dress.At(Place::RightHand).BaseObject);
}

// The effect moves with the head, and ends when the crown is taken off.
TEST_F(AvatarTest, GleamsAsLongAsItWearsTheCrown) {
    // Searches anew at each call, since the effect comes and goes with the crown; null means that
    // there is none.
    const auto gleam = [this]() -> Ref<Transform> {
        for (const auto& each : Cat->GetSceneObject()->GetComponents<Transform>(Search::Below))
            if (each->Name() == "Gleam") return each;
        return nullptr;
    };
    Dress({.HelmItemId = 110006});
    Frames(3);
    ASSERT_TRUE(gleam());
    EXPECT_EQ(gleam()->Parent()->Parent()->Name(), "chest");
    Cat->Dress.Set(Clothes::HEAD, 110000);
    Frames(3);
    EXPECT_FALSE(gleam());
}

} // namespace
