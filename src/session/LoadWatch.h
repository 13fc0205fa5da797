#pragma once

#include "core/Prelude.h"

class CommonPopup;

// Notices when the way from the title to the island, or into a stage, takes too long. The player can go on waiting, or
// let go of all that was downloaded.
//     GetLoadWatch().StartResearchBugInfo();
//     GetLoadWatch().UpdateResearchBugInfo(301); // at each step; what hangs is found by the last one
//     GetLoadWatch().ResetResearchBugInfo();     // the player sees something again
struct LoadWatch {
    ENUM(eLoadTimeoutType, int32_t, TitleToIsland, LoadStage);

    void StartResearchBugInfo();
    void UpdateResearchBugInfo(int32_t number, const Text& text = ""); // the text counts from number 900 on
    void ResetResearchBugInfo();
    void Update(); // each frame

    // While a stage is loaded, however that ends:
    //     const LoadWatch::Stage watched;
    struct Stage {
        Stage();
        ~Stage();
        Stage(const Stage&) = delete;
    };
    bool IsLoadingStage() const { return m_IsLoadingStage; }

    void OpenPopupAllDataDelete(eLoadTimeoutType loadType);

    int64_t ResearchBugCounter = 0;        // steps so far
    int64_t ResearchBugSendLogCounter = 0; // the player has been asked, and has not answered yet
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
