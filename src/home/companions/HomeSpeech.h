#pragma once

#include "home/HomeGame.h"

class SpeechBubble;

// Shows the speech bubbles of characters on the island.
class HomeSpeech : public HomeConcern {
public:
    using HomeConcern::HomeConcern;

    // Shows a speech bubble for some seconds. It replaces the previous one of the same speaker.
    void SpeechMewkin(const Ref<SceneObject>& who, const Text& lines, const Text& name, bool hasVoice, float seconds);
    // Shows a text about a place. With isCheckProgress, it is hidden while something is rebuilt.
    void ShowFlavorText(const Ref<SceneObject>& place, const Text& lines, const Text& name, float seconds,
                        bool isCheckProgress, float offsetY = 0);
    bool IsSpeaking(const Ref<SceneObject>& who) const;
    void SetVisible(bool isVisible); // applies to all current bubbles

private:
    struct Saying {
        Ref<SceneObject> Who;
        Text Lines, Name;
        float Seconds = 0, OffsetY = 0;
        bool IsCheckProgress = true, HasVoice = false;
    };
    void Show(int32_t address, const Saying& saying);

    List<Ref<SpeechBubble>> m_Bubbles;
};
