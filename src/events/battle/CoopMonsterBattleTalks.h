#pragma once

#include "engine/objects/Component.h"

namespace engine {
class Template;
}
class CoopMonsterBattleBattleField;

// What the cats on the beach say, in bubbles above them. Those keep off the buttons at the sides of a wide window.
class CoopMonsterBattleTalks : public Component {
public:
    void SetMewkinTalk(const CoopMonsterBattleBattleField& field, int32_t place, const Text& name, const Text& key);

private:
    Shared<Template> Bubble;
    DESCRIBED(CoopMonsterBattleTalks);
};
