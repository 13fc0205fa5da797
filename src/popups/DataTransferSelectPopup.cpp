/*
 * Fills a popup with the key figures of a save and turns the way it closes into an answer. The
 * handler of the OK button and the waiting coroutine share one flag.
 */
#include "popups/DataTransferSelectPopup.h"

#include "assets/LocalizeManager.h"
#include "core/StringUtils.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "ui/PopupManager.h"

COMPONENT(DataTransferSelectPopup, BASE(PopupBase), FIELD(UserName), FIELD(SupportId), FIELD(PlayTime),
          FIELD(StageLevel), FIELD(MasterQuestLevel), FIELD(JewelNum));

Task<Nullable<bool>> DataTransferSelectPopup::Ask(Define::Migrate::MigrateDataInfo save) {
    // Shared, because the handler holds its own copy of the pointer while the coroutine waits.
    const auto isWanted = std::make_shared<bool>(false);
    const auto fill = [=](const Ref<DataTransferSelectPopup>& popup) {
        popup->Fill(save);
        popup->OnOK.Append(Process, [isWanted] { *isWanted = true; });
    };
    const Ref<DataTransferSelectPopup> shown = co_await PopupManager::Instance()->ShowAndWait<DataTransferSelectPopup>(
        "DataTransferSelectPopup", PopupManager::CloseType::Hide, fill);
    // Closing without OK gives false; no popup gives null.
    co_return shown ? Nullable<bool>(*isWanted) : nullptr;
}

void DataTransferSelectPopup::Fill(const Define::Migrate::MigrateDataInfo& save) {
    // Whole minutes, the rest is dropped: 7384 seconds are 123 minutes, shown as 2 and 3.
    const int32_t minutes = save.PlayTime / 60;
    UserName->SetText(save.UserName);
    SupportId->SetText(save.SupportID);
    PlayTime->SetText(
        StringUtils::SafeFormat(LocalizeManager::GetWording("COMMON_REMAIN_TIME_002"), minutes / 60, minutes % 60));
    StageLevel->SetText(ToText(save.Level));
    MasterQuestLevel->SetText(ToText(save.MasterQuestLevel));
    JewelNum->SetText(ToText(save.CurrencyCount));
}
