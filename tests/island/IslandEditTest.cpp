#include "IslandSceneTest.h"
#include "analytics/WaitingLogs.h"
#include "core/define/OtherFlag.h"
#include "design/DesignTables.h"
#include "design/island/IslandData.h"
#include "engine/objects/Transform.h"
#include "island/IslandSectionManager.h"
#include "island/companions/IslandAreaManager.h"
#include "island/companions/MirelAreaController.h"
#include "island/companions/MirelBuildingController.h"
#include "island/designs/EditPointSelectUIController.h"
#include "island/designs/IslandDesigns.h"
#include "island/designs/IslandEditIcon3DController.h"
#include "island/designs/IslandEditModeData.h"
#include "island/designs/ObjectSelectUIController.h"
#include "island/designs/SelectBuildingHorizontalScrollViewController.h"
#include "save/UserData.h"
#include "save/island/Island.h"
#include "save/items/Item.h"
#include "save/player/Player.h"

namespace {

constexpr int32_t Ticket = 532, Home = 30000;

// The first house is built in its default design, and the heroine's home exists, too.
struct IslandEditTest : IslandSceneTest {
    IslandEditTest() {
        const int32_t built = GetTables().IslandMasterData->GetProgressIdFromObjectName("S0000_08");
        for (int32_t id = 0; id <= built; ++id) Save().mIsland->SetProgress(0, id, false);
        Save().mPlayer->OtherFlag.On(Define::OtherFlag::Id::MirelAreaOpend);
        Save().mItem->AddFreeJewel(25 - Save().mItem->Jewel());
        Save().SaveAll();
        Island->Build->Begin();
        RunUntil([&] { return Island->IsEndInit; });
        RunUntil([&] { return Shows() == "House" && HomeShows() == "HouseBlue"; });
        Island->IsEditMode = true;
    }
    static Data::UserData& Save() { return *Data::UserData::Instance(); }
    template <class View>
    Ref<View> Add(const char* address) {
        Ref<View> view;
        const auto make = [&](const Shared<Template>& original) {
            view = Instantiate(original->Get<View>(), Manager->GetTransform()->Parent());
        };
        ResManager::Instance()->AddressableLoadAsset<Template>(address, {Process, make},
                                                               ResManager::CachePriority::Scene);
        RunUntil([&] { return static_cast<bool>(view); });
        view->GetTransform()->SetSiblingIndex(0); // behind the dialogs
        return view;
    }
    static Text NameOf(const Ref<SceneObject>& object) {
        return object ? object->Name().Replace("(Clone)", "") : Text("");
    }
    Text Shows() const {
        return NameOf(Island->Sections->GetSectionDataFromSectionId(0)->GetBuildingInfo(0)->CompletionObject);
    }
    Text HomeShows() const {
        const auto home = Island->IslandAreaManager->MirelAreaController->GetMirelBuildingController(Home);
        return home->BuildingObject ? NameOf(home->BuildingObject->GetSceneObject()) : Text("");
    }
    Ref<IslandEditModeData> Site(bool isHome) const {
        return *Island->Designs->Sites().Find([=](const auto& site) { return site->IsMirel() == isHome; });
    }
    void Choose(int32_t design) {
        const auto strip =
            Designs->GetSceneObject()->GetComponent<SelectBuildingHorizontalScrollViewController>(Search::Below);
        RunUntil([&] { return static_cast<bool>(strip->FindCell(design)); });
        strip->FindCell(design)->SetName("Wanted");
        Press("DesignStrip/Wanted");
        if (strip->FindCell(design)) strip->FindCell(design)->SetName("Cell");
    }
    void Change(bool isHome) {
        if (!Designs) Designs = Add<ObjectSelectUIController>("ObjectSelectUI");
        Changed = StartProcessTask(Designs->Select(Site(isHome)));
        Frames(3);
    }
    void Buy() {
        Press("ObjectSelectUI/ButtonBuy");
        RunUntil([&] { return Manager->CurrentPopup() && Manager->CurrentPopup()->IsPlayable(); });
        Press("ObjectBuyPopup/Buy");
        RunUntil([&] { return !Changed.IsRunning(); });
    }
    Ref<ObjectSelectUIController> Designs;
    StartedTask<bool> Changed{Task<bool>()};
};

TEST_F(IslandEditTest, KeepsWhatThePlayerBuysAndGivesBackWhatHeOnlyTried) {
    Change(false);
    Choose(1);
    RunUntil([&] { return Shows() == "HouseCat"; });
    Press("ObjectSelectUI/Close");
    RunUntil([&] { return !Changed.IsRunning() && Shows() == "House"; });
    EXPECT_EQ(Save().mItem->Jewel(), 25);

    Change(false);
    Choose(1);
    Buy();
    EXPECT_EQ(Save().mItem->Jewel(), 5);
    RunUntil([&] { return Shows() == "HouseCat"; });

    Change(false); // an owned design costs nothing
    Choose(0);
    Press("ObjectSelectUI/Close");
    RunUntil([&] { return !Changed.IsRunning() && Shows() == "House"; });
    Restart();
    Save().Load(false);
    EXPECT_EQ(Save().mIsland->GetSelectionPerSectionDic(0, 0), 0);
    EXPECT_EQ(Save().mItem->Jewel(), 5);
    EXPECT_TRUE(Save().mItem->HasIslandSelectBuilding(70002));
}

TEST_F(IslandEditTest, LetsBagsHoldNoMaterialThatBuysNothingMore) {
    constexpr int32_t Wood = 500, Design = 70003;
    Data::User::Item& items = *Save().mItem;
    items.AddItem(Wood, 10, 0);
    Save().mIsland->GetInfoPerIslandSelected()->ClearedSectionList.Add(0);
    for (const int32_t clothes : GetTables().MyMewkinClothesMasterData->RequiredMaterialForDressUpDict.Get(Wood))
        items.AddItem(clothes, 1, 0);
    items.UpdateListRequiredMaterialYet();
    EXPECT_TRUE(items.RequiredMaterialHashSet.Contains(Wood));
    EXPECT_TRUE(IslandDesigns::SaleOf(*GetTables().IslandSelectBuildingMasterData->data[Design]).Buy());
    EXPECT_FALSE(items.RequiredMaterialHashSet.Contains(Wood));
}

TEST_F(IslandEditTest, ChangesTheHeroinesHomeForATicket) {
    Save().mItem->AddItem(Ticket, 1, 0);
    Save().SaveAll();
    Change(true);
    Choose(2);
    RunUntil([&] { return HomeShows() == "HouseCastle"; });
    Buy();
    EXPECT_EQ(Save().mItem->GetItemNum(Ticket), 0);
    EXPECT_EQ(HomeShows(), "HouseCastle");
    EXPECT_FALSE(Save().mItem->IsNotice(80005)) << "the player knows of it";
    EXPECT_EQ(Save().mIsland->GetSelectionPerSectionDic(Home, 0), 2);
}

TEST_F(IslandEditTest, TellsTheAnalyticsWhenANewDesignIsSeen) {
    Save().mItem->AddItem(80005, 1, 0); // received as a present
    TakeLogs();
    for (int i = 0; i < 2; ++i) {
        Change(true);
        Press("ObjectSelectUI/Close");
        RunUntil([&] { return !Changed.IsRunning(); });
    }
    EXPECT_EQ(TakeLogs("build_attention"), R"(
build_attention {"seg":0,"section_sub_id":0})");
}

TEST_F(IslandEditTest, MarksWhatStandsThereAndCanBeChanged) {
    const auto places = Add<EditPointSelectUIController>("EditPointSelectUI");
    const auto chosen = StartProcessTask(places->Select());
    RunUntil([&] { return Island->Designs->EditUI3DList.Count() == 3; });
    EXPECT_TRUE(Island->Designs->IsExistExchangableBuilding());
    Island->Designs->OnSelectSite(Island->Designs->EditUI3DList[0]->EditData);
    RunUntil([&] { return !chosen.IsRunning(); });
    EXPECT_EQ(*chosen.Result(), Island->Designs->EditUI3DList[0]->EditData);

    const auto left = StartProcessTask(places->Select());
    Frames(2);
    Press("EditPointSelectUI/Close");
    RunUntil([&] { return !left.IsRunning(); });
    EXPECT_FALSE(*left.Result());
}

} // namespace
