/*
 * Offers the ways to move a save and returns the one that the player picks; the move itself is
 * left to the caller. Fill sets up the dialog for the mode and for the accounts that the settings
 * offer. Preferences hold the linked accounts: Note writes them, and ShowAccounts and IsLinkNoted
 * read them. In PREPARE mode the dialog first shows this stored state, then AskLinks fetches the
 * links from the server and shows them again. The buttons for a code or an account end in Choose,
 * which keeps the choice for Ask.
 */
#include "popups/player/DataTransferPopup.h"

#include "assets/LocalizeManager.h"
#include "assets/ServerWording.h"
#include "core/define/Common.h"
#include "design/DesignTables.h"
#include "design/events/SettingManifest.h"
#include "engine/files/Preferences.h"
#include "engine/objects/RectTransform.h"
#include "engine/ui/Label.h"
#include "save/UserData.h"
#include "save/player/Player.h"
#include "server/ApiRequest.h"
#include "server/records/BackupRecords.h"
#include "ui/buttons/TavroButton.h"
#include "ui/dialogs/PopupManager.h"
#include "ui/dialogs/WebViewDialog.h"

COMPONENT(DataTransferPopup, BASE(PopupBase), FIELD(Title), FIELD(AccountTitle), FIELD(CodeTitle), FIELD(AccountBlock),
          FIELD(Accounts), FIELD(PrepareCode), FIELD(InputCode), FIELD(CloseButton), OPERATION(OnClick_OrvaneId),
          OPERATION(OnClick_GoogleId), OPERATION(OnClick_FacebookId), OPERATION(OnClick_AppleId),
          OPERATION(OnClick_PrepareCode), OPERATION(OnClick_InputCode), OPERATION(OnClick_Help));

using tavro_App_API::GetMigrateLinkedResponse;

// A button for an account at another service.
struct DataTransferPopup::Row {
    // The name of the button's object under Accounts. Fill and ShowAccounts find the button by it,
    // so the two must match.
    const char* Button;
    Define::Migrate::AccountType Account;
    // Points to the setting for this account, so that one loop can serve all rows. Any value but 0
    // means that the account is offered.
    int32_t SettingManifest::*IsOffered;
    // The field of the server's answer with the linked ID, which is empty if the account isn't
    // linked.
    Text GetMigrateLinkedResponse::*Link;
    const char *SignIn, *SignOut;
};
// A further account needs a row here, and also its own value in Select and its own click
// operation.
const DataTransferPopup::Row DataTransferPopup::s_Rows[] = {
    {"OrvaneId", Define::Migrate::AccountType::Orvane, &SettingManifest::enableOrvaneId,
     &GetMigrateLinkedResponse::OrvaneID, "MIGRATE_SIGNIN_ORVANE", "MIGRATE_SIGNOUT_ORVANE"},
    {"GoogleId", Define::Migrate::AccountType::Google, &SettingManifest::enableGoogleId,
     &GetMigrateLinkedResponse::GoogleID, "MIGRATE_SIGNIN_GOOGLE", "MIGRATE_SIGNOUT_GOOGLE"},
    {"FacebookId", Define::Migrate::AccountType::Facebook, &SettingManifest::enableFacebookId,
     &GetMigrateLinkedResponse::FacebookID, "MIGRATE_SIGNIN_FB", "MIGRATE_SIGNOUT_FB"},
    {"AppleId", Define::Migrate::AccountType::Apple, &SettingManifest::enableAppleId,
     &GetMigrateLinkedResponse::AppleID, "MIGRATE_SIGNIN_APPLE", "MIGRATE_SIGNOUT_APPLE"},
};

namespace {

constexpr float Width = 960, Height = 500, HeightOfAccounts = 130, HeightOfRow = 128;

Text Wording(const char* key) { return LocalizeManager::GetWording(key); }
std::string_view KeyOf(Define::Migrate::AccountType account) {
    // The enum value is the index, so Accounts has to keep the order of AccountType.
    return Define::Migrate::Accounts[static_cast<int>(account)].SaveKey;
}

Text TextOfCodes(bool isSaving) {
    if (!isSaving) return Wording("MIGRATE_TRANSFER_CODE");
    const Text text = ServerWording::Get("MIGRATE_SAVE_CODE");
    // A player who already has a pass code gets a second line of text.
    const bool hasCode = !Data::UserData::Instance()->mPlayer->MigratePassCode.IsEmpty();
    return hasCode ? text + "\n" + Wording("MIGRATE_OLD_CODE") : text;
}

} // namespace

Task<DataTransferPopup::Select> DataTransferPopup::Ask(Mode mode) {
    const auto fill = [mode](const Ref<DataTransferPopup>& popup) { popup->Fill(mode); };
    const auto closed =
        co_await PopupManager::Instance()->ShowAndWait<DataTransferPopup>(PopupManager::CloseType::Close, fill);
    // Fill sets m_Chosen to Cancel, so closing the dialog without a choice gives the same result
    // as having no dialog at all.
    co_return closed ? closed->m_Chosen : Select::Cancel;
}

Task<bool> DataTransferPopup::HasLink() {
    const tavro_App_API::CallOptions quietly{.Mute = true};
    const Shared<GetMigrateLinkedResponse> links = co_await tavro_App_API::ApiRequest::GetMigrateLinked.Ask(quietly);
    if (!links) co_return true;
    // The result of Note isn't used, since it also counts links to accounts that are no longer
    // offered. IsLinkNoted checks both.
    Note(*links);
    co_return IsLinkNoted();
}

bool DataTransferPopup::IsLinkNoted() {
    const Shared<SettingManifest> settings = GetTables().mSettingManifest;
    // Without the settings no account counts as offered, and the result is false.
    return settings && std::ranges::any_of(s_Rows, [&](const Row& row) {
               return (*settings).*row.IsOffered != 0 && !Preferences::GetText(KeyOf(row.Account)).IsEmpty();
           });
}

bool DataTransferPopup::Note(const GetMigrateLinkedResponse& links) {
    bool isAnyLinked = false;
    for (const Row& row : s_Rows) {
        const Text& link = links.*row.Link;
        isAnyLinked |= !link.IsEmpty();
        // Empty links are stored too, so that an account unlinked on another device loses its old
        // entry here.
        Preferences::SetText(KeyOf(row.Account), link.View());
    }
    return isAnyLinked;
}

void DataTransferPopup::Fill(Mode mode) {
    m_Mode = mode;
    m_Chosen = Select::Cancel;
    const bool isSaving = mode == Mode::PREPARE;
    Title->SetText(Wording(isSaving ? "MIGRATE_SAVE_PROGRESS" : "MIGRATE_TRANSFER"));
    CodeTitle->SetText(TextOfCodes(isSaving));
    PrepareCode->SetActive(isSaving);
    InputCode->SetActive(!isSaving);

    const Shared<SettingManifest> settings = GetTables().mSettingManifest;
    int offered = 0;
    for (const Row& row : s_Rows) {
        const bool isOffered = settings && (*settings).*row.IsOffered != 0;
        Accounts->GetTransform()->Find(row.Button)->GetSceneObject()->SetActive(isOffered);
        offered += isOffered;
    }
    AccountBlock->SetActive(offered > 0);
    // The buttons stand in rows of two, and (offered + 1) / 2 rounds up. Three accounts need 2
    // rows, which adds 130 + 128 * 2 = 386 to the height of 500.
    const float more = offered > 0 ? HeightOfAccounts + HeightOfRow * static_cast<float>((offered + 1) / 2) : 0;
    GetTransform()->AsRect()->SetSizeDelta({Width, Height + more});
    // Moves the dialog down, so that the cat on its title stays on the screen.
    GetTransform()->AsRect()->SetAnchoredPosition({0, offered > 0 ? -60.f : 0.f});
    // In PREPARE mode the accounts without a link stay disabled until the server has answered,
    // since the stored links may be out of date.
    ShowAccounts(!isSaving);
    // Hidden while AskLinks waits for the server. With no account on offer AskLinks doesn't run
    // and couldn't bring the button back, so it is shown at once.
    CloseButton->SetActive(!isSaving || offered == 0);
    if (isSaving && offered > 0) StartTask(this, AskLinks());
}

void DataTransferPopup::ShowAccounts(bool mayLink) {
    bool isAnyLinked = false;
    for (const Row& row : s_Rows) {
        // Outside PREPARE mode the stored links are ignored, and each button shows its sign-in
        // text.
        const bool isLinked = m_Mode == Mode::PREPARE && !Preferences::GetText(KeyOf(row.Account)).IsEmpty();
        const Ref<Transform> button = Accounts->GetTransform()->Find(row.Button);
        // A linked account stays enabled even if mayLink is false, because its button is the way
        // to sign out.
        button->GetSceneObject()->GetComponent<TavroButton>()->SetInteractable(isLinked || mayLink, true);
        button->Find("Text")->GetSceneObject()->GetComponent<Label>()->SetText(
            Wording(isLinked ? row.SignOut : row.SignIn));
        isAnyLinked |= isLinked;
    }
    const char* const promise = isAnyLinked ? "MIGRATE_SUCCESS_LINK_ACCOUNT" : "MIGRATE_SAVE_ID";
    AccountTitle->SetText(m_Mode == Mode::PREPARE ? ServerWording::Get(promise) : Wording("MIGRATE_TRANSFER_ID"));
}

// Fetches the links from the server, since other devices may have changed them.
Task<> DataTransferPopup::AskLinks() {
    const Shared<GetMigrateLinkedResponse> links = co_await tavro_App_API::ApiRequest::GetMigrateLinked.Ask();
    // Comes before the check of the answer, so that the player can leave the dialog even if the
    // server gave none.
    CloseButton->SetActive(true);
    if (links) {
        const bool isAnyLinked = Note(*links);
        Preferences::Flush();
        // With one account linked the others stay disabled; with none linked, all are enabled.
        ShowAccounts(!isAnyLinked);
    }
}

void DataTransferPopup::OnClick_Help() { WebViewDialog::Show(Define::Common::TRANSFER_URL(), Wording("COMMON_HELP")); }

void DataTransferPopup::Choose(Select item) {
    // Set before closing, since Ask reads it once the dialog has closed.
    m_Chosen = item;
    Close();
}
