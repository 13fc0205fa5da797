/*
 * Opens the recommendation and waits for it to close; the result is true only if OnOK was called.
 */
#include "popups/player/RecommendDataSavePopup.h"

#include "assets/ServerWording.h"
#include "engine/ui/Label.h"
#include "ui/dialogs/PopupManager.h"

COMPONENT(RecommendDataSavePopup, BASE(PopupBase), FIELD(Body));

Task<bool> RecommendDataSavePopup::Show() {
    // Shared with the OnOK handler, so the result can be read without the popup once it has
    // closed.
    const auto isWanted = std::make_shared<bool>(false);
    const auto fill = [isWanted](const Ref<RecommendDataSavePopup>& popup) {
        popup->Body->SetText(ServerWording::Get("RECOMMENDDATASAVE_BODY"));
        popup->OnOK.Append(Process, [isWanted] { *isWanted = true; });
    };
    co_await PopupManager::Instance()->ShowAndWait<RecommendDataSavePopup>(PopupManager::CloseType::Close, fill);
    co_return *isWanted;
}
