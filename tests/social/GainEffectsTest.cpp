/*
 * Plays the effects for gained and spent items in the running game and watches the header's
 * counters and the flying models. The fixture waits until the game can be played, then prepares a
 * flight from the canvas to an icon, whose callback raises Ends. A test first announces an amount
 * with one of the NeedEffect methods and then plays the effect, which works off what was
 * announced.
 */
#include "../app/TitleTest.h"
#include "app/UIRoot.h"
#include "engine/fonts/TextRenderer.h"
#include "engine/ui/Canvas.h"
#include "save/UserData.h"
#include "save/items/Item.h"
#include "social/UserDataManager.h"
#include "ui/companions/RewardModel.h"
#include "ui/effects/UseAcornEffect.h"

namespace {

struct GainEffectsTest : TitleTest {
    Ref<UserDataManager> Manager;
    Ref<Transform> Icon;
    UserDataManager::GainFlight Flight;
    int Ends = 0;

    GainEffectsTest() {
        Begin();
        Await(CanPlay);
        Manager = UserDataManager::Instance();
        const Ref<Transform> canvas = GameStateManager::Instance()->mUIRoot->NormalCanvas->GetTransform();
        Icon = SceneObject::CreateRect("Icon", canvas)->GetTransform();
        Icon->SetLocalPosition({400, 300, 0});
        Flight = {.From = canvas->Position(), .To = Icon->Position(), .Icon = Icon, .Finished = {Process, [this] {
                                                                                                     ++Ends;
                                                                                                 }}};
    }
    static int Models() { return Scenes::FindAll<RewardModel>().Count(); }
};

TEST_F(GainEffectsTest, TheHeaderCountsWhatArrives) {
    Data::UserData::Instance()->mItem->AddFreeJewel(70);
    const int32_t jewels = Data::UserData::Instance()->mItem->Jewel();
    Manager->AddNeedEffectJewels(50, false);
    Manager->AddNeedEffectJewels(20, true);
    Manager->AddNeedEffectHearts(25, false);
    Manager->PlayJewel3DEffect(Flight);
    Manager->PlayHeartEffect(Flight);
    int32_t shown = Manager->DisplayJewel(), most = 0;
    // Announced jewels are held back from the display although the save has them already: 50 and
    // 20 make 70.
    EXPECT_EQ(shown, jewels - 70);
    // The condition runs again and again while waiting, so it also checks that the count does not
    // fall and keeps the highest number of models, which are gone by the end.
    Await([&] {
        EXPECT_GE(Manager->DisplayJewel(), shown) << "it never goes back";
        shown = Manager->DisplayJewel();
        most = std::max(most, Models());
        return Ends == 2;
    });
    // With whole-number division 70 jewels give 23 + 1 = 24 models. The other 10 belong to the
    // hearts, so the peak of 34 needs both flights in the air together.
    EXPECT_EQ(most, 70 / 3 + 1 + 10);
    EXPECT_EQ(shown, jewels);
    EXPECT_EQ(Manager->mGainHeartRemain, 0);
    EXPECT_EQ(Models(), 0);
}

TEST_F(GainEffectsTest, EndsWithNothingToShowAndWhenItIsSkipped) {
    // No hearts were announced, yet the callback has to come, or whoever waits for it would wait
    // forever.
    Manager->PlayHeartEffect(Flight);
    Await([&] { return Ends == 1; });
    Manager->SetNeedEffectInfiniteHeart(100);
    Manager->PlayInfiniteHeartEffect(Flight);
    Await([&] { return Ends == 2; });
    EXPECT_EQ(Manager->mGainInfiniteHeartRemain, 0);

    Manager->AddNeedEffectJewels(50, true);
    Flight.InShop = true;
    Manager->PlayJewel3DEffect(Flight);
    // Waiting for more than 5 models makes sure the skip hits a flight that is under way.
    Await([] { return Models() > 5; });
    Manager->JewelEffectSkip();
    Frames(100);
    EXPECT_EQ(Models(), 0);
    EXPECT_EQ(Manager->mGainJewelRemainInShop, 0);
    // A skipped flight clears its models and its remainder but does not call Finished, even 100
    // frames later.
    EXPECT_EQ(Ends, 2);
}

TEST_F(GainEffectsTest, SpentAcornsShowAtTheirMarker) {
    const auto effects = [] { return Scenes::FindAll<UseAcornEffect>(); };
    const Ref<SceneObject> marker = SceneObject::Create("Marker");
    Manager->StartRoutine(Manager->ConsumeAcorn(20, marker->GetTransform(), {1, 2, 3}, Vector3::All(2)));
    Await([&] { return !effects().IsEmpty(); });
    const Ref<UseAcornEffect> effect = effects()[0];
    EXPECT_EQ(effect->GetSceneObject()->GetComponent<TextRenderer>(Search::Below)->GetText(), "-20");
    EXPECT_EQ(effect->GetTransform()->LocalScale(), Vector3::All(2));
    // The effect removes itself, so the reference may be empty before the finished state is seen;
    // it has to be tested first.
    Await([&] { return !effect || effect->isFinished(); });
    Await([&] { return !effect; });

    // Without a marker there is no place to show anything, and the routine must cope with that.
    Manager->StartRoutine(Manager->ConsumeAcorn(20, nullptr, {}, {}));
    Frames(20);
    EXPECT_TRUE(effects().IsEmpty());
}

} // namespace
