/*
 * Declares a dialog with a picture from an atlas, a text, a labelled button and a close button
 * that can be hidden.
 */
#pragma once

#include "ui/dialogs/PopupBase.h"

namespace engine {
class Image;
class Label;
} // namespace engine

// Explains something with a picture.
class GuideImagePopup : public PopupBase {
public:
    void InitPopup(const Text& atlas, const Text& sprite, const Text& body, const Text& button, bool hasClose);

private:
    Ref<Image> GuideImage;
    Ref<Label> GuideText, ButtonText;
    Ref<SceneObject> CloseButton;
    DESCRIBED(GuideImagePopup);
};
