#pragma once

#include "engine/objects/Component.h"
#include "engine/ui/PointerHandlers.h"
#include "popups/island/IslandMenuPages.h"

namespace engine {
class Image;
class Label;
} // namespace engine
class IslandMenuList;

// A page of the island's menu that lists something, and tells more of the selected one beside the list.
class IslandMenuBook : public Component, public engine::DragHandler {
public:
    void Show(const IslandMenuPages::Rows& rows, int32_t selected); // without this one, the first is selected
    void OnDrag(engine::PointerEvent& event) override;              // turns whoever is shown in person

private:
    void Select(int32_t id);
    void Tell(const Shared<IslandMenuRow>& row);
    void ShowScenery(int32_t index);  // where it is at home
    void Arrange(bool isAlone) const; // a portrait and its name, without a text below them
    void ShowPicture(const Shared<IslandMenuRow>& row);

    Ref<IslandMenuList> Items;
    Ref<Label> TitleText, NameText, DetailText, GaugeText;
    Ref<Image> Picture, GaugeImage;
    Ref<SceneObject> Gauge, Companion, Scenery;
    Ref<Transform> Portrait;
    Shared<IslandMenuRow> m_Shown;
    DESCRIBED(IslandMenuBook);
};
