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

int LengthOf(const Text& code) { return StringUtils::GetStringLength(code, false); }

Text Cleaned(const Text& code, int limit) {
    Text clean = StringUtils::RemoveTag(StringUtils::RemoveEmoji(code));
    while (LengthOf(clean) > limit) clean = clean.Slice16(0, clean.Length16() - 1);
    return clean;
}

void Begin(const Ref<TextField>& field, int limit) {
    field->OnChanged.Clear();
    field->SetText("");
    field->OnChanged.Append(field, [field, limit](const Text& code) { field->SetText(Cleaned(code, limit)); });
}

} // namespace

Task<DataTransferInputPopup::Codes> DataTransferInputPopup::Ask() {
    const auto codes = std::make_shared<Codes>();
    const auto fill = [codes](const Ref<DataTransferInputPopup>& popup) {
        Begin(popup->SupportId, SUPPORTID_LENGTH);
        Begin(popup->PassCode, PASSCODE_LENGTH);
        popup->OnOK.Append(popup, [popup, codes] {
            *codes = {popup->SupportId->GetText(), popup->PassCode->GetText()};
        });
    };
    co_await PopupManager::Instance()->ShowAndWait<DataTransferInputPopup>("DataTransferInputPopup",
                                                                           PopupManager::CloseType::Close, fill);
    co_return *codes;
}

void DataTransferInputPopup::OnUpdate() {
    OKButton->SetInteractable(LengthOf(SupportId->GetText()) >= SUPPORTID_LENGTH &&
                              LengthOf(PassCode->GetText()) >= PASSCODE_LENGTH);
}
