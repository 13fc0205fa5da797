#pragma once

#include "app/states/GameStateManager.h"
#include "engine/async/Task.h"
#include "engine/ui/CanvasGroup.h"

namespace engine {
class Image;
class Label;
} // namespace engine

// A full-screen view with a progress bar for downloads that the game must wait for. Its pictures change by themselves
// or with a tap. After the download, the game continues with the given state.
//     DownloadScreen::SetDownloadInfo(layer->GetAllLabels(), GameStateManager::GameStateType::Puzzle);
//     GameStateManager::Instance()->SetNextGameState(GameStateManager::GameStateType::Download);
class DownloadScreen : public Component {
public:
    static void SetDownloadInfo(const List<Text>& labels, GameStateManager::GameStateType next);

    void OnStart() override;
    void OnUpdate() override;

private:
    Task<> Download();
    Routine KomaWait();
    Routine TapOrTimeWait(float seconds);
    void GoOn();

    Ref<Image> mGauge;
    Ref<Label> mProgress;
    List<Ref<CanvasGroup>> Panels = List<Ref<CanvasGroup>>::Empty();
    float mCurProgress = 0, mShowProgress = 0, mChangeValue = 0;
    bool mFinishKomaRequest = false, mAnimeEnd = false;
    DESCRIBED(DownloadScreen);
};
