#pragma once

#include "core/Prelude.h"
#include "island/sections/SectionLife.h"

namespace engine {
class Image;
class Toggle;
} // namespace engine
class TavroButton;

// What lies over the island while the player sees all of it from above: the cat of each of its sections, who leads
// down there.
class MapUIController : public Component {
public:
    void Show();
    void Hide();
    bool IsIconDisp() const;

    void OnUpdate() override;
    void OnLateUpdate() override;

private:
    struct Icon {
        Ref<TavroButton> Button;
        Ref<Transform> Target3DTransform;
    };
    using Cat = SectionProgressData::SectionMewkinData;
    void AddIcon(const IslandSectionBaseController& section, const Cat& cat);
    void Leave();

    Ref<Transform> IconParent;
    Ref<TavroButton> UnitMapIcon; // of which all are copies
    Ref<Toggle> ToggleIcon;
    List<Icon> m_Icons;
    DESCRIBED(MapUIController);
};
