/*
 * Checks which areas of the island are shown as progress grows, and how a house is built from the
 * chosen design. Both tests replace the loaded areas, designs or controllers with small sets of
 * their own. They then change the save data and initialise again, because Init and InitArea read
 * the current state when they are called.
 */
#include "../IslandSceneTest.h"
#include "design/DesignTables.h"
#include "design/island/IslandData.h"
#include "design/island/IslandSelectBuildingData.h"
#include "engine/objects/Transform.h"
#include "island/companions/IslandAreaManager.h"
#include "island/companions/MirelAreaController.h"
#include "island/companions/MirelBuildingController.h"
#include "save/UserData.h"
#include "save/island/Island.h"
#include "save/items/Item.h"

namespace {

struct IslandAreaTest : IslandSceneTest {
    static Data::UserData& Save() { return *Data::UserData::Instance(); }
    // Records a single step as done, without the ones before it.
    static void Pass(const char* key) {
        const Text name = key;
        Save().mIsland->GetInfoPerIslandSelected()->AddProgress(
            GetTables().IslandMasterData->GetProgressIdFromObjectName(name), name);
    }
};

TEST_F(IslandAreaTest, OpensAreasOneAfterTheOther) {
    const Ref<IslandAreaManager> areas = Island->IslandAreaManager;
    // Keeps area 0 and puts three made by hand behind it, so the digits below stand for areas 0 to
    // 3 in this order.
    areas->AreaDataList.RemoveIf([](const auto& area) { return area->AreaId > 0; });
    for (const int32_t id : {1, 2, 3}) {
        const auto area = New<IslandAreaManager::AreaData>();
        area->AreaId = id;
        area->AreaObject = SceneObject::Create("Area");
        areas->AreaDataList.Add(area);
    }
    // Area 1 opens with the first step and area 2 with the second.
    areas->ReleaseAreaDataList = {{1, "S0000_17"}, {2, "S0002_09"}};
    // Initialises the areas anew and then writes 1 for a shown one and 0 for a hidden one.
    const auto shown = [&] {
        areas->InitArea();
        Text all = "";
        for (const auto& area : areas->AreaDataList) all = all + (area->AreaObject->IsActive() ? "1" : "0");
        return all;
    };
    EXPECT_EQ(shown(), "1100") << "the next one is to be seen";
    // Being shown isn't the same as being released: area 1 can be seen already, but isn't open.
    EXPECT_FALSE(areas->IsReleasedArea(1));
    Pass("S0000_17");
    // Area 1 is now released, so area 2 becomes the next one to be seen.
    EXPECT_EQ(shown(), "1110");
    EXPECT_TRUE(areas->IsReleasedArea(1));
    // An area that doesn't exist counts as not released.
    EXPECT_FALSE(areas->IsReleasedArea(7));
    EXPECT_GT(areas->GetAreaData(0)->MaxTouristMewkinNum, areas->GetAreaData(0)->MaxTouristMewkinGeneCap);
}

TEST_F(IslandAreaTest, BuildsTheHeroinesHouse) {
    const Shared<IslandSelectBuildingData> designs = GetTables().IslandSelectBuildingMasterData;
    // Adds a design to the shared table. The designs belong to one section and differ in their
    // choice number, by which the house picks one.
    const auto add = [&](int32_t id, int32_t choice, const char* model) {
        const auto design = New<IslandSelectBuildingData::IslandSelectBuildingInfo>();
        design->id = id;
        design->sectionid = 30000;
        design->choiceid = choice;
        design->templatekey = model;
        design->costtype = -1;
        designs->data.Put(id, design);
    };
    add(80000, 0, "BuildingModel_0000_0001");
    add(80001, 1, "BuildingModel_0000_0004");
    add(80002, 2, "Nowhere/ToBeFound");
    const Ref<MirelAreaController> area = Island->IslandAreaManager->MirelAreaController;
    const Ref<MirelBuildingController> house = SceneObject::Create("House")->AddComponent<MirelBuildingController>();
    // Has to match the section of the designs above, or the house would find none of them.
    house->SectionId = 30000;
    house->ObjectBasePos = house->GetTransform();
    area->MirelBuildingControllerList = {house};
    // Init only starts the building, so the name is read after IsBuilding has turned false. An
    // empty text means that there is no house.
    const auto build = [&] {
        area->Init();
        RunUntil([&] { return !area->IsBuilding(); });
        return house->BuildingObject ? house->BuildingObject->Name() : Text("");
    };
    EXPECT_EQ(build(), "House(Clone)") << "the first one costs nothing";
    // Building the first design also makes the player its owner.
    EXPECT_TRUE(Save().mItem->HasMirelSelectBuilding(80000));
    house->CreateObjectForSelectBuilding(0, 1);
    // The refused choice leaves no house at all, not even the one built before.
    EXPECT_FALSE(house->BuildingObject) << "neither owned nor for sale";
    // The design must be owned and also be the saved choice of its section. Then Init builds it
    // without being told which one.
    Save().mItem->AddMirelSelectBuilding(80001, 1, false);
    Save().mIsland->SetSelectionPerSectionDic(30000, 0, 1);
    EXPECT_EQ(build(), "Fountain(Clone)");
}

} // namespace
