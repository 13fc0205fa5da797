/*
 * Counts overlapping pauses in the home's Pauses and holds the home in Wait until the last one
 * ends.
 */
#include "home/HomePause.h"

#include "app/states/GameStateManager.h"
#include "core/Attempt.h"
#include "home/HomeHud.h"

HomePause::HomePause(HomeGame& home, Bars bars, HomeGame::STATE next) : m_Home(&home), m_Next(next) {
    ++home.Pauses;
    home.ChangeState(HomeGame::STATE::Wait);
    if (bars == HideBars) home.Hud->HideHeaderFooter();
}

HomePause::~HomePause() {
    // The count drops before the state is tested, so each pause gives back its share.
    if (!m_Home || --m_Home->Pauses > 0 || m_Home->State() != HomeGame::STATE::Wait) return;
    const bool isLeft = GameStateManager::IsExist() && GameStateManager::Instance()->IsLeaving();
    if (!isLeft) Attempt("The home after a pause", [this] { m_Home->ChangeState(m_Next); });
}
