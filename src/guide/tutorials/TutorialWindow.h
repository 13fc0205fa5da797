#pragma once

#include "engine/async/Routine.h"
#include "guide/tutorials/TutorialPanel.h"

namespace engine {
class Label;
}

// The text window of tutorials.
class TutorialWindow : public TutorialPanel {
public:
    void SetWindow(const Text& text, const Look& look, const Callback<>& opened);
    void SetText(const Text& text);
    const Ref<SceneObject>& Body() const { return mWindow; }

    // These show and hide the mark that asks for a tap.
    void TextArrowStart();
    void TextArrowFinish();

private:
    Routine Turn();

    Ref<Label> mText;
    Ref<SceneObject> mWaitingMarker;
    Routine mTextArrowRoutine;
    DESCRIBED(TutorialWindow);
};
