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

// Lets the player choose how to move the save to another device or to this one: with a code, or through an account at
// another service.
class DataTransferPopup : public PopupBase {
public:
    using Mode = Define::Migrate::Mode;
    ENUM(Select, int32_t, Cancel, PrepareCode, InputCode, OrvaneId, GoogleId, FacebookId, AppleId);

    static Task<Select> Ask(Mode mode); // the mode is PREPARE or MIGRATE
    // Returns true if the save is linked to one of the accounts on offer. Also returns true if the server doesn't
    // answer.
    static Task<bool> HasLink();
    static bool IsLinkNoted(); // like HasLink, but from what this device has stored

private:
    struct Row;
    static const Row s_Rows[];

    // Stores which accounts are linked. Returns true if any is.
    static bool Note(const tavro_App_API::GetMigrateLinkedResponse& links);
    void Fill(Mode mode);
    // Shows the stored links. Only one account can be linked at a time, and mayLink enables the buttons of the others.
    void ShowAccounts(bool mayLink);
    Task<> AskLinks();
    void Choose(Select item);
    void OnClick_OrvaneId() { Choose(Select::OrvaneId); }
    void OnClick_GoogleId() { Choose(Select::GoogleId); }
    void OnClick_FacebookId() { Choose(Select::FacebookId); }
    void OnClick_AppleId() { Choose(Select::AppleId); }
    void OnClick_PrepareCode() { Choose(Select::PrepareCode); }
    void OnClick_InputCode() { Choose(Select::InputCode); }
    void OnClick_Help(); // explains how to move a save

    Ref<Label> Title, AccountTitle, CodeTitle;
    Ref<SceneObject> AccountBlock, Accounts, PrepareCode, InputCode, CloseButton;
    Mode m_Mode = Mode::PREPARE;
    Select m_Chosen = Select::Cancel;
    DESCRIBED(DataTransferPopup);
};
