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

// The elements that stories use on the screen: the places of texts and pictures, covers, and the buttons for the
// player. The current story shows and hides each of them.
//     const Ref<TalkView> talk = GameStateManager::Instance()->mUIRoot->Talk;
//     talk->TalkNextButton->GetSceneObject()->SetActive(true);
class TalkView : public Component {
public:
    Ref<SceneObject> TalkFilter;       // blocks touches on the home screen behind
    Ref<RectTransform> TalkObject;     // moves when the scene shakes; contains TalkAreaParent
    Ref<RectTransform> TalkAreaParent; // contains Area
    Ref<TalkArea> Area;                // the speech balloons and everything that belongs to them
    Ref<Image> TalkSelectMask;         // darkens the scene while the player chooses
    Ref<SceneObject> Selector;         // contains the choices
    Ref<Button> TalkImageAButton, TalkImageBButton, TalkImageCButton;
    Ref<Button> TalkScreenButton; // covers the whole screen
    Ref<Button> TalkNextButton, TalkSkipButton;
    Ref<Label> TalkSkipButtonText;
    Ref<CanvasGroup> TalkFadeFilter; // covers everything; its image determines the colour

private:
    DESCRIBED(TalkView);
};
