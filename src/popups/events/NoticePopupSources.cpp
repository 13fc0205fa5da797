/*
 * Turns schedules from the server and sales into queued notices, and opens the pages behind them.
 * The texts are taken in the current language when a notice is queued, while its URL is built on
 * the tap. A tap is logged first, then tried as a link into the game, which closes the board; for
 * scheduled notices, OpenPage takes over if it isn't one.
 */
#include "analytics/MenuLogs.h"
#include "assets/LocalizeManager.h"
#include "core/StringUtils.h"
#include "core/define/Schedule.h"
#include "design/events/NoticeManifest.h"
#include "engine/platform/Desktop.h"
#include "engine/text/Parse.h"
#include "engine/web/WebRequest.h"
#include "popups/events/NoticePopup.h"
#include "save/UserData.h"
#include "save/player/Player.h"
#include "ui/dialogs/WebViewDialog.h"

namespace {

using Define::Schedule::NOTICETYPE;

constexpr int32_t OpensInGame = 0, OpensInBrowser = 1; // NoticeManifest::External

// Escapes characters that aren't valid in URLs, which the browser would refuse.
Text EscapeAddress(const Text& address) {
    // Goes byte by byte, so a character of several bytes is escaped in pieces. "%" passes
    // unchanged, since escapes that ConvertReservedWordUrl has put in would otherwise be escaped
    // twice.
    std::string escaped;
    for (const char c : address.View()) {
        const bool isFit = std::string_view("%:/?#[]@!$&'()*+,;=").find(c) != std::string_view::npos;
        if (isFit) escaped += c;
        else escaped += WebRequest::Escape({&c, 1}).View();
    }
    return escaped;
}

} // namespace

void NoticePopup::AddSchedule(NOTICETYPE type, const NoticeManifest& manifest, const Text& scheduleID) {
    const LANGUAGE language = LocalizeManager::Language();
    const bool isLocal = Data::UserData::Instance()->mPlayer->CountryIsJapanese();
    const auto notice = New<Notice>();
    // An id that isn't a number becomes -1, which exempts the notice from the check for duplicates
    // in Add.
    notice->ScheduleID = ParseOr<int32_t>(scheduleID, -1);
    notice->TimeStamp = manifest.ValidAt;
    notice->IsEmergency = type == NOTICETYPE::EMERGENCY;
    notice->Header = manifest.GetTitle(language);
    notice->Color = static_cast<ColorType>(manifest.Color);
    notice->ImageURL = manifest.GetBanner(language);
    notice->ImagePosY = manifest.BannerPosY;
    // Text notices show the date at the top right, notices with a picture show the whole period in
    // the footer.
    if (notice->ImageURL.IsEmpty()) {
        notice->Body = manifest.GetBody(language);
        if (manifest.ShowTerm()) notice->TopRightText = StringUtils::GetUpdateTimeText(manifest.ValidAt, isLocal);
    } else if (manifest.ShowTerm()) {
        notice->Footer = StringUtils::GetPeriodTimeText(manifest.ValidAt, manifest.BufferedAt, isLocal);
    }
    if (!manifest.URL.IsEmpty()) {
        // The callback holds its own copy of the manifest, as it can run long after this method
        // has returned.
        notice->OnClick.Set(Process, [manifest, id = notice->ScheduleID, type](const Ref<NoticePopup>& board) {
            const Text url = ConvertReservedWordUrl(manifest.GetURL(LocalizeManager::Language()));
            ActionLog::Send_news_tap({.news_id = id,
                                      .news_type = manifest.External == OpensInBrowser ? 1 : 2,
                                      .link = url,
                                      .set_type = type == NOTICETYPE::EMERGENCY ? 2 : 1});
            if (!board->OpenDeepLinkIfNeeds(url)) OpenPage(manifest);
        });
    }
    // The offset orders these notices among themselves: with -10, one gets 65526 and comes before
    // those at 65536. The other types, emergencies included, go to the front with -1.
    if (type == NOTICETYPE::OTHER) Add(static_cast<int32_t>(Priority::Other) + manifest.PriorityOffset, notice);
    else Add(Priority::Important, notice);
}

void NoticePopup::AddSale(const Shared<Notice>& sale, DeepLink place) {
    if (place != DeepLink::None) {
        sale->OnClick.Set(Process, [id = sale->ScheduleID, place](const Ref<NoticePopup>& board) {
            const Text url = CreateDeepLink(place);
            ActionLog::Send_news_tap({.news_id = id, .news_type = 2, .link = url, .set_type = 1});
            board->OpenDeepLinkIfNeeds(url);
        });
    }
    Add(Priority::Open_Sale, sale);
}

void NoticePopup::OpenPage(const NoticeManifest& notice, const Callback<>& closed) {
    const Text url = ConvertReservedWordUrl(notice.GetURL(LocalizeManager::Language()));
    if (notice.External == OpensInGame && !url.IsEmpty()) {
        WebViewDialog::Show(WebViewDialog::SetUrlParameters(url), LocalizeManager::GetWording("COMMON_INFORMATION"),
                            closed);
    } else {
        // There is no dialog to wait for here, so closed runs right away, even if there was
        // nothing to open.
        if (notice.External == OpensInBrowser && !url.IsEmpty()) Desktop::Get().Browse(EscapeAddress(url));
        closed();
    }
}
