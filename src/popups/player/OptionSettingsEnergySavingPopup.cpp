/*
 * Shows the energy saving option as a checkbox and applies each change at once. The handler stores
 * the flag, switches the performance level and saves, so nothing is left to do when the dialog
 * closes.
 */
#include "popups/player/OptionSettingsEnergySavingPopup.h"

#include "assets/ODRManager.h"
#include "engine/ui/Toggle.h"
#include "save/UserData.h"
#include "save/player/Option.h"
#include "ui/dialogs/PopupManager.h"

COMPONENT(OptionSettingsEnergySavingPopup, BASE(PopupBase), FIELD(EnergySavingCheck));

Task<> OptionSettingsEnergySavingPopup::Show() {
    co_await PopupManager::Instance()->ShowAndWait<OptionSettingsEnergySavingPopup>(
        PopupManager::CloseType::Hide, [](const Ref<OptionSettingsEnergySavingPopup>&) {});
}

void OptionSettingsEnergySavingPopup::OnEnable() {
    PopupBase::OnEnable();
    constexpr auto Setting = Data::User::Option::Id::EnergySaving;
    // Set quietly, because showing the stored value isn't a change that has to be applied and
    // saved again.
    EnergySavingCheck->SetCheckedQuietly(Data::UserData::Instance()->mOption->GetSettingFlag(Setting));
    EnergySavingCheck->OnChanged.Set(this, [](bool isOn) {
        const Shared<Data::UserData> data = Data::UserData::Instance();
        data->mOption->SetSettingFlag(Setting, isOn);
        ODRManager::Instance()->SetPerformance(isOn ? ODRManager::Performance::Low : ODRManager::Performance::High);
        data->SaveOptions();
    });
}
