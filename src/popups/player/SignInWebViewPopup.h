#pragma once

#include "core/define/Migrate.h"
#include "engine/async/Task.h"
#include "ui/dialogs/PageText.h"
#include "ui/dialogs/PopupBase.h"
#include "ui/dialogs/WebPage.h"

namespace engine {
class Label;
class TextField;
} // namespace engine

// Shows the web page on which the player signs in to an account at another service. Without a web view, the dialog
// renders the page's form itself.
class SignInWebViewPopup : public PopupBase {
public:
    using AccountType = Define::Migrate::AccountType;

    // Returns the account's id, or an empty text if the player has closed the page.
    static Task<Text> Ask(AccountType type);

    static Text AddressOf(AccountType type);
    // Returns the account id in a message of the page. Ignores messages of addresses other than the service and the
    // game's own server.
    static Text IdIn(AccountType type, const Text& address, const Text& message);

    using PopupBase::Close;
    void Close(bool muteSe) override;
    void OnUpdate() override;

private:
    void Open(AccountType type);
    Task<> ShowPage(Text address, Text form = {});
    void Hear(const Text& address, const Text& message);
    void Send(int button);
    void OnClick_First() { Send(0); }
    void OnClick_Second() { Send(1); }

    Ref<Label> Title, Body;
    Ref<SceneObject> Form, First, Second;
    List<Ref<TextField>> Fields;

    AccountType m_Type = AccountType::None;
    Text m_Id;
    WebPage m_Page;
    PageForm m_Form; // the form that is displayed
    DESCRIBED(SignInWebViewPopup);
};
