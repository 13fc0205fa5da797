/*
 * Lets the player type a friend's ID, and shows either the player found or a note that there is
 * none. Clean runs on every change of the text and enables the search button only for a complete
 * ID; Wanted applies the same length check for the caller that does the search. That caller hands
 * the outcome to ShowResult.
 */
#include "popups/player/FriendSearchPage.h"

#include "assets/LocalizeManager.h"
#include "core/StringUtils.h"
#include "engine/platform/Desktop.h"
#include "engine/ui/Label.h"
#include "engine/ui/TextField.h"
#include "save/UserData.h"
#include "save/player/Player.h"
#include "ui/buttons/TavroButton.h"
#include "ui/dialogs/CommonPopup.h"

COMPONENT(FriendSearchPage, FIELD(InputField), FIELD(SearchButton), FIELD(SearchResultFriendUnit),
          FIELD(TextEmptySearch), FIELD(TextMyFrendID), OPERATION(OnClick_CopyFriendId));

static constexpr int32_t IdLength = 12;

void FriendSearchPage::Open() {
    InputField->OnChanged.Set(this, &FriendSearchPage::Clean);
    // The field may already contain text, so the button's state is set here without waiting for a
    // change.
    Clean(InputField->GetText());
    TextMyFrendID->SetText(Data::UserData::Instance()->mPlayer->FriendCode);
    SearchResultFriendUnit->GetSceneObject()->SetActive(false);
    TextEmptySearch->SetActive(false);
}

void FriendSearchPage::Clean(const Text& typed) {
    const Text id = StringUtils::CleanCode(typed, IdLength);
    // Clean is itself the handler of OnChanged, hence the quiet way of setting the text.
    InputField->SetTextQuietly(id);
    SearchButton->SetInteractable(id.Length16() == IdLength, true);
}

Text FriendSearchPage::Wanted() const {
    const Text id = InputField->GetText();
    return id.Length16() == IdLength ? id : Text("");
}

void FriendSearchPage::ShowResult(const Row& row, const Callback<Row, FriendListUnitController::Tap>& tapped) {
    SearchResultFriendUnit->GetSceneObject()->SetActive(static_cast<bool>(row));
    TextEmptySearch->SetActive(!row);
    if (row) SearchResultFriendUnit->Setup(row, tapped);
}

void FriendSearchPage::OnClick_CopyFriendId() {
    Desktop::Get().SetClipboard(TextMyFrendID->GetText().View());
    const auto tell = []() -> Task<> {
        co_await CommonPopup::Ask("CommonPopupMini", CommonPopup::ButtonType::Ok, "",
                                  LocalizeManager::GetWording("COMMON_ID_COPIED2"));
    };
    StartTask(this, tell());
}
