#pragma once

#include "engine/async/Task.h"
#include "engine/objects/Component.h"

namespace engine {
class Image;
class Label;
class Sprite;
class Template;
} // namespace engine

// Tells the player's last place in a ranking, large and over everything, and goes by itself.
class EfcRankFixController : public Component {
public:
    static Task<> Play(Shared<engine::Template> effect, Ref<Transform> over, int32_t place);

private:
    Ref<engine::Label> TextRank;
    Ref<engine::Image> Medal;
    List<Shared<engine::Sprite>> Medals; // from the first place
    Ref<SceneObject> Thanks;             // for all others
    DESCRIBED(EfcRankFixController);
};
