#include "popups/puzzle/PuzzleWinPopup.h"

#include "ui/dialogs/PopupManager.h"

COMPONENT(PuzzleWinPopup, BASE(PopupBase), OPERATION(OnClick_Next), OPERATION(OnClick_Map));

void PuzzleWinPopup::Show(const Shared<WinParamter>& win, const Callback<>& next, const Callback<>& home,
                          bool openAnimeSkip, bool tutorial, ButtonType type) {
    const auto fill = [=](const Ref<PuzzleWinPopup>& popup) {
        popup->InitPopup(win, openAnimeSkip, next, home, tutorial, type);
    };
    PopupManager::Instance()->Show<PuzzleWinPopup>("PuzzleWinPopup", PopupManager::CloseType::Close, {Process, fill},
                                                   next);
}

void PuzzleWinPopup::InitPopup(const Shared<WinParamter>& wp, bool, const Callback<>& nextcb, const Callback<>& closecb,
                               bool, ButtonType) {
    m_Win = wp;
    mNextCallBack = nextcb;
    mCloseCallBack = closecb;
}

void PuzzleWinPopup::OnClick_Next() {
    mNextCallBack();
    Close();
}

void PuzzleWinPopup::OnClick_Map() {
    mCloseCallBack();
    Close();
}
