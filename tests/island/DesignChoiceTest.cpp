/*
 * Plays the building of the first house, where the player chooses among three designs. The
 * constructor brings the save and the island to the point just before that step. A test then opens
 * the popup with Begin, looks at designs with Choose, decides or closes, and lets the show run out
 * with WatchToTheEnd. Afterwards it compares the house that stands there with what was saved and
 * paid.
 */
#include "IslandSceneTest.h"
#include "core/define/Item.h"
#include "design/DesignTables.h"
#include "design/island/IslandData.h"
#include "engine/objects/Scene.h"
#include "engine/objects/TreeContent.h"
#include "island/IslandSectionManager.h"
#include "island/NextProgressMarkers.h"
#include "island/designs/SelectBuildingHorizontalScrollViewController.h"
#include "save/UserData.h"
#include "save/island/Island.h"
#include "save/items/Item.h"

namespace {

constexpr int32_t RedRoof = 70001, CatCafe = 70002, BreadHouse = 70003; // designs of the first house
constexpr int32_t Wood = 500;

// The player is about to complete the first house.
struct DesignChoiceTest : IslandSceneTest {
    // Initialised before the constructor's body, which needs it to complete all steps with a lower
    // id.
    const int32_t Step = GetTables().IslandMasterData->GetProgressIdFromObjectName("S0000_08");

    DesignChoiceTest() {
        for (int32_t id = 0; id < Step; ++id) Save().mIsland->SetProgress(0, id, false);
        Island->Build->Begin();
        RunUntil([&] { return Island->IsEndInit; });
        RunUntil([&] { return House() != nullptr; });
        Save().mItem->SetAcorn(50);
        // Brings the jewels to exactly 30, however many there are: with 10, for example, it adds
        // 20.
        Save().mItem->AddFreeJewel(30 - Save().mItem->Jewel());
        Save().SaveAll();
    }
    static Data::UserData& Save() { return *Data::UserData::Instance(); }
    // Gives the finished building if there is one, otherwise the building site if it's active, and
    // null if neither is there.
    Ref<SceneObject> House() const {
        const auto info = Island->Sections->GetSectionDataFromSectionId(0)->GetBuildingInfo(0);
        return info->CompletionObject                                           ? info->CompletionObject
               : info->UnderConstruction && info->UnderConstruction->IsActive() ? info->UnderConstruction
                                                                                : nullptr;
    }
    // An object made from a template has "(Clone)" in its name, so "HouseCat(Clone)" becomes
    // "HouseCat". Empty while there is no house.
    Text Shows() const { return House() ? House()->Name().Replace("(Clone)", "") : Text(""); }
    void Begin() {
        Island->Markers->Make(Step);
        // A popup doesn't take presses before it's playable, so the tests may press its buttons
        // only after this.
        RunUntil([&] { return Manager->CurrentPopup() && Manager->CurrentPopup()->IsPlayable(); }, 600);
    }
    // Takes the position in the strip, from 0, and not the id of the design. The cell gets a name
    // of its own for a moment because Press finds its target by name. It must lose it again, or
    // the next choice would find two of them. The cell may be gone after the press, so it's looked
    // up anew.
    void Choose(int32_t design) {
        using Strip = SelectBuildingHorizontalScrollViewController;
        const auto strip = Manager->CurrentPopup()->GetSceneObject()->GetComponent<Strip>(Search::Below);
        strip->FindCell(design)->SetName("Wanted");
        Press("DesignStrip/Wanted");
        if (strip->FindCell(design)) strip->FindCell(design)->SetName("Cell");
        Frames(3);
    }
    // The show goes on for a while after the popup has closed, and the house and the save are
    // final only at its end.
    void WatchToTheEnd() {
        RunUntil([&] { return !Island->mIsMakeProgress; }, 3000);
        Frames(2);
    }
};

TEST_F(DesignChoiceTest, ShowsADesignInItsPlaceAndBuildsTheOneThatIsPaid) {
    Begin();
    EXPECT_EQ(Shows(), "House");
    Choose(1);
    RunUntil([&] { return Shows() == "HouseCat"; });
    EXPECT_EQ(Save().mItem->Jewel(), 30) << "it is only looked at";
    Press("SelectDesignPopup/Decide");
    WatchToTheEnd();
    EXPECT_EQ(Shows(), "HouseCat");
    // The cat café costs 20 of the 30 jewels, and they are taken only after the decision.
    EXPECT_EQ(Save().mItem->Jewel(), 10);
    EXPECT_TRUE(Save().mItem->HasIslandSelectBuilding(CatCafe));
    EXPECT_TRUE(Save().mItem->HasIslandSelectBuilding(RedRoof)) << "what costs nothing comes with it";
    // Loads the save again after a restart, so the checks below see what was really stored and not
    // what was in memory.
    Restart();
    Save().Load(false);
    EXPECT_TRUE(Save().mIsland->IsPassedProgressId(Step));
    EXPECT_EQ(Save().mIsland->GetSelectionPerSectionDic(0, 0), 1);
}

TEST_F(DesignChoiceTest, CountsOnlyWhatPaysForDesignsThatThePlayerLacks) {
    const auto counts = [](const char* counter) { return FindObject(counter)->IsActive(); };
    Begin();
    EXPECT_TRUE(counts("SelectDesignPopup/NormalHeader/Jewels"));
    EXPECT_TRUE(counts("SelectDesignPopup/NormalHeader/Material(Clone)"));
    Press("SelectDesignPopup/Close");
    WatchToTheEnd();
    // The marker of the step returns after the player has declined, and only then can it be begun
    // again.
    RunUntil([&] { return !Island->Markers->NextProgressUI3DList.IsEmpty(); });
    // With these two owned, no design is left that costs jewels or material.
    for (const int32_t design : {CatCafe, BreadHouse}) Save().mItem->AddIslandSelectBuilding(design, 1);
    Begin();
    EXPECT_FALSE(counts("SelectDesignPopup/NormalHeader/Jewels"));
    // The counter for material is made only when needed, so here it doesn't exist at all, while
    // that for jewels is just inactive.
    EXPECT_FALSE(Scenes::Find("SelectDesignPopup/NormalHeader/Material(Clone)"));
}

TEST_F(DesignChoiceTest, LeavesEverythingAsItWasForWhoWouldRatherNotBuild) {
    Begin();
    Choose(2);
    RunUntil([&] { return Shows() == "HouseBread"; });
    Press("SelectDesignPopup/Close");
    WatchToTheEnd();
    // The design that was looked at must give way to the half-built house that stood there before.
    EXPECT_EQ(Shows(), "HouseHalf");
    EXPECT_FALSE(Save().mIsland->IsPassedProgressId(Step));
    EXPECT_EQ(Save().mItem->Acorn(), 50);
    RunUntil([&] { return !Island->Markers->NextProgressUI3DList.IsEmpty(); });
    Begin(); // the player can try again
}

TEST_F(DesignChoiceTest, LetsTheIslandGoOnIfTheDesignsCannotBeShown) {
    ExpectError("");
    // This popup has its own component but none of the children that show the designs.
    const char* bare = R"([{"Name": "SelectDesignPopup", "RectTransform": {}, "SelectDesignPopup": {}}])";
    ResManager::Instance()->Replace("SelectDesignPopup",
                                    New<Template>(TreeContent(bare).Build(Scenes::Templates(), AssetLinks({}))[0]));
    Begin();
    Manager->Close();
    // Reaching the end is the whole check: the island must not stay in its show forever.
    WatchToTheEnd();
}

TEST_F(DesignChoiceTest, TellsWhatIsMissing) {
    // Takes away as much wood as there is, which leaves none.
    Save().mItem->AddItem(Wood, -Save().mItem->GetItemNum(Wood), 0);
    Begin();
    Choose(2);
    Press("SelectDesignPopup/Decide");
    RunUntil([&] {
        return Manager->CurrentPopup()->Id() == "MaterialsShortPopup" && Manager->CurrentPopup()->IsPlayable();
    });
    Press("MaterialsShortPopup/Close");
    // Closing the note leads back to the designs, so the player can still choose another one.
    RunUntil(
        [&] { return Manager->CurrentPopup()->Id() == "SelectDesignPopup" && Manager->CurrentPopup()->IsPlayable(); });
    EXPECT_FALSE(Save().mItem->HasIslandSelectBuilding(BreadHouse));
    // The first design needs no wood, so it can be built all the same.
    Choose(0);
    Press("SelectDesignPopup/Decide");
    WatchToTheEnd();
    EXPECT_TRUE(Save().mIsland->IsPassedProgressId(Step));
    EXPECT_EQ(Shows(), "House");
}

} // namespace
