#pragma once

#include "engine/async/Task.h"
#include "ui/dialogs/PopupBase.h"
#include "ui/dialogs/WebPage.h"

namespace engine {
class Label;
}

// A web page in a dialog, under a title if there is one:
//     WebViewDialog::Show(Define::Common::HelpURL(false, 0), LocalizeManager::GetWording("COMMON_HELP"));
class WebViewDialog : public PopupBase {
public:
    // Over the present dialog. The call tells that it has closed, or can't be shown.
    static void Show(const Text& url, const Text& title = {}, const Callback<>& closed = {});

    // For those who open it by themselves, in their loaded callback.
    void Open(const Text& url, const Text& title, const Callback<>& openfinished = {}, bool transparent = true);
    void SetTitle(const Text& title);

    // Tells the page who the player is, and whether the language is English.
    static Text SetUrlParameters(const Text& aUrl);

    using PopupBase::Close;
    void Close(bool muteSe) override;
    void OnUpdate() override;

private:
    void OpenWebView(bool transparent);
    Task<> ShowText();
    void OnClick_Browse();

    Ref<Label> Title;
    Ref<SceneObject> TitleBoard;
    // What the page says, where no web view shows it; or how to read it, when that isn't known either.
    Ref<SceneObject> BodyScroll, Hint;
    Ref<Label> Body;
    Vector2 Center; // of the page, from the middle of a screen of 1920 by 1080
    Vector2 Size{500, 500};
    Text m_Url;
    WebPage m_Page;

    DESCRIBED(WebViewDialog);
};
