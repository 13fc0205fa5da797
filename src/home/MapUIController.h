#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

namespace engine {
class Image;
class Toggle;
} // namespace engine
class TavroButton;

// What lies over the island while the player sees all of it from above: an icon for each of its sections, which leads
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
    void AddIcon(const Ref<Transform>& target, const char* picture, const Text& name, int32_t id);
    void Leave();

    Ref<Transform> IconParent;
    Ref<TavroButton> UnitMapIcon; // of which all are copies
    Ref<Toggle> ToggleIcon;
    List<Icon> m_Icons;
    DESCRIBED(MapUIController);
};
