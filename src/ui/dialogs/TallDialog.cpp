/*
 * Sets a dialog's height from the window's and leaves its width alone.
 */
#include "ui/dialogs/TallDialog.h"

#include "engine/objects/RectTransform.h"

COMPONENT(TallDialog, FIELD(Height));

void TallDialog::Fit(float window) {
    constexpr float Share = 0.76f; // leaves room for the cat on the title
    const Ref<RectTransform> rect = GetSceneObject()->GetRect();
    // Kept from the first call, because later calls would read a height that was already changed
    // here.
    if (!m_Drawn.HasValue()) m_Drawn = rect->SizeDelta().y;
    // Never lower than drawn: with 900 drawn and Height 1500, a window of 1600 gives 1216, and 0
    // gives 900.
    const float height = std::max(m_Drawn.Value(), std::min(Height, window * Share));
    rect->SetSizeDelta({rect->SizeDelta().x, height});
}
