#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

namespace engine {
class Image;
}
class IslandEditModeData;

// The icon over a place whose design can be changed, while the island is edited.
class IslandEditIcon3DController : public Component {
public:
    Ref<IslandEditModeData> EditData;

    void Init(const Ref<IslandEditModeData>& data);
    void OnLateUpdate() override;

private:
    void OnClick_Open();

    Ref<SceneObject> BlockPosition; // parent of all visible parts
    Ref<Image> Icon;
    Ref<SceneObject> completeMark, Possible, Notice; // all designs are there; one can be bought; one is new
    DESCRIBED(IslandEditIcon3DController);
};
