#pragma once

#include "core/Prelude.h"
#include "engine/values/Bounds.h"
#include "island/sections/SectionLife.h"

namespace engine {
class Image;
class Label;
class Toggle;
} // namespace engine
class TavroButton;

// The icons over the island while the camera shows all of it from above: the cat of each section, and monsters. A tap
// on an icon moves the camera down to that place.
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
        Bounds Room; // the area of the icon and its name, relative to the icon's centre
    };
    ENUM(eMapIconType, int32_t, ResidentMewkin, TapEvent, StoryRepelQuest);
    using Cat = SectionProgressData::SectionMewkinData;
    void InitMewkin(const IslandSectionBaseController& section, const Cat& cat);
    void InitTapEvent();
    void InitRepelQuest();
    void AddMonster(const Ref<Transform>& target, int32_t monster, int32_t id, eMapIconType type);
    Ref<Image> AddIcon(const Ref<Transform>& target, const Text& name, int32_t id, eMapIconType type);
    void Leave();
    // Moves icons apart, so that none covers the name of another.
    void Spread(std::vector<Vector2>& places) const;

    Ref<Transform> IconParent;
    Ref<TavroButton> UnitMapIcon; // the original of all icons
    Ref<Toggle> ToggleIcon;
    Ref<Label> VillageName;
    List<Icon> m_Icons;
    DESCRIBED(MapUIController);
};
