#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

namespace engine {
class Image;
}

// Tells the player once, over the buttons of the home, that a character asks for help with a new sub-quest.
class SubQuestAddNotice : public Component {
public:
    void NoticeStart(int32_t setId); // does nothing for tours, which are always open

    void OnUpdate() override;

private:
    Ref<SceneObject> Balloon;
    Ref<Image> mIcon;
    DESCRIBED(SubQuestAddNotice);
};
