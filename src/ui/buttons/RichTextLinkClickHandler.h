#pragma once

#include "core/Prelude.h"
#include "engine/async/UiEvent.h"
#include "engine/objects/Component.h"
#include "engine/ui/PointerHandlers.h"

// Handles clicks on the links in its Label. OnLinkClick gets the id of the link; if it has no handler, the id is opened
// as a URL in the browser.
class RichTextLinkClickHandler : public Component, public ClickHandler {
public:
    UiEvent<Text> OnLinkClick;

    void OnPointerClick(PointerEvent& event) override;

private:
    DESCRIBED(RichTextLinkClickHandler);
};
