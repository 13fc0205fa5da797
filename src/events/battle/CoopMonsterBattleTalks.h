#pragma once

#include "engine/objects/Component.h"

namespace engine {
class Camera;
class Template;
} // namespace engine
class CoopMonsterBattleBattleField;
class SpeechBubble;

// Shows the cats' remarks, one after another, in bubbles above them. In a wide window the bubbles keep clear of the
// buttons at the sides.
class CoopMonsterBattleTalks : public Component {
public:
    void SetMewkinTalk(const Ref<CoopMonsterBattleBattleField>& field, int32_t place, const Text& name,
                       const Text& key);
    void Hush(); // removes all remarks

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
