#include "IslandSceneTest.h"
#include "engine/objects/Transform.h"
#include "engine/ui/Label.h"
#include "home/island/MapUIController.h"
#include "island/IslandCameraController.h"

namespace {

TEST_F(IslandSceneTest, TheMapLeavesEachNameToBeRead) {
    const Shared<Data::UserData> save = Data::UserData::Instance();
    for (const auto& step : GetTables().IslandMasterData->progressList) save->mIsland->SetProgress(0, step->id, false);
    save->SaveIslandData();
    BuildAgain();
    Island->CameraController->SwitchToBirdview();
    using State = IslandCameraController::CameraState;
    RunUntil([&] { return Island->CameraController->CheckCameraState(State::BIRDVIEW); });
    Ref<MapUIController> map;
    const auto make = [&](const Shared<Template>& home) {
        const Ref<Transform> original = home->Root()->GetTransform()->Find("Frame/Map");
        map = Instantiate(original->GetSceneObject(), Scenes::Find("Canvas")->GetTransform())
                  ->GetComponent<MapUIController>();
    };
    ResManager::Instance()->AddressableLoadAsset<Template>("HomeGame", {Process, make},
                                                           ResManager::CachePriority::Scene);
    RunUntil([&] { return static_cast<bool>(map); });
    map->Show();
    Frames(3);

    struct Area {
        Vector3 Min, Max;
    };
    std::vector<Area> names, icons;
    for (const Ref<Label>& label : map->GetSceneObject()->GetComponents<Label>(Search::Below)) {
        if (label->GetTransform()->Parent()->Name() == "NameBoard") continue; // the map scrolls behind this label
        const Ref<RectTransform> area = label->GetTransform()->AsRect(), icon = area->Parent()->AsRect();
        const Vector3 middle = area->LocalPosition() + icon->LocalPosition(), half = Vector3(icon->Size()) / 2;
        const float wide = std::min(label->PreferredWidth(), area->Size().x) / 2, top = middle.y + area->Size().y / 2;
        names.push_back({{middle.x - wide, top - label->PreferredHeight(), 0}, {middle.x + wide, top, 0}});
        icons.push_back({icon->LocalPosition() - half, icon->LocalPosition() + half});
    }
    ASSERT_GE(names.size(), 8u);
    const auto meet = [](const Area& a, const Area& b) {
        return a.Min.x < b.Max.x && b.Min.x < a.Max.x && a.Min.y < b.Max.y && b.Min.y < a.Max.y;
    };
    for (size_t i = 0; i < names.size(); ++i)
        for (size_t j = 0; j < names.size(); ++j)
            if (i != j) EXPECT_FALSE(meet(names[i], icons[j]) || meet(names[i], names[j])) << i << " " << j;
}

} // namespace
