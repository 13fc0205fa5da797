/*
 * Downloads web pages and picks text and forms out of their HTML with a simple scan for angle
 * brackets, without building a tree. FetchPage gets the HTML; TextOfPage, FormOfPage and
 * TextOfElement then each walk through it once, cutting pieces off the front of a string view.
 * Entities are decoded by Plain after the tags have been cut, so a decoded character is never
 * taken for markup.
 */
#include "ui/dialogs/PageText.h"

#include "assets/Fetch.h"
#include "core/define/Common.h"

namespace {

constexpr size_t LongestPage = 1 << 20;

// "&amp;" must come last. Otherwise "&amp;lt;" would first become "&lt;" and then be decoded a
// second time.
constexpr std::pair<std::string_view, std::string_view> Entities[] = {
    {"&nbsp;", " "}, {"&quot;", "\""}, {"&#39;", "'"}, {"&lt;", "‹"}, {"&gt;", "›"}, {"&amp;", "&"}};

std::string NameOfTag(std::string_view tag) {
    std::string name;
    // Skips the slash of a closing tag, so "/P" and "p class=x" both give "p". A comment such as
    // "!--" gives an empty name.
    for (const char c : tag.substr(tag.starts_with('/'))) {
        if (!std::isalnum(static_cast<unsigned char>(c))) break;
        name += static_cast<char>(std::tolower(static_cast<unsigned char>(c)));
    }
    return name;
}

Text Plain(Text text) {
    for (const auto& [entity, character] : Entities) text = text.Replace(entity, character);
    return text;
}

// Returns the value of an attribute, as in: <input name="user" placeholder='Your name'>
Text AttributeOf(std::string_view tag, std::string_view name) {
    // The leading space keeps "name" from matching inside "data-name=".
    const std::string start = " " + std::string(name) + "=";
    const size_t found = tag.find(start);
    // Also covers a tag that ends right after the "=", where tag[0] below would be out of range.
    if (found == tag.npos || found + start.size() >= tag.size()) return "";
    tag.remove_prefix(found + start.size());
    const char quote = tag[0];
    if (quote != '"' && quote != '\'') return Plain(tag.substr(0, tag.find_first_of(" />")));
    tag.remove_prefix(1);
    return Plain(tag.substr(0, tag.find(quote)));
}

// Cuts the next tag off the page, and returns it without its brackets.
std::string_view NextTag(std::string_view& html) {
    // Without another "<", find returns npos, and the minimum drops the whole rest.
    html.remove_prefix(std::min(html.find('<'), html.size()));
    if (html.empty()) return {};
    // For "<p>Hi", this gives "p", and the next line removes three characters, leaving "Hi". If
    // the ">" is missing, the rest of the page becomes the tag, and the minimum below keeps the
    // cut within the text.
    const std::string_view tag = html.substr(1, html.find('>') - 1);
    html.remove_prefix(std::min(tag.size() + 2, html.size()));
    return tag;
}

bool IsIn(const std::string& name, std::initializer_list<std::string_view> names) {
    return std::ranges::find(names, name) != names.end();
}

} // namespace

Text TextOfPage(std::string_view html) {
    std::string text;
    std::string hidden; // name of the invisible element that is being skipped
    while (!html.empty()) {
        if (html.front() != '<') {
            const std::string_view words = html.substr(0, html.find('<'));
            html.remove_prefix(words.size());
            if (!hidden.empty()) continue;
            for (const char c : words) {
                // Runs of whitespace shrink to one space, and none is kept at the start of a line.
                const bool isSpace = std::isspace(static_cast<unsigned char>(c));
                if (!isSpace) text += c;
                else if (!text.empty() && text.back() != ' ' && text.back() != '\n') text += ' ';
            }
            continue;
        }
        const std::string_view tag = html.substr(1, html.find('>') - 1);
        html.remove_prefix(std::min(tag.size() + 2, html.size()));
        const std::string name = NameOfTag(tag);
        if (!hidden.empty()) {
            // Only the closing tag of the same name ends the skipping; other tags inside are
            // ignored.
            if (tag.starts_with('/') && name == hidden) hidden.clear();
        } else if (IsIn(name, {"script", "style", "title", "form"})) {
            hidden = name;
        } else if (IsIn(name, {"p", "br", "div", "li", "tr", "h1", "h2", "h3", "h4"})) {
            while (text.ends_with(' ')) text.pop_back();
            // Opening and closing tags both come here, but a second break in a row is dropped:
            // "<p>One </p><p>Two</p>" gives two lines with no empty one between them.
            if (!text.empty() && text.back() != '\n') text += '\n';
        }
    }
    while (text.ends_with(' ') || text.ends_with('\n')) text.pop_back();
    return Plain(text);
}

PageForm FormOfPage(std::string_view html) {
    PageForm form;
    while (!html.empty()) {
        const std::string_view tag = NextTag(html);
        // Closing tags get no name. Otherwise "</form>" would overwrite Action with an empty text.
        const std::string name = tag.starts_with('/') ? "" : NameOfTag(tag);
        const PageForm::Part part{AttributeOf(tag, "name"), AttributeOf(tag, "value"), AttributeOf(tag, "placeholder")};
        // A button's label is the text between its tag, which NextTag has just cut off, and the
        // next tag.
        if (name == "form") form.Action = AttributeOf(tag, "action");
        else if (name == "input") (AttributeOf(tag, "type") == "hidden" ? form.Hidden : form.Fields).Add(part);
        else if (name == "button") form.Buttons.Add({part.Name, part.Value, Plain(html.substr(0, html.find('<')))});
    }
    return form;
}

// The result ends at the first nested tag. The id must not be empty, because a tag without an id
// also yields an empty text.
Text TextOfElement(std::string_view html, std::string_view id) {
    while (!html.empty())
        if (AttributeOf(NextTag(html), "id") == id) return Plain(html.substr(0, html.find('<')));
    return "";
}

// Takes its texts by value, so that they live in the coroutine while it waits.
Task<Text> FetchPage(Text address, Text form) {
    if (!IsOnWeb(address)) co_return "";
    const auto request = New<WebRequest>(form.IsAbsent() ? WebMethod::Get : WebMethod::Post, address);
    request->LongestAnswer = LongestPage;
    request->Headers.Set("accept-language", Define::Common::GetTermsLanguage());
    if (!form.IsAbsent()) {
        request->Headers.Set("content-type", "application/x-www-form-urlencoded");
        request->SetBody(ByteView(form));
    }
    co_await Fetch(request);
    // The type may have a suffix, as in "text/html; charset=utf-8", so only its start is compared.
    const bool isPage =
        HasSucceeded(*request) && request->Answer()->Headers.Get("content-type").StartsWith("text/html");
    co_return isPage ? request->Answer()->BodyText() : Text("");
}

Task<Text> FetchPageText(Text address) {
    const Text page = co_await FetchPage(address);
    co_return TextOfPage(page.View());
}
