/*
 * Opens the view for photos and waits frame by frame until it reports that it is closed. If the
 * view is missing or the island is still playing a progress step, the state ends at once.
 */
#include "home/island/HomePhoto.h"

#include "home/companions/MewkinViewUIController.h"
#include "island/IslandManager.h"
#include "session/GameInput.h"
#include "ui/dialogs/PopupManager.h"

Task<> HomePhoto::OnPhoto_Enter(HomeGame& home) {
    const Ref<MewkinViewUIController> view =
        home.GetSceneObject()->GetComponent<MewkinViewUIController>(Search::Below, true);
    const bool isFree = IslandManager::IsExist() && IslandManager::Instance()->RunningProgressList.IsEmpty();
    if (view && isFree) {
        view->Show();
        while (view->IsShow()) {
            co_await Frame();
            // While a dialog is open, the back key must not close the view behind it.
            const bool isInFront = PopupManager::Instance()->GetActivePopupCount() == 0;
            if (isInFront && GetGameInput().BackKeyTrg()) view->Cancel();
        }
    }
}
