#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

namespace engine {
class Image;
}

// Belongs on the template of a story's background.
class TalkBg : public Component {
public:
    Ref<Image> ImageBg;

private:
    DESCRIBED(TalkBg);
};
