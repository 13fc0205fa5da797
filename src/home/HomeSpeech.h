#pragma once

#include "home/HomeGame.h"

class SpeechBubble;

// Lets those on the island speak.
class HomeSpeech : public HomeConcern {
public:
    using HomeConcern::HomeConcern;

    // For so many seconds. Whoever speaks again takes back what he said before.
    void SpeechMewkin(const Ref<SceneObject>& who, const Text& lines, const Text& name, bool hasVoice, float seconds);
    void SetVisible(bool isVisible); // all that are there
    void EndAll();

private:
    List<Ref<SpeechBubble>> m_Bubbles;
};
