#pragma once

#include "engine/async/Task.h"
#include "engine/objects/Component.h"

namespace engine {
class Image;
class Label;
class Sprite;
class Template;
} // namespace engine

// Shows the player's final place in a ranking in front of everything, and disappears by itself.
class EfcRankFixController : public Component {
public:
    static Task<> Play(Shared<engine::Template> effect, Ref<Transform> over, int32_t place);

private:
    Ref<engine::Label> TextRank;
    Ref<engine::Image> Medal;
    List<Shared<engine::Sprite>> Medals; // beginning with the first place
    Ref<SceneObject> Thanks;             // for all other places
    DESCRIBED(EfcRankFixController);
};
