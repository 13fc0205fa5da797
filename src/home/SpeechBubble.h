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

// A speech bubble of a character on the island, or a text about a place there. It follows its speaker, but stays on the
// screen, and hides while a dialog or something else is open. It is destroyed when its time is over, the speaker
// disappears or a story starts.
class SpeechBubble : public Component {
public:
    void Init(const Ref<SceneObject>& target, const Text& lines, const Text& name, float timeSelfKill,
              bool isCheckProgress = true);      // hides it while something is rebuilt
    void CompleteRequest() { TimeSelfKill = 0; } // ends it now
    void SetVisible(bool isVisible) { m_IsVisible = isVisible; }
    const Ref<SceneObject>& Speaker() const { return Target; }

    float OffsetY = 0; // moves it up
    // The camera that shows a speaker who isn't on the island. Then neither dialogs nor the island hide the bubble.
    // Otherwise null.
    Ref<Camera> View;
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
    float Height = 1.2f; // above the speaker's feet
    float Widest = 460;
    bool IsFlavor = false; // a text about a place: it stays while the place is hidden, and hides behind every dialog

    Ref<SceneObject> Target;
    float TimeSelfKill = 0;
    bool m_IsVisible = true, IsCheckProgress = true;
    DESCRIBED(SpeechBubble);
};
