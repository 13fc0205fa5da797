#include "puzzle/gimmicks/CookiePots.h"

void CookiePots::Reset() {
    m_Full.Clear();
    m_IsProcessing = false;
}
void CookiePots::AddFull(PuzzleObject&) {}
void CookiePots::SelectAndScatterCookiePot() {}
