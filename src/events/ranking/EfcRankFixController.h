#pragma once

#include "engine/async/Task.h"
#include "engine/objects/Component.h"

namespace engine {
class Label;
class Template;
} // namespace engine

// Tells the player's last place in a ranking, large and over everything, and goes by itself.
class EfcRankFixController : public Component {
public:
    static Task<> Play(Shared<engine::Template> effect, Ref<Transform> over, int32_t place);

private:
    Ref<engine::Label> TextRank;
    DESCRIBED(EfcRankFixController);
};
