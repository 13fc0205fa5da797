#pragma once

#include "core/Prelude.h"

class CommonPopup;

// Measures the loading time from the title to the island, or of a stage. If it takes too long, the player can continue
// to wait, or delete all downloads and restart the game.
//     GetLoadWatch().StartResearchBugInfo();
//     GetLoadWatch().UpdateResearchBugInfo(301); // at each step; the last one shows where the loading hangs
//     GetLoadWatch().ResetResearchBugInfo();     // when the loading screen has gone
struct LoadWatch {
    ENUM(eLoadTimeoutType, int32_t, TitleToIsland, LoadStage);

    void StartResearchBugInfo();
    // The text is only recorded for numbers from 900 on.
    void UpdateResearchBugInfo(int32_t number, const Text& text = "");
    void ResetResearchBugInfo();
    void Update(); // called in each frame

    // Watches the loading of a stage as long as this object exists:
    //     const LoadWatch::Stage watched;
    struct Stage {
        Stage();
        ~Stage();
        Stage(const Stage&) = delete;
    };
    bool IsLoadingStage() const { return m_IsLoadingStage; }

    void OpenPopupAllDataDelete(eLoadTimeoutType loadType);

    int64_t ResearchBugCounter = 0;        // number of recorded steps
    int64_t ResearchBugSendLogCounter = 0; // not 0 while the player is being asked
    bool IsShowPopupForLoadStageTimeout = false;

private:
    void InitCheckLoadTimeout();
    void CheckLoadTimeout();
    void ClosePopupAllDataDelete();

    bool m_IsTracing = false, m_IsLoadingStage = false;
    Text m_Steps = "";
    float m_TraceSeconds = 0, m_StageSeconds = 0;
    Ref<CommonPopup> m_Popup;
};

LoadWatch& GetLoadWatch();
