/*
 * Opens a dialog with the name and model of a creature and completes the task when it has closed.
 */
#include "popups/companions/GetEnvironmentBiologyPopup.h"

#include "design/island/EnvironmentBiologyData.h"
#include "engine/ui/Label.h"
#include "ui/dialogs/UiHooks.h"

COMPONENT(GetEnvironmentBiologyPopup, BASE(PopupBase), FIELD(Companion), FIELD(Message));

Task<> GetEnvironmentBiologyPopup::Show(int32_t biologyId, PopupManager::CloseType closeType) {
    const auto fill = [biologyId](const Ref<GetEnvironmentBiologyPopup>& popup) { popup->InitPopup(biologyId); };
    co_await PopupManager::Instance()->ShowAndWait<GetEnvironmentBiologyPopup>(closeType, fill);
}

void GetEnvironmentBiologyPopup::InitPopup(int32_t biologyId) {
    // An id that isn't found leaves the text empty and shows no model, but the dialog still opens.
    const auto info = EnvironmentBiologyData::Find(biologyId);
    Message->SetText(info ? info->LocalizeName() : "");
    if (info) UiHooks::ShowEnvironmentBiology(Companion, biologyId, info->waitanimation);
}
