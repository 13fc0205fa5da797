/*
 * Checks the numbers and refill buttons of the header against the player's items. The fixture
 * loads the header and places it beside the popup manager, and the tests then change the save data
 * and let frames pass, since the header picks up changes by itself. Labels and buttons are found
 * by their path below the canvas.
 */
#include "ui/header/CockpitHeader.h"

#include "PopupTest.h"
#include "assets/ResManager.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/Template.h"
#include "engine/ui/Label.h"
#include "save/items/Item.h"
#include "social/UserDataManager.h"

namespace {

struct CockpitHeaderTest : PopupTest {
    Ref<CockpitHeader> Header;

    CockpitHeaderTest() {
        ResManager::Instance()->AddressableLoadAsset<Template>(
            "NormalHeader", {Process, [&](const Shared<Template>& made) {
                                 Header = Instantiate(made->Get<CockpitHeader>(), Manager->GetTransform()->Parent());
                                 // The paths in the tests begin with Canvas/Header, so the new
                                 // object needs this name.
                                 Header->GetSceneObject()->SetName("Header");
                             }},
            ResManager::CachePriority::Scene);
        RunUntil([&] { return static_cast<bool>(Header); });
        Frames(2);
    }
    static Text Shown(const char* place) { return FindObject(place)->GetComponent<Label>()->GetText(); }
};

TEST_F(CockpitHeaderTest, CountsUpToWhatHasArrived) {
    Data::User::Item& item = *Data::UserData::Instance()->mItem;
    // Acorns that are still on their way are held back from the number: the player owns 1000, but
    // with 1000 remaining the header shows 0.
    UserDataManager::Instance()->mGainAcornRemain = 1000;
    item.AddItem(Define::Item::Id::Acorn, 1000, 0);
    Frames(2);
    EXPECT_EQ(Shown("Canvas/Header/Acorns/Number"), "0"); // not counted yet
    UserDataManager::Instance()->mGainAcornRemain = 0;
    Frames(10);
    // After 10 frames the number must lie strictly between 0 and 1000, which proves that it counts
    // up instead of jumping.
    const int halfway = std::atoi(Shown("Canvas/Header/Acorns/Number").Str().c_str());
    EXPECT_GT(halfway, 0);
    EXPECT_LT(halfway, 1000);
    Frames(60);
    EXPECT_EQ(Shown("Canvas/Header/Acorns/Number"), "1000");
}

// An example is a dialog that opens for the second time.
TEST_F(CockpitHeaderTest, ShowsThePresentNumberAtOnceWhenItComesBack) {
    Header->GetSceneObject()->SetActive(false);
    Data::UserData::Instance()->mItem->AddItem(Define::Item::Id::Acorn, 1000, 0);
    Frames(2);
    Header->GetSceneObject()->SetActive(true);
    // One frame is too short for counting up, so the full number must be set when the header
    // becomes active again.
    Frames(1);
    EXPECT_EQ(Shown("Canvas/Header/Acorns/Number"), "1000");
}

TEST_F(CockpitHeaderTest, OffersOnlyRefillsThatSomebodyGives) {
    const auto isOffered = [this](const char* counter) {
        Frames(2);
        return FindObject(Text("Canvas/Header/") + counter + "/BuyButton")->IsActive();
    };
    EXPECT_FALSE(isOffered("Hearts"));
    int taps = 0;
    // Only the first callback is given, the one for hearts. That is why the jewels below get no
    // button, while hearts need both a callback and a missing heart.
    Header->SetCallBack({Process, [&] { ++taps; }}, {}, {});
    EXPECT_FALSE(isOffered("Hearts")); // the player has all hearts
    Data::UserData::Instance()->mItem->SubLifeCount(1);
    EXPECT_TRUE(isOffered("Hearts"));
    EXPECT_FALSE(isOffered("Jewels"));
    Press("Canvas/Header/Hearts/BuyButton");
    EXPECT_EQ(taps, 1);
    // Hiding wins over the callback and the missing heart, which both still hold.
    Header->HideContentsButton_Heart();
    EXPECT_FALSE(isOffered("Hearts"));
}

TEST_F(CockpitHeaderTest, ShowsTheMaterialsThatADialogAsksFor) {
    const Ref<Transform> row = Header->GetTransform();
    const int before = row->ChildCount();
    Header->AddShowMaterialNumArea(500, true);
    Header->AddShowMaterialNumArea(501, false);
    Header->AddShowMaterialNumArea(100, false); // not a material
    EXPECT_EQ(row->ChildCount(), before + 2);
    Data::UserData::Instance()->mItem->AddItem(Define::Item::Id(501), 7, 0);
    Frames(60);
    // New areas go to the end of the row, so before + 1 is the second one, for material 501. The
    // 60 frames leave time to count up to 7.
    EXPECT_EQ(row->Child(before + 1)->Find("Number")->GetComponent<Label>()->GetText(), "7");
    Header->AllHideMaterialNumArea();
    Frames(1);
    EXPECT_EQ(row->ChildCount(), before);
}

} // namespace
