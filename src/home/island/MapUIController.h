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

// What lies over the island while the player sees all of it from above: the cat of each of its sections, and monsters.
// A tap on one leads down there.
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
        Bounds Room; // that it takes with its name, seen from its middle
    };
    ENUM(eMapIconType, int32_t, ResidentMewkin, TapEvent, StoryRepelQuest);
    using Cat = SectionProgressData::SectionMewkinData;
    void InitMewkin(const IslandSectionBaseController& section, const Cat& cat);
    void InitTapEvent();
    void InitRepelQuest();
    void AddMonster(const Ref<Transform>& target, int32_t monster, int32_t id, eMapIconType type);
    Ref<Image> AddIcon(const Ref<Transform>& target, const Text& name, int32_t id, eMapIconType type);
    void Leave();
    // Nobody covers the name of a neighbour.
    void Spread(std::vector<Vector2>& places) const;

    Ref<Transform> IconParent;
    Ref<TavroButton> UnitMapIcon; // of which all are copies
    Ref<Toggle> ToggleIcon;
    Ref<Label> VillageName;
    List<Icon> m_Icons;
    DESCRIBED(MapUIController);
};
