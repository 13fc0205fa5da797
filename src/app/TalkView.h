#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

namespace engine {
class Button;
class CanvasGroup;
class Image;
class Label;
class RectTransform;
} // namespace engine
class TalkArea;

// What stories put on the screen: the place of their texts and pictures, the covers around it, and the buttons that
// lead through them. The story that is played shows and hides each.
//     const Ref<TalkView> talk = GameStateManager::Instance()->mUIRoot->Talk;
//     talk->TalkNextButton->GetSceneObject()->SetActive(true);
class TalkView : public Component {
public:
    Ref<SceneObject> TalkFilter;       // keeps taps from the home behind
    Ref<RectTransform> TalkObject;     // moves when the scene shakes; holds the next one
    Ref<RectTransform> TalkAreaParent; // of the next one
    Ref<TalkArea> Area;                // the speech balloons and all that belongs to them
    Ref<Image> TalkSelectMask;         // darkens the scene while the player chooses
    Ref<SceneObject> Selector;         // holds the choices
    Ref<Button> TalkImageAButton, TalkImageBButton, TalkImageCButton;
    Ref<Button> TalkScreenButton; // the whole screen
    Ref<Button> TalkNextButton, TalkSkipButton;
    Ref<Label> TalkSkipButtonText;
    Ref<CanvasGroup> TalkFadeFilter; // over all of it; its image has the colour

private:
    DESCRIBED(TalkView);
};
