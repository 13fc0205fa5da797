#pragma once

#include "engine/objects/Component.h"

namespace engine {
class Camera;
class Template;
} // namespace engine
class CoopMonsterBattleBattleField;
class SpeechBubble;

// What the cats on the beach say, one after the other, in bubbles above them. Those keep off the buttons at the sides
// of a wide window.
class CoopMonsterBattleTalks : public Component {
public:
    void SetMewkinTalk(const Ref<CoopMonsterBattleBattleField>& field, int32_t place, const Text& name,
                       const Text& key);
    void Hush(); // nobody says any more

    void OnUpdate() override;
    void OnDisable() override { Hush(); }

private:
    struct Talk {
        Ref<CoopMonsterBattleBattleField> Field;
        int32_t Place = 0;
        Text Name, Key;
    };
    void Show(const Talk& talk, float seconds);
    void Fit(const Camera& view);

    Shared<Template> Bubble;
    List<Talk> m_Waiting = {};
    Ref<SpeechBubble> m_Shown;
    DESCRIBED(CoopMonsterBattleTalks);
};
