#include "popups/player/RecommendDataSavePopup.h"

#include "ui/dialogs/PopupManager.h"

COMPONENT(RecommendDataSavePopup, BASE(PopupBase));

Task<bool> RecommendDataSavePopup::Show() {
    const auto isWanted = std::make_shared<bool>(false);
    const auto fill = [isWanted](const Ref<RecommendDataSavePopup>& popup) {
        popup->OnOK.Append(Process, [isWanted] { *isWanted = true; });
    };
    co_await PopupManager::Instance()->ShowAndWait<RecommendDataSavePopup>(PopupManager::CloseType::Close, fill);
    co_return *isWanted;
}
