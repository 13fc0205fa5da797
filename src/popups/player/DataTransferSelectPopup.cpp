/*
 * Shows one save, or two side by side, and asks the player to agree. Ask has Fill choose the
 * wording by mode and fit the dialog to the number of saves, then waits until the dialog ends. The
 * result is true after OK, false if it ended in another way, and null if no dialog came back.
 */
#include "popups/player/DataTransferSelectPopup.h"

#include "assets/LocalizeManager.h"
#include "engine/objects/RectTransform.h"
#include "engine/ui/Label.h"
#include "popups/player/SaveSummary.h"
#include "ui/dialogs/PopupManager.h"

COMPONENT(DataTransferSelectPopup, BASE(PopupBase), FIELD(Title), FIELD(Message), FIELD(CloudDataName), FIELD(OKText),
          FIELD(CloudData), FIELD(LocalData));

namespace {

constexpr float Width = 960, HeightOfOne = 720, HeightOfTwo = 930;

// By SelectMode.
constexpr struct {
    // These are keys for LocalizeManager, not the texts themselves.
    const char *Title, *Message, *Name, *Button;
} Texts[] = {
    {"MIGRATE_TRANSFER", "MIGRATE_SELECT_DATA_DESC", "MIGRATE_CLOUD_DATA", "MIGRATE_AGREE"},
    {"BACKUP_DATA_CORRUPTION", "BACKUP_DATA_DESC", "BACKUP_DATA", "BACKUP_DATA_BTN"},
    {"MIGRATE_DELETEDATA_TITLE", "MIGRATE_DELETEDATA_NOTE", "MIGRATE_DELETEDATA_DATA",
     "MIGRATE_DELETEDATA_DELETEBUTTON"},
    {"MIGRATE_TRANSFER", "MIGRATE_QUICKSTART_NOTE", "MIGRATE_CLOUD_DATA", "MIGRATE_AGREE"},
};

} // namespace

Task<Nullable<bool>> DataTransferSelectPopup::Ask(SelectMode mode, SaveInfo save, Nullable<SaveInfo> present) {
    // Starts as false and is changed only by the OK handler, so every other way out counts as a
    // refusal.
    const auto isWanted = std::make_shared<bool>(false);
    const auto fill = [=](const Ref<DataTransferSelectPopup>& popup) {
        popup->Fill(mode, save, present);
        popup->OnOK.Append(Process, [isWanted] { *isWanted = true; });
    };
    const Ref<DataTransferSelectPopup> shown =
        co_await PopupManager::Instance()->ShowAndWait<DataTransferSelectPopup>(PopupManager::CloseType::Hide, fill);
    co_return shown ? Nullable<bool>(*isWanted) : nullptr;
}

void DataTransferSelectPopup::Fill(SelectMode mode, const SaveInfo& save, const Nullable<SaveInfo>& present) {
    // The mode is the index, so Texts needs a row for each SelectMode in the same order.
    // APPRESTORED takes the last row, which differs from the one of MIGRATE only in its message.
    const auto& texts = Texts[static_cast<int>(mode)];
    Title->SetText(LocalizeManager::GetWording(texts.Title));
    Message->SetText(LocalizeManager::GetWording(texts.Message));
    CloudDataName->SetText(LocalizeManager::GetWording(texts.Name));
    OKText->SetText(LocalizeManager::GetWording(texts.Button));
    CloudData->Show(save);
    LocalData->GetSceneObject()->SetActive(present.HasValue());
    // There is a value to read only if a present save was given; otherwise its summary stays
    // hidden.
    if (present.HasValue()) LocalData->Show(present.Value());
    // Moves the dialog down, so that the cat on its title stays on the screen.
    GetTransform()->AsRect()->SetAnchoredPosition({0, present.HasValue() ? -60.f : 0.f});
    GetTransform()->AsRect()->SetSizeDelta({Width, present.HasValue() ? HeightOfTwo : HeightOfOne});
}
