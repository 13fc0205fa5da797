/*
 * Gets an account id from a sign-in page by two routes: a web view, whose script sends messages,
 * and a fetch of the same address as text, whose form the dialog draws with its own fields. Both
 * routes end in Hear, which takes the first id that IdIn can read and closes the dialog; Ask then
 * reads the id from the closed dialog. On the second route, each button press sends the form and
 * loads the next page through ShowPage.
 */
#include "popups/player/SignInWebViewPopup.h"

#include "core/define/Common.h"
#include "core/device/ScreenUtil.h"
#include "engine/describe/Json.h"
#include "engine/describe/JsonValue.h"
#include "engine/files/Setting.h"
#include "engine/objects/Transform.h"
#include "engine/platform/Device.h"
#include "engine/text/Format.h"
#include "engine/text/Split.h"
#include "engine/ui/Label.h"
#include "engine/ui/TextField.h"
#include "engine/web/WebRequest.h"
#include "ui/dialogs/NetworkErrorPopup.h"
#include "ui/dialogs/PopupManager.h"

COMPONENT(SignInWebViewPopup, BASE(PopupBase), FIELD(Title), FIELD(Body), FIELD(Form), FIELD(First), FIELD(Second),
          FIELD(Fields), OPERATION(OnClick_First), OPERATION(OnClick_Second));

namespace {

const Setting s_SignIn("Accounts.SignIn");
const Setting s_Service("Accounts.Service");
const Setting s_State("Accounts.State");

constexpr PageMargins Margins{200, 160, 200, 120};

// Sends the account's id to the game. The last page of both services has an element that holds it.
constexpr const char* TellId =
    "var told = document.getElementById('orvane'); if (told) window.game.tell(told.textContent);";

// Returns the origin of a URL: "https://example.org:80" for "https://example.org:80/a".
Text PlaceOf(const Text& address) {
    const std::string_view whole = address.View();
    const size_t scheme = whole.find("://");
    // The search starts 3 characters on, behind "://", so that its slashes don't end the origin.
    // In the example above it starts at position 8 and stops at 22. If nothing follows the origin,
    // the whole address is taken.
    return scheme == whole.npos ? Text("") : Text(whole.substr(0, whole.find_first_of("/?#", scheme + 3)));
}

bool IsTrusted(const Text& address) {
    if (!address.StartsWith("https://") && !Device::IsThisMachine(address)) return false;
    const Text place = PlaceOf(address);
    for (const Text& known : {s_SignIn.Get(), Define::Common::API_SERVER_HOST(), Define::Common::GetBaseURL()})
        if (place == PlaceOf(known)) return true;
    return false;
}

} // namespace

Text SignInWebViewPopup::AddressOf(AccountType type) {
    if (type == AccountType::Apple) return Define::Common::GetBaseURL() + "Web/signin/signinwithapple_pro.html";
    const Text answersTo = Define::Common::API_SERVER_HOST() + "/api/orvane-id/callback";
    // The callback is a URL within the query of another, so it is escaped to remain a single
    // parameter.
    return Format("{0}?service={1}&state={2}&redirectUrl={3}&locale={4}", s_SignIn.Get(), s_Service.Get(),
                  s_State.Get(), WebRequest::Escape(answersTo.View()), Define::Common::GetOrvaneIdLanguage());
}

Text SignInWebViewPopup::IdIn(AccountType type, const Text& address, const Text& message) {
    const char* key = type == AccountType::Apple ? "AppleID" : "OrvaneID";
    // The expected key must come first and without spaces. For an Orvane account,
    // {"OrvaneID":"abc:def"} gives "abc", while the same message gives an empty text for an Apple
    // account.
    if (!IsTrusted(address) || !message.StartsWith(Text("{\"") + key + "\":")) return "";
    try {
        // Existing links know an account only by the part before the colon.
        return Split(Json::Read<JsonValue>(message.View())[key].ToText(), ":")[0];
    } catch (const Error&) {
        // Malformed text counts as a message without an id, so Hear keeps the dialog open for the
        // next one.
        return "";
    }
}

Task<Text> SignInWebViewPopup::Ask(AccountType type) {
    const bool isUpright = type == AccountType::Orvane; // its page is made for portrait screens
    if (isUpright) ScreenUtil::ChangeDeviceRotateToPortrait();
    const auto fill = [type](const Ref<SignInWebViewPopup>& popup) { popup->Open(type); };
    const auto closed =
        co_await PopupManager::Instance()->ShowAndWait<SignInWebViewPopup>(PopupManager::CloseType::Close, fill);
    if (isUpright) ScreenUtil::RestoreDeviceRotate(true);
    // The id is still empty if the player has closed the dialog before a page told one, because
    // Open clears it.
    co_return closed ? closed->m_Id : Text("");
}

void SignInWebViewPopup::Open(AccountType type) {
    m_Type = type;
    m_Id = "";
    Title->SetText("");
    Body->SetText("");
    Form->SetActive(false);
    const Text address = AddressOf(type);
    // The address is captured by value, since the handler can run after Open has returned.
    OnOpend.Append(this, [this, address] {
        m_Page.Open(address, Margins, true, {this, [this] { NetworkErrorPopup::ShowFor(this); }});
        m_Page.Listen(TellId, {this, &SignInWebViewPopup::Hear});
        StartTask(this, ShowPage(WebPage::WithTime(address)));
    });
}

Task<> SignInWebViewPopup::ShowPage(Text address, Text form) {
    const Text page = co_await FetchPage(address, form);
    // The player can close the dialog during the fetch, and its contents must not be filled in
    // after that.
    if (HasClosed()) co_return;
    if (page.IsEmpty()) {
        NetworkErrorPopup::ShowFor(this);
        co_return;
    }
    // The fetched page may be the last one, which already holds the id. Hear then sets m_Id and
    // closes the dialog, and the next line skips the drawing.
    Hear(address, TextOfElement(page.View(), "orvane"));
    if (!m_Id.IsEmpty()) co_return;
    m_Form = FormOfPage(page.View());
    const Text text = TextOfPage(page.View());
    const List<Text> lines = Split(text, "\n");
    Title->SetText(lines[0]);
    // The first line is the title and the rest is the body; the 1 skips the line break. "Hello"
    // alone has no break, so the position is limited from 6 to 5, the end of the text, and the
    // body is empty.
    Body->SetText(text.View().substr(std::min(lines[0].Size() + 1, text.Size())));
    Form->SetActive(!m_Form.Action.IsEmpty());
    // The dialog has a fixed set of fields, which belong to the form's fields by index. Those left
    // over are hidden.
    for (int i = 0; i < Fields.Count(); ++i) {
        const bool isThere = i < m_Form.Fields.Count();
        Fields[i]->GetSceneObject()->SetActive(isThere);
        if (!isThere) continue;
        Fields[i]->SetTextQuietly(m_Form.Fields[i].Value);
        Fields[i]->Placeholder().As<Label>()->SetText(m_Form.Fields[i].Label);
    }
    // Hides a button that the form lacks, and looks up its label only if there is one.
    const auto name = [&](const Ref<SceneObject>& button, int number) {
        button->SetActive(number < m_Form.Buttons.Count());
        if (number < m_Form.Buttons.Count())
            button->GetTransform()->Find("Text")->GetSceneObject()->GetComponent<Label>()->SetText(
                m_Form.Buttons[number].Label);
    };
    name(First, 0);
    name(Second, 1);
}

// The number is an index into the form's buttons. ShowPage hides the buttons without an entry
// there, so their numbers aren't sent by a click.
void SignInWebViewPopup::Send(int button) {
    if (!IsTrusted(m_Form.Action) || isPause()) return;
    // Collects pairs such as "user=ann&go=1". Names and values are escaped, so that an "&" typed
    // by the player doesn't begin another pair.
    Text form = "";
    const auto add = [&](const Text& name, const Text& value) {
        form = form + (form.IsEmpty() ? "" : "&") + WebRequest::Escape(name.View()) + "=" +
               WebRequest::Escape(value.View());
    };
    // Uses the same pairing by index as ShowPage, and leaves out the dialog's hidden fields.
    for (int i = 0; i < std::min(Fields.Count(), m_Form.Fields.Count()); ++i)
        add(m_Form.Fields[i].Name, Fields[i]->GetText());
    for (const PageForm::Part& part : m_Form.Hidden) add(part.Name, part.Value);
    // As in a browser, only the pressed button is part of the form, which tells the server what
    // was chosen.
    add(m_Form.Buttons[button].Name, m_Form.Buttons[button].Value);
    Form->SetActive(false); // until the next page is loaded
    StartTask(this, ShowPage(m_Form.Action, form));
}

// Messages can come from the web view and from the fetched page. The first id wins, and whatever
// arrives later or after closing is ignored.
void SignInWebViewPopup::Hear(const Text& address, const Text& message) {
    if (!m_Id.IsEmpty() || !IsShowing()) return;
    m_Id = IdIn(m_Type, address, message);
    if (!m_Id.IsEmpty()) Close();
}

// Hides the web page while another dialog, such as the network error, is in front.
void SignInWebViewPopup::OnUpdate() { m_Page.SetVisible(PopupManager::Instance()->CurrentPopup() == this); }

void SignInWebViewPopup::Close(bool muteSe) {
    m_Page.Close();
    for (const Ref<TextField>& field : Fields) field->SetTextQuietly(""); // one of them may hold a password
    PopupBase::Close(muteSe);
}
