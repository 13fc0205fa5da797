#pragma once

#include "ui/dialogs/PopupBase.h"

struct WinParamter;

// The result of a won stage.
class PuzzleWinPopup : public PopupBase {
public:
    ENUM(ButtonType, int32_t, Normal, NextOnly, MapOnly);

    // Opens it over the stage. One of the two calls comes when the player has left it, or when it can't be shown.
    static void Show(const Shared<WinParamter>& win, const Callback<>& next, const Callback<>& home,
                     bool openAnimeSkip = false, bool tutorial = false, ButtonType type = ButtonType::Normal);

    void InitPopup(const Shared<WinParamter>& wp, bool openanimeskip, const Callback<>& nextcb,
                   const Callback<>& closecb, bool tutorial, ButtonType type);

    void OnClick_Next();
    void OnClick_Map();

private:
    Shared<WinParamter> m_Win;
    Callback<> mNextCallBack, mCloseCallBack;
    DESCRIBED(PuzzleWinPopup);
};
