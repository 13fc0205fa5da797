#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

namespace engine {
class Image;
}

// Tells once, over the buttons of the home, that somebody asks for help with a new side quest.
class SubQuestAddNotice : public Component {
public:
    void NoticeStart(int32_t setId); // there is none for tours that are always open

    void OnUpdate() override;

private:
    Ref<SceneObject> Balloon;
    Ref<Image> mIcon;
    DESCRIBED(SubQuestAddNotice);
};
