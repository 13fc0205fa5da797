/*
 * Collects news, sorts them by priority and rotates through them with two banners that swap roles.
 * The entries must be added before ShowBanner starts the routine; Clear stops it, empties the list
 * and hides both banners. A tap opens the page of the entry that was shown.
 */
#include "app/title/TitleBannerManager.h"

#include "analytics/MenuLogs.h"
#include "app/title/TitleBanner.h"
#include "assets/LinkBannerManager.h"
#include "assets/LocalizeManager.h"
#include "engine/text/Parse.h"
#include "popups/events/NoticePopup.h"

COMPONENT(TitleBannerManager, FIELD(First), FIELD(Second));

namespace {

constexpr float updateInterval = 5;

} // namespace

void TitleBannerManager::SetTitleBannerManifest(const NoticeManifest& manifest, const Text& scheduleID) {
    m_News.Add({manifest, ParseOr(scheduleID, 0)});
}

void TitleBannerManager::Clear() {
    StopRoutines();
    m_News.Clear();
    for (const Ref<TitleBanner>& banner : {First, Second}) banner->GetSceneObject()->SetActive(false);
}

void TitleBannerManager::ShowBanner() {
    // Ends an earlier rotation before the list is sorted. Two loops would swap the same banners,
    // and the index of the old one would point to other entries.
    StopRoutines();
    m_News.Sort(
        [](const News& a, const News& b) { return a.Manifest.TitleBannerPriority < b.Manifest.TitleBannerPriority; });
    if (!m_News.IsEmpty()) StartRoutine(Rotate());
}

// Shows one banner after the other. The old one stays until the next picture is loaded, or if it can't be loaded.
Routine TitleBannerManager::Rotate() {
    // The modulo needs a list that isn't empty. ShowBanner checks this, and Clear stops the
    // routine before it removes the entries. Three entries give 0, 1, 2, 0.
    for (int at = 0;; at = (at + 1) % m_News.Count()) {
        const News news = m_News[at];
        const LANGUAGE language = LocalizeManager::Language();
        const Shared<Texture> picture =
            co_await LinkBannerManager::Instance()->GetTexture(news.Manifest.GetBanner(language));
        if (picture) {
            // After the swap, Second is the banner that was filled last, and First is the one to
            // be reused above it.
            std::swap(First, Second);
            Second->GiveWay();
            First->SetBanner(news.Manifest.GetTitle(language), picture, {this, [this, news] { Open(news); }});
        }
        if (m_News.Count() == 1) co_return;
        co_await Seconds(updateInterval);
    }
}

void TitleBannerManager::Open(const News& news) {
    // Ignores further taps until the callback of the page resets the flag.
    if (std::exchange(m_IsPageOpen, true)) return;
    const Text url = NoticePopup::ConvertReservedWordUrl(news.Manifest.GetURL(LocalizeManager::Language()));
    ActionLog::Send_news_tap({.news_id = news.ScheduleID, .news_type = 1, .link = url, .set_type = 3});
    NoticePopup::OpenPage(news.Manifest, {this, [this] { m_IsPageOpen = false; }});
}
