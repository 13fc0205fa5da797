#pragma once

#include "core/define/Item.h"
#include "engine/async/Callback.h"
#include "engine/objects/Component.h"
#include "ui/items/BoosterIcon.h"

namespace engine {
class CanvasGroup;
class Label;
} // namespace engine
class PuzzleGame;

// A booster in the bar beside the board.
class PuzzleBoosterListItem : public Component {
public:
    using BoosterId = Define::Item::BoosterId;

    void SetData(const PuzzleGame& game, BoosterId booster, const BoosterIcon::Clicked& clicked, bool isLocked);
    void UpdateDisplay(bool animates, bool isForced = false);
    void SetInteractable(bool isOn);
    void Hide(bool isHidden); // while BoosterBar shows a copy in front of the dark area
    bool IsBoosterAnimePlaying() const { return m_BoosterIcon && m_BoosterIcon->IsAnimePlaying(); }
    BoosterId Booster() const { return mBoosterID; }
    const Ref<BoosterIcon>& Icon() const { return m_BoosterIcon; }

private:
    Ref<BoosterIcon> m_BoosterIcon;
    Ref<SceneObject> m_FrameRed; // for boosters that affect several cells; the others are blue
    Ref<SceneObject> m_Lv;
    Ref<Label> m_LvText; // how much a skill of the cats strengthens the booster
    Ref<CanvasGroup> m_Group;
    BoosterId mBoosterID{};
    bool m_IsLocked = false;
    DESCRIBED(PuzzleBoosterListItem);
};
