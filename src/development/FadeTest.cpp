/*
 * Chains two fades through callbacks: the colour is swapped between them, behind the cover, and
 * taps stay blocked until the second one ends.
 */
#include "development/FadeTest.h"

#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "ui/effects/Fade.h"

COMPONENT(FadeTest, FIELD(Cover), FIELD(Covered), FIELD(Group), FIELD(color1), FIELD(color2), FIELD(isMainColor),
          OPERATION(Fadeout));

void FadeTest::Fadeout() {
    Group->SetBlocksTaps(false);
    const auto cover = [this] {
        Covered->SetColor(isMainColor ? color1 : color2);
        isMainColor = !isMainColor;
        Cover->FadeOut(1, {this, [this] { Group->SetBlocksTaps(true); }});
    };
    Cover->FadeIn(1, {this, cover});
}
