/*
 * Translates between places in the game and their URLs, and fills the placeholders in URLs of
 * notices. Both directions of the link translation use the same table, in which the position of a
 * path is the value of its DeepLink, so the table and the enum must change together.
 */
#include "assets/LocalizeManager.h"
#include "core/define/Common.h"
#include "core/device/ZUNBridge.h"
#include "engine/text/Split.h"
#include "engine/web/WebRequest.h"
#include "popups/events/NoticePopup.h"
#include "save/UserData.h"
#include "save/player/Player.h"

namespace {

constexpr std::string_view DEEP_LINK_SCHEME = "deeplink://";

// By DeepLink. Places without a path can't be linked to.
constexpr std::string_view Paths[] = {
    "",
    "mail/receive",
    "mail/send",
    "mail/accept",
    "todo/city",
    "todo/daily",
    "todo/event",
    "myroom/mydata",
    "myroom/partner",
    "myroom/album/story",
    "myroom/album/manual",
    "myroom/icon",
    "shop/purchase",
    "shop/vip",
    "shop/coin",
    "friend/myfriend",
    "friend/search",
    "friend/request",
    "ar",
    "event",
    "event/pu",
    "event/pc",
    "",
    "",
    "city/jump",
    "storydemo",
    "loginbonus",
};

Data::User::Player& ThePlayer() { return *Data::UserData::Instance()->mPlayer; }

// The brackets are part of each word, so "[device]" doesn't match within "[devicelang]" and the
// order of the entries doesn't matter.
constexpr struct {
    const char* Word;
    Text (*Value)();
    bool IsSecret = false;
} ReservedWords[] = {
    {"[username]", [] { return ThePlayer().UserName; }},
    // The uuid is enough to log in as this player, so it is sent to the game's own server only.
    {"[uuid]", [] { return ThePlayer().Uuid; }, true},
    {"[spid]", [] { return ThePlayer().SupportID; }},
    {"[country]", [] { return ThePlayer().CountryCode(); }},
    {"[applang]", [] { return EnumName(LocalizeManager::Language()); }},
    {"[devicelang]", ZUNBridge::getLanguageCode},
    {"[device]", ZUNBridge::getDeviceModel},
    {"[os]", [] { return Text("Android"); }},
    {"[version]", Define::Common::VersionStr},
};

} // namespace

Text NoticePopup::CreateDeepLink(DeepLink arg) {
    const std::string_view path = Paths[static_cast<int32_t>(arg)];
    return path.empty() ? Text("") : Text(DEEP_LINK_SCHEME) + path;
}

NoticePopup::Link NoticePopup::ParseDeepLink(const Text& url) {
    if (!url.StartsWith(DEEP_LINK_SCHEME)) return {};
    const std::string_view rest = url.View().substr(DEEP_LINK_SCHEME.size());
    const size_t mark = rest.find('?');
    const std::string_view* path = std::ranges::find(Paths, rest.substr(0, mark));
    // An empty path would match the first entry, and it also stands for places without a link.
    if (path == std::end(Paths) || path->empty()) return {};
    Link link{.Kind = static_cast<DeepLink>(path - Paths)};
    if (mark == std::string_view::npos) return link;
    for (const Text& argument : Split(rest.substr(mark + 1), "&")) {
        const List<Text> pieces = Split(argument, "=");
        // Arguments without "=" are left out; if a name occurs twice, both go to the same key.
        if (pieces.Count() > 1) link.Arguments.Put(pieces[0], pieces[1]);
    }
    return link;
}

Text NoticePopup::ConvertReservedWordUrl(const Text& src) {
    const Text root = Define::Common::GetBaseURL();
    const bool isOurs = root.StartsWith("https://") && src.StartsWith(root);
    Text url = src;
    // A value is fetched just when its word occurs. Escaping keeps a "&" or "=" in a user name
    // from changing the structure of the URL.
    for (const auto& [word, value, isSecret] : ReservedWords)
        if (url.Contains(word)) url = url.Replace(word, isSecret && !isOurs ? Text("") : WebRequest::Escape(value()));
    return url;
}
