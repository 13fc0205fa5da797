/*
 * Handles the links that have opened the game. FollowLinks drops missed targets, shows the
 * requested page if it is one of the game's own, and only then empties the detector's list,
 * handing each link to FollowCampaign. That sets fields of the title and the player according to
 * the campaign and logs the link. An error is logged and doesn't keep the title from reaching
 * WaitForTap.
 */
#include "analytics/MenuLogs.h"
#include "app/title/GameStateTitle.h"
#include "core/DateTimeUtil.h"
#include "core/define/Common.h"
#include "core/define/DeepLink.h"
#include "core/extensions/TextExtensions.h"
#include "engine/async/Reply.h"
#include "engine/files/Log.h"
#include "engine/files/Setting.h"
#include "save/UserData.h"
#include "save/player/Player.h"
#include "session/DeepLinkDetector.h"
#include "ui/dialogs/WebViewDialog.h"

namespace {

using namespace Define::DeepLink;
using Query = DeepLinkDetector::Query;

const Setting s_NoticeRoot("Pages.NoticeRoot");

// True for pages of the game itself. The title shows no others, since anybody can create a link.
bool IsOwnPage(const Text& address) {
    using namespace Define::Common;
    // A page such as "root/../other" would start with the right root and still lead out of it.
    if (address.Contains("..")) return false;
    for (const Text& own : {GetBaseURL(), s_NoticeRoot.Get(), OFFICIALSITE_URL_JP(), OFFICIALSITE_URL_EN()}) {
        const std::string_view root = own.View().substr(0, own.View().find_last_not_of('/') + 1);
        const std::string_view rest = address.StartsWith(root) ? address.View().substr(root.size()) : " ";
        // With the root "host/news", the page "host/news/1" leaves "/1" and passes, while
        // "host/newsletter" leaves "letter" and doesn't. The single space stands for an address
        // with a different root and fails both tests.
        if (rest.empty() || rest[0] == '/') return true; // otherwise it is another host or port
    }
    return false;
}

Data::User::Player& ThePlayer() { return *Data::UserData::Instance()->mPlayer; }

// Removes targets whose deadline has passed. Only the server's time counts, so that a wrong clock doesn't remove any.
void ForgetMissedTargets() {
    if (!DateTimeUtil::IsServerTimeKnown()) return;
    const int64_t now = DateTimeUtil::NowSeconds();
    const auto isMissed = [=](const auto& target) { return target.DeadlineTime < now; };
    if (ThePlayer().DeepLinkTargetDataList.RemoveIf(isMissed) > 0) Data::UserData::Instance()->SavePlayerData();
}

void LogLink(const Query& link, const Text& serialCode) {
    Text id = link.Get(DEEPLINK_PATH_KEY, "");
    if (!link.Contains(DEEPLINK_PATH_KEY)) {
        const Text full = link.Get(DEEPLINK_LINK_KEY, "");
        // Example: "x/TVRO12?a=1" gives "/TVRO12". Without a "?" after the start, the id stays
        // empty.
        const size_t start = full.View().find("/TVRO"), end = full.View().find('?', start);
        if (start != std::string_view::npos && end != std::string_view::npos)
            id = full.View().substr(start, end - start);
    }
    if (!serialCode.IsEmpty() && id.Contains(DEEPLINK_LINKID_SERIALCODE_COMMON)) id = id + "_" + serialCode;
    ActionLog::Send_deep_link({.link_id = id});
}

} // namespace

Routine GameStateTitle::FollowLinks() {
    try {
        ForgetMissedTargets();
        const Text page = DeepLinkDetector::Instance()->TitlePage();
        if (IsURL(page) && IsOwnPage(page)) {
            const Reply<> closed;
            WebViewDialog::Show(page, "", closed.Tells<>(true));
            co_await closed.Get();
        }
        DeepLinkDetector::Instance()->HasNew = false;
        // The list is emptied before the loop, so a link is followed once, and one that arrives
        // meanwhile goes into the new list.
        for (const Query& link : std::exchange(DeepLinkDetector::Instance()->Links, {})) FollowCampaign(link);
    } catch (...) {
        Log::Error("The link that has opened the game: " + DescribeError(std::current_exception()));
    }
    // Stands outside the try block, so that a failed link still lets the title go on.
    state.Change(State::WaitForTap);
}

// Sets the flags that make the title and the home screen follow the link.
void GameStateTitle::FollowCampaign(const Query& link) {
    const Text campaign = link.Get(DEEPLINK_CAMPAIGN_KEY);
    if (campaign == DEEPLINK_CAMPAIGN_VALUE_EVENT && link.Contains(DEEPLINK_EVENT_SID_KEY)) {
        autoStartWithEventDeeplink = true;
        ThePlayer().DeepLinkEventFlag = true;
        ThePlayer().DeepLinkEventSid = link[DEEPLINK_EVENT_SID_KEY];
        LogLink(link, "");
    } else if (campaign == DEEPLINK_CAMPAIGN_VALUE_INVITEFRIEND) {
        fromInviteFriendDeeplink = true;
        // The present code is the default, so a link without one doesn't erase it, and among
        // several links the last code counts.
        inviteCodeOnDeeplink = link.Get(DEEPLINK_INVITEFRIEND_CODE_KEY, inviteCodeOnDeeplink);
        LogLink(link, "");
    } else if (campaign == DEEPLINK_CAMPAIGN_VALUE_SERIALCODE) {
        fromSerialCodeDeeplink = true;
        serialCodeOnDeeplink = link.Get(DEEPLINK_SERIALCODE_CODE_KEY, serialCodeOnDeeplink);
        LogLink(link, serialCodeOnDeeplink);
    }
}
