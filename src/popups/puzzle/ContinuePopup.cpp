#include "popups/puzzle/ContinuePopup.h"

COMPONENT(ContinuePopup, BASE(PopupBase));

Task<ContinuePopup::Bonuses> ContinuePopup::Show(PopupType, int32_t, Ref<PuzzleGame>, bool) { co_return nullptr; }
