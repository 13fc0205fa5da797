#pragma once

#include "core/define/Migrate.h"
#include "engine/async/Task.h"
#include "ui/dialogs/PopupBase.h"

namespace engine {
class Label;
}
namespace tavro_App_API {
struct GetMigrateLinkedResponse;
}

// The ways by which a save leaves this device or comes here: by a code, or by an account that the player has elsewhere.
class DataTransferPopup : public PopupBase {
public:
    using Mode = Define::Migrate::Mode;
    ENUM(Select, int32_t, Cancel, PrepareCode, InputCode, OrvaneId, GoogleId, FacebookId, AppleId);

    static Task<Select> Ask(Mode mode); // PREPARE or MIGRATE
    // Whether the game is linked to one of the accounts that are offered. True, too, when the server doesn't tell.
    static Task<bool> HasLink();
    static bool IsLinkNoted(); // the same, as far as this device knows

private:
    struct Row;
    static const Row s_Rows[];

    // Notes which accounts are linked, and returns whether any is.
    static bool Note(const tavro_App_API::GetMigrateLinkedResponse& links);
    void Fill(Mode mode);
    // Which accounts are linked, as far as this device knows. One at a time can be.
    void ShowAccounts(bool mayLink);
    Task<> AskLinks();
    void Choose(Select item);
    void OnClick_OrvaneId() { Choose(Select::OrvaneId); }
    void OnClick_GoogleId() { Choose(Select::GoogleId); }
    void OnClick_FacebookId() { Choose(Select::FacebookId); }
    void OnClick_AppleId() { Choose(Select::AppleId); }
    void OnClick_PrepareCode() { Choose(Select::PrepareCode); }
    void OnClick_InputCode() { Choose(Select::InputCode); }
    void OnClick_Help(); // how a game is moved

    Ref<Label> Title, AccountTitle, CodeTitle;
    Ref<SceneObject> AccountBlock, Accounts, PrepareCode, InputCode, CloseButton;
    Mode m_Mode = Mode::PREPARE;
    Select m_Chosen = Select::Cancel;
    DESCRIBED(DataTransferPopup);
};
