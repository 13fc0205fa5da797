#pragma once

#include "core/Prelude.h"
#include "design/shop/ShopItemDatas.h"
#include "engine/async/Callback.h"
#include "engine/objects/Component.h"

class PuzzleGame;
struct WinParamter;

// The displays around the board. The stage asks for them through its StageHud.
class PuzzleHudView : public Component {
public:
    bool mPopupShowing = false; // a dialog that belongs to the displays; no piece moves meanwhile

    void OnAwake() override;

    // Dialogs, in PuzzleHudViewDialogs.cpp
    void OpenStagePlayPopup(bool isRetry, const Callback<>& play, const Callback<>& cancel);
    void OpenWinDialog(const Shared<WinParamter>& win, const Callback<>& next, const Callback<>& home);
    void OpenContinueDialog(int32_t popupType, int32_t continued,
                            const Callback<List<Shared<ShopItemDatas::Item>>>& goOn, const Callback<>& giveUp);
    void OpenLoseDialog(const Callback<>& retry, const Callback<>& home);
    void OpenResumePopup();
    void OnClickPause();
    bool IsClickPause() const;

    // The speed of the game, there too
    void InitGameSpeed();
    void SetGameSpeedLock();
    void ResetGameSpeed();
    void PauseGameSpeed();
    void ResumeGameSpeed();
    void OnClick_GameSpeed();

private:
    Ref<PuzzleGame> mPG;
    DESCRIBED(PuzzleHudView);
};
