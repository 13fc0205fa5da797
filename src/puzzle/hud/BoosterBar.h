#pragma once

#include "core/define/Item.h"
#include "engine/async/Task.h"
#include "engine/objects/Component.h"

class BoosterIcon;
class PuzzleBoardMaskView;
class PuzzleBoosterListItem;
class PuzzleBoosterUsePopup;
class PuzzleGame;
class PuzzleHudView;

// The boosters beside the board. A tap arms one: the window grows dark but for the board, until the player has aimed it
// or put it back. Who has none left is offered one.
class BoosterBar : public Component {
public:
    using BoosterId = Define::Item::BoosterId;

    void SetBoosterIcons(PuzzleHudView& view, PuzzleGame& game);
    void UpdateDisplayBoosterIcons(bool animates);
    void SetBoosterInteractable(bool isOn);
    Ref<PuzzleBoosterListItem> GetBoosterIcon(BoosterId booster) const;

    bool IsOpenBoosterUseUI() const;
    void CloseNowBoosterUI(bool isUsed);
    const Ref<PuzzleBoosterUsePopup>& UseUI() const { return m_BoosterUseUI; }

    // The cannon is aimed in the same light.
    void ShowBoardMask(bool isShown);

private:
    bool IsClickBoosterIcon() const;
    void OnClickBoosterIcon(BoosterId booster, const Ref<BoosterIcon>& icon);
    Task<> Buy(BoosterId booster);
    void UseBoosterMode(BoosterId booster);
    void EndBoosterMode(bool isUsed);

    List<Ref<PuzzleBoosterListItem>> m_BoosterIcons;
    Ref<PuzzleBoosterUsePopup> m_BoosterUseUI;
    Ref<PuzzleBoardMaskView> m_BoardMaskView;
    Ref<SceneObject> m_Floating; // before the dark: the parent of the armed one's copy
    Ref<BoosterIcon> mChoiceBoosterIconShadow;
    Ref<PuzzleHudView> m_View;
    Ref<PuzzleGame> mPG;
    DESCRIBED(BoosterBar);
};
