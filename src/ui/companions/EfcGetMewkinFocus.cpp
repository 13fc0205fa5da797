/*
 * Puts the title it is given into its label.
 */
#include "ui/companions/EfcGetMewkinFocus.h"

#include "engine/ui/Label.h"

COMPONENT(EfcGetMewkinFocus, FIELD(TextTitle));

void EfcGetMewkinFocus::Setup(const Text& title) { TextTitle->SetText(title); }
