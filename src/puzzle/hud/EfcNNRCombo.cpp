/*
 * Puts the number into a localized text and enlarges it by 0.05 for each further combo: 1 for the
 * first, 1.1 for the third, and 1.25 from the sixth on.
 */
#include "puzzle/hud/EfcNNRCombo.h"

#include "assets/LocalizeManager.h"
#include "core/StringUtils.h"

COMPONENT(EfcNNRCombo, BASE(PuzzleEffectNumber));

void EfcNNRCombo::Show(int32_t combo) {
    PuzzleEffectNumber::Show(StringUtils::SafeFormat(LocalizeManager::GetWording("PUZZLE_HITVALUE"), combo),
                             std::min(1 + 0.05f * static_cast<float>(combo - 1), 1.25f));
}
