#pragma once

#include "ui/dialogs/PopupBase.h"

namespace engine {
class Label;
class Toggle;
} // namespace engine
class TavroButton;
class PuzzleGame;

// The pause menu of a stage.
class PausePopup : public PopupBase {
public:
    // Calls one of the three callbacks. stageNumber is the one that players see; below 1, no number is shown.
    static void Show(const Ref<PuzzleGame>& game, int32_t stageNumber, const Callback<>& retry, const Callback<>& map,
                     const Callback<>& close);

    void OnClick_Retry() { Choose(m_Retry); }
    void OnClick_Map() { Choose(m_Map); }
    void OnClick_Help();

    using PopupBase::Close;
    void Close(bool muteSe) override;

private:
    void InitPopup(const Ref<PuzzleGame>& game, int32_t stageNumber, const Callback<>& retry, const Callback<>& map,
                   const Callback<>& close);
    void Choose(Callback<>& choice);

    Ref<SceneObject> TitleBoard, Goals;
    Ref<Label> Title;
    Ref<TavroButton> Retry, Map;
    Ref<Toggle> Music, Se, PuzzleDirection, Vibration;
    Callback<> m_Retry, m_Map, m_Close;
    DESCRIBED(PausePopup);
};
