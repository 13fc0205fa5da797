/*
 * Fills a row and keeps the callback for its tap, so the popup needn't find out which row was
 * tapped.
 */
#include "popups/events/CollaboCodeListUnit.h"

#include "engine/ui/Label.h"

COMPONENT(CollaboCodeListUnit, FIELD(Text), FIELD(Notice), OPERATION(OnClick_CollaboCode));

// The type is written as engine::Text because the member Text hides it here.
void CollaboCodeListUnit::Setup(const engine::Text& name, bool isNew, const Callback<>& tapped) {
    Text->SetText(name);
    Notice->SetActive(isNew);
    m_Tapped = tapped;
}
