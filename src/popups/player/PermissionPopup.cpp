/*
 * Fills in the texts of the dialog and reports to the caller when it closes.
 */
#include "popups/player/PermissionPopup.h"

#include "engine/ui/Label.h"

COMPONENT(PermissionPopup, BASE(PopupBase), FIELD(Title), FIELD(Desc), FIELD(Desc_Red));

void PermissionPopup::InitPopup(const Text& title, const Text& desc, const Text& warning, const Callback<>& closed) {
    Title->SetText(title);
    Desc->SetText(desc);
    Desc_Red->SetText(warning);
    // Appended rather than set, so that handlers already on OnClose still run. The callback is
    // copied, since the reference may not outlive this call.
    OnClose.Append(this, [closed] { closed(); });
}
