#pragma once

#include "core/Prelude.h"
#include "engine/async/UiEvent.h"
#include "engine/objects/Component.h"
#include "engine/ui/PointerHandlers.h"

// Makes the links of the text on its object work: whoever the template binds gets their ids. Without anybody the id is
// the address of a page, which opens in the browser.
class RichTextLinkClickHandler : public Component, public ClickHandler {
public:
    UiEvent<Text> OnLinkClick;

    void OnPointerClick(PointerEvent& event) override;

private:
    DESCRIBED(RichTextLinkClickHandler);
};
