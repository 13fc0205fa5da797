/*
 * Collects the links that open the game and picks the web page that the title shows for them. The
 * constructor takes the link that started the game and then listens for later ones; Receive checks
 * each link and appends its keys and values to Links. TitlePage goes through Links from the oldest
 * to the newest, so their order decides which page wins.
 */
#include "session/DeepLinkDetector.h"

#include "core/DateTimeUtil.h"
#include "core/define/Common.h"
#include "core/define/DeepLink.h"
#include "engine/platform/Device.h"
#include "engine/text/Parse.h"
#include "engine/text/Split.h"
#include "engine/web/WebRequest.h"

#include <algorithm>

using namespace Define::DeepLink;

DeepLinkDetector::DeepLinkDetector() {
    Device& device = Device::Get();
    // Comes before the registration, so that the start link is received ahead of later ones.
    Receive(device.StartLink);
    device.OnLink.Set(Process, [](const Text& link) { Instance()->Receive(link); });
}

// True if the text is valid UTF-8 without control characters.
static bool IsReadable(const Text& text) {
    // Unsigned, since the bytes of non-ASCII letters could be negative as plain char and pass for
    // control characters.
    const auto isControl = [](unsigned char sign) { return sign < ' ' || sign == 0x7F; };
    return Text::FromUnits(text.Units()) == text && std::ranges::none_of(text.View(), isControl);
}

// Ignores malformed links without an error message, since anybody can create a link.
void DeepLinkDetector::Receive(const Text& link) {
    const std::string_view address = link.View().substr(0, link.View().find('#'));
    const size_t mark = address.find('?');
    // Needs a colon before the question mark: "app:x?a=1" passes, but "x?a=b:c" doesn't.
    if (mark == std::string_view::npos || address.find(':') > mark) return;
    const Text values = WebRequest::Unescape(address.substr(mark + 1));
    if (!IsReadable(values)) return;
    Query query;
    for (const Text& value : Split(values, "&")) {
        const List<Text> sides = Split(value, "=");
        // In "a=1&b&a=2", b is skipped for lack of a value, but the second a drops the whole link.
        if (sides.Count() == 2 && !query.TryAdd(sides[0], sides[1])) return;
    }
    Links.Add(query);
    HasNew = true;
}

Text DeepLinkDetector::TitlePage() const {
    Text page, pageAfterwards; // pageAfterwards is for links that have expired, and empty if a later link is valid
    for (const Query& link : Links) {
        const Text* end = link.Find(DEEPLINK_END_TIME_KEY);
        const Text* url = link.Find(DEEPLINK_TITLE_WEBVIEW_URL_KEY);
        if ((!url && !link.Contains(DEEPLINK_TITLE_REWARD_KEY)) || !end) continue;
        // Without a readable version, a link counts as needing version 32767, and is skipped as
        // long as Ver is lower.
        if (ParseOr<int16_t>(link.Get(DEEPLINK_AVAILABLE_VERSION_KEY), INT16_MAX) > Define::Common::Ver) continue;
        // An unreadable end time becomes 0 and so has passed. A link that ends in the present
        // second is still valid.
        if (ParseOr<int64_t>(*end, 0) < DateTimeUtil::NowSeconds()) {
            pageAfterwards = link.Get(DEEPLINK_PASSED_WEBVIEW_URL_KEY, pageAfterwards);
        } else {
            pageAfterwards = "";
            if (url && !IsBlank(*url)) page = *url;
        }
    }
    return pageAfterwards == "" ? page : pageAfterwards;
}
