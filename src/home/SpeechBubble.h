#pragma once

#include "core/Prelude.h"
#include "engine/async/Callback.h"
#include "engine/objects/Component.h"
#include "engine/values/Vector2.h"

namespace engine {
class Camera;
class Label;
class RectTransform;
} // namespace engine

// What somebody on the island says, or what the player learns about a place there. The bubble follows its speaker and
// stays on the screen, hides while something else is going on, and leaves when its time is over, the speaker goes or a
// story begins.
class SpeechBubble : public Component {
public:
    void Init(const Ref<SceneObject>& target, const Text& lines, const Text& name, float timeSelfKill,
              bool isCheckProgress = true);      // it hides while something is rebuilt
    void CompleteRequest() { TimeSelfKill = 0; } // it ends now
    void SetVisible(bool isVisible) { m_IsVisible = isVisible; }
    const Ref<SceneObject>& Speaker() const { return Target; }

    float OffsetY = 0; // higher by so much
    Ref<Camera> View;  // of another place than the island, where nothing is in the way
    Callback<> mFinishCB;

    void OnUpdate() override;
    void OnLateUpdate() override;

private:
    void Fit(const Text& name);
    bool IsInTheWay() const;
    bool IsBehindDialog() const;
    void Place(Vector2 head, Vector2 feet);

    Ref<RectTransform> Window, WindowName, Spout;
    Ref<Label> TextSpeech, TextName;
    float Height = 1.2f; // over the speaker's feet
    float Widest = 460;
    bool IsFlavor = false; // of a place: it stays while that is hidden, and behind every dialog

    Ref<SceneObject> Target;
    float TimeSelfKill = 0;
    bool m_IsVisible = true, IsCheckProgress = true;
    DESCRIBED(SpeechBubble);
};
