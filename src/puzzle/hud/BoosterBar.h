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

// The boosters beside the board. A tap selects one: everything but the board turns dark, until the player has aimed the
// booster or put it back. If the player has none left, they can buy one.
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

    // Darkens everything but the board. Also used while the cannon is aimed.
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
    Ref<SceneObject> m_Floating; // in front of the dark area: parent for a copy of the selected booster's icon
    Ref<BoosterIcon> mChoiceBoosterIconShadow;
    Ref<PuzzleHudView> m_View;
    Ref<PuzzleGame> mPG;
    DESCRIBED(BoosterBar);
};
