#include "ui/dialogs/PageText.h"

#include "assets/Fetch.h"
#include "core/define/Common.h"

namespace {

constexpr size_t LongestPage = 1 << 20;

constexpr std::pair<std::string_view, std::string_view> Entities[] = {
    {"&nbsp;", " "}, {"&quot;", "\""}, {"&#39;", "'"}, {"&lt;", "‹"}, {"&gt;", "›"}, {"&amp;", "&"}};

std::string NameOfTag(std::string_view tag) {
    std::string name;
    for (const char c : tag.substr(tag.starts_with('/'))) {
        if (!std::isalnum(static_cast<unsigned char>(c))) break;
        name += static_cast<char>(std::tolower(static_cast<unsigned char>(c)));
    }
    return name;
}

bool IsIn(const std::string& name, std::initializer_list<std::string_view> names) {
    return std::ranges::find(names, name) != names.end();
}

} // namespace

Text TextOfPage(std::string_view html) {
    std::string text;
    std::string hidden; // the element whose content nobody sees
    while (!html.empty()) {
        if (html.front() != '<') {
            const std::string_view words = html.substr(0, html.find('<'));
            html.remove_prefix(words.size());
            if (!hidden.empty()) continue;
            for (const char c : words) {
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
            if (tag.starts_with('/') && name == hidden) hidden.clear();
        } else if (IsIn(name, {"script", "style", "title"})) {
            hidden = name;
        } else if (IsIn(name, {"p", "br", "div", "li", "tr", "h1", "h2", "h3", "h4"})) {
            while (text.ends_with(' ')) text.pop_back();
            if (!text.empty() && text.back() != '\n') text += '\n';
        }
    }
    while (text.ends_with(' ') || text.ends_with('\n')) text.pop_back();
    Text plain = text;
    for (const auto& [entity, character] : Entities) plain = plain.Replace(entity, character);
    return plain;
}

Task<Text> FetchPageText(Text address) {
    if (!IsOnWeb(address)) co_return "";
    const auto request = New<WebRequest>(WebMethod::Get, address);
    request->LongestAnswer = LongestPage;
    request->Headers.Set("accept-language", Define::Common::GetTermsLanguage());
    co_await Fetch(request);
    if (!HasSucceeded(*request) || !request->Answer()->Headers.Get("content-type").StartsWith("text/html"))
        co_return "";
    co_return TextOfPage(request->Answer()->BodyText());
}
