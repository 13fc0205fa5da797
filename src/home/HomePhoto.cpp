/*
 * Shows the photo view over the home and holds the home in Wait until it closes.
 */
#include "home/HomePhoto.h"

#include "home/HomeHud.h"
#include "home/MewkinViewUIController.h"
#include "island/IslandManager.h"
#include "session/GameInput.h"
#include "ui/dialogs/PopupManager.h"

Task<> HomePhoto::OnPhoto_Enter(HomeGame& home) {
    home.ChangeState(HomeGame::STATE::Wait);
    const Ref<MewkinViewUIController> view =
        home.GetSceneObject()->GetComponent<MewkinViewUIController>(Search::Below, true);
    const bool isFree = IslandManager::IsExist() && IslandManager::Instance()->RunningProgressList.IsEmpty();
    if (view && isFree) {
        home.Hud->HideHeaderFooter();
        view->Show();
        while (view->IsShow()) {
            co_await Frame();
            const bool isInFront = PopupManager::Instance()->GetActivePopupCount() == 0;
            // While a popup is open, the Back key belongs to it.
            if (isInFront && GetGameInput().BackKeyTrg()) view->Cancel();
        }
    }
    // Also reached without a view or with an island step running, or the home would stay in Wait.
    home.ChangeState(HomeGame::STATE::Enter);
}
