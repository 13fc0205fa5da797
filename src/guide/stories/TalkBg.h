#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

namespace engine {
class Image;
}

// On the template of a picture that stands behind a story.
class TalkBg : public Component {
public:
    Ref<Image> ImageBg;

private:
    DESCRIBED(TalkBg);
};
