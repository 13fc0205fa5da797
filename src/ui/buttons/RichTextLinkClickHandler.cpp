/*
 * Finds the link under a click in the Label beside it, and passes it to the handler or else to the
 * browser.
 */
#include "ui/buttons/RichTextLinkClickHandler.h"

#include "engine/platform/Desktop.h"
#include "engine/ui/Label.h"

COMPONENT(RichTextLinkClickHandler, FIELD(OnLinkClick));

void RichTextLinkClickHandler::OnPointerClick(PointerEvent& event) {
    const Ref<Label> text = GetComponent<Label>();
    const Text link = text ? text->LinkUnder(event.Position) : Text();
    if (link.IsAbsent()) return;
    if (OnLinkClick.IsHeard()) OnLinkClick(link);
    else Desktop::Get().Browse(link);
}
