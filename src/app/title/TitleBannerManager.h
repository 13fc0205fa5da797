#pragma once

#include "core/SceneSingleton.h"
#include "design/events/NoticeManifest.h"
#include "engine/async/Routine.h"

class TitleBanner;

// Shows the news banners on the title one after the other.
class TitleBannerManager : public SceneSingleton<TitleBannerManager> {
public:
    void SetTitleBannerManifest(const NoticeManifest& manifest, const Text& scheduleID);
    void Clear();
    // Starts to show the banners. Call this after all have been added.
    void ShowBanner();

private:
    struct News {
        NoticeManifest Manifest;
        int32_t ScheduleID = 0;
    };

    Routine Rotate();
    void Open(const News& news);

    Ref<TitleBanner> First, Second; // used alternately; the new banner fades in above the old one
    List<News> m_News;
    bool m_IsPageOpen = false;
    DESCRIBED(TitleBannerManager);
};
