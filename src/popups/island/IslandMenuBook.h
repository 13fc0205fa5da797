#pragma once

#include "engine/objects/Component.h"
#include "engine/ui/PointerHandlers.h"
#include "popups/island/IslandMenuPages.h"

namespace engine {
class Image;
class Label;
} // namespace engine
class IslandMenuList;

// A page of the island's menu with a list, and the details of the selected entry beside it.
class IslandMenuBook : public Component, public engine::DragHandler {
public:
    // Selects the row with this id, or else the first one that can be selected. If there is none, it shows the details
    // of the first row.
    void Show(const IslandMenuPages::Rows& rows, int32_t selected);
    void OnDrag(engine::PointerEvent& event) override; // turns the cat or creature

private:
    void Select(int32_t id);
    void Tell(const Shared<IslandMenuRow>& row);
    void ShowScenery(int32_t index);  // shows this background behind the cat or creature; -1 for none
    void Arrange(bool isAlone) const; // isAlone enlarges a cat or creature that has no text below its name
    void ShowPicture(const Shared<IslandMenuRow>& row);

    Ref<IslandMenuList> Items;
    Ref<Label> TitleText, NameText, DetailText, GaugeText;
    Ref<Image> Picture, GaugeImage;
    Ref<SceneObject> Gauge, Companion, Scenery;
    Ref<Transform> Portrait;
    Shared<IslandMenuRow> m_Shown;
    DESCRIBED(IslandMenuBook);
};
