#pragma once

#include "engine/async/Task.h"
#include "ui/dialogs/PopupBase.h"
#include "ui/dialogs/WebPage.h"

namespace engine {
class Label;
}

// Shows a web page in a dialog, with an optional title:
//     WebViewDialog::Show(Define::Common::HelpURL(false, 0), LocalizeManager::GetWording("COMMON_HELP"));
class WebViewDialog : public PopupBase {
public:
    // Opens the dialog above the current one. Calls "closed" when it has closed or can't be shown.
    static void Show(const Text& url, const Text& title = {}, const Callback<>& closed = {});

    // For callers that open the dialog themselves: call it in their loaded callback.
    void Open(const Text& url, const Text& title, const Callback<>& openfinished = {}, bool transparent = true);
    void SetTitle(const Text& title);

    // Adds the player's id, and whether the language is English, to the URL.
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
    // Shown if there is no web view: the page's text, or a hint how to read the page.
    Ref<SceneObject> BodyScroll, Hint;
    Ref<Label> Body;
    Vector2 Center; // centre of the page, from the middle of a 1920 × 1080 screen
    Vector2 Size{500, 500};
    Text m_Url;
    WebPage m_Page;

    DESCRIBED(WebViewDialog);
};
