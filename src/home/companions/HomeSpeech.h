#pragma once

#include "home/HomeGame.h"

class SpeechBubble;

// Lets those on the island speak.
class HomeSpeech : public HomeConcern {
public:
    using HomeConcern::HomeConcern;

    // For so many seconds. Whoever speaks again takes back what he said before.
    void SpeechMewkin(const Ref<SceneObject>& who, const Text& lines, const Text& name, bool hasVoice, float seconds);
    // What there is to know about a place.
    void ShowFlavorText(const Ref<SceneObject>& place, const Text& lines, const Text& name, float seconds,
                        bool isCheckProgress, float offsetY = 0);
    bool IsSpeaking(const Ref<SceneObject>& who) const;
    void SetVisible(bool isVisible); // all that are there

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
