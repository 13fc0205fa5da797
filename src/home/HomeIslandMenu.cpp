/*
 * Slides the bars away for the menu of the island and then returns to Enter. Depending on the
 * menu's result, the next entry to Idle moves the focus to a progress marker.
 */
#include "home/HomeIslandMenu.h"

#include "home/HomeHud.h"
#include "island/NextProgressMarkers.h"
#include "popups/island/IslandManagementPopup.h"

using S = HomeGame::STATE;

Task<> HomeIslandMenu::OnIslandManagementPopup_Enter(HomeGame& home) {
    home.ChangeState(S::Wait);
    home.Hud->HideHeaderFooter();
    if (co_await IslandManagementPopup::Show())
        home.SetCallbackToIdle({&home, [] {
                                    // Checked when the callback runs, since the island may be gone
                                    // by then.
                                    if (IslandManager::HasInstance())
                                        IslandManager::Instance()->Markers->FocusNextProgressUI();
                                }});
    home.ChangeState(S::Enter);
}
