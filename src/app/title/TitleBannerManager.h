#pragma once

#include "core/SceneSingleton.h"
#include "design/events/NoticeManifest.h"
#include "engine/async/Routine.h"

class TitleBanner;

// The news that the title shows one after the other.
class TitleBannerManager : public SceneSingleton<TitleBannerManager> {
public:
    void SetTitleBannerManifest(const NoticeManifest& manifest, const Text& scheduleID);
    void Clear();
    // Once all are known.
    void ShowBanner();

private:
    struct News {
        NoticeManifest Manifest;
        int32_t ScheduleID = 0;
    };

    Routine Rotate();
    void Open(const News& news);

    Ref<TitleBanner> First, Second; // one appears over the other
    List<News> m_News;
    bool m_IsPageOpen = false;
    DESCRIBED(TitleBannerManager);
};
