/*
 * Asks for two codes, cleans them as they are typed, and returns them once the player presses OK.
 * Only the OK handler writes to the result, so it stays empty if the dialog ends in another way.
 * OnUpdate allows OK only while both fields have their full length.
 */
#include "popups/player/DataTransferInputPopup.h"

#include "core/StringUtils.h"
#include "core/define/Migrate.h"
#include "engine/ui/Button.h"
#include "engine/ui/TextField.h"
#include "ui/dialogs/PopupManager.h"

COMPONENT(DataTransferInputPopup, BASE(PopupBase), FIELD(SupportId), FIELD(PassCode), FIELD(OKButton));

using Define::Migrate::PASSCODE_LENGTH;
using Define::Migrate::SUPPORTID_LENGTH;

namespace {

void Begin(const Ref<TextField>& field, const Text& typed, int length) {
    field->SetTextQuietly(typed);
    // Puts the cleaned text back quietly, since a normal change would run this handler again.
    field->OnChanged.Set(
        field, [field, length](const Text& code) { field->SetTextQuietly(StringUtils::CleanCode(code, length)); });
}

} // namespace

Task<DataTransferInputPopup::Codes> DataTransferInputPopup::Ask(Codes typed) {
    // Shared, because both this coroutine and the OK handler of the popup hold it.
    const auto codes = std::make_shared<Codes>();
    const auto fill = [codes, typed](const Ref<DataTransferInputPopup>& popup) {
        Begin(popup->SupportId, typed.SupportId, SUPPORTID_LENGTH);
        Begin(popup->PassCode, typed.PassCode, PASSCODE_LENGTH);
        popup->OnOK.Append(popup, [popup, codes] {
            *codes = {popup->SupportId->GetText(), popup->PassCode->GetText()};
        });
    };
    co_await PopupManager::Instance()->ShowAndWait<DataTransferInputPopup>(PopupManager::CloseType::Close, fill);
    co_return *codes;
}

void DataTransferInputPopup::OnUpdate() {
    // Checking on each update also covers the quiet changes, for which no handler runs.
    OKButton->SetInteractable(SupportId->GetText().Length16() == SUPPORTID_LENGTH &&
                              PassCode->GetText().Length16() == PASSCODE_LENGTH);
}
