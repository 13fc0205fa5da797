/*
 * Wraps a booster's icon with a frame, a level badge and a group that controls its opacity and
 * input. SetData must come first, since it stores the booster and the lock that the other methods
 * and getters rely on.
 */
#include "puzzle/hud/PuzzleBoosterListItem.h"

#include "assets/LocalizeManager.h"
#include "engine/text/Format.h"
#include "engine/tween/GraphicTweens.h"
#include "engine/tween/Tweens.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"
#include "puzzle/PuzzleGame.h"
#include "puzzle/boosters/Boosters.h"

COMPONENT(PuzzleBoosterListItem, FIELD(m_BoosterIcon), FIELD(m_FrameRed), FIELD(m_Lv), FIELD(m_LvText), FIELD(m_Group));

void PuzzleBoosterListItem::SetData(const PuzzleGame& game, BoosterId booster, const BoosterIcon::Clicked& clicked,
                                    bool isLocked) {
    mBoosterID = booster;
    m_IsLocked = isLocked;
    const bool isRed = booster == BoosterId::BoosterCrossCrush || booster == BoosterId::BoosterSwap;
    if (m_FrameRed) m_FrameRed->SetActive(isRed);
    if (m_BoosterIcon) {
        m_BoosterIcon->SetData(booster, clicked);
        m_BoosterIcon->SetLock(isLocked);
    }
    // Reads m_IsLocked, so the lock has to be stored before this call.
    SetInteractable(true);
    const int32_t level = game.InStageBoosters->GetRirePowerSkillBoosterLv(booster, false);
    // The badge is hidden at level 1, and shown for any other level.
    if (m_Lv) m_Lv->SetActive(level != 1);
    if (m_LvText) m_LvText->SetText(LocalizeManager::GetWording("RIREPOWER_LV") + ToText(level));
}

void PuzzleBoosterListItem::UpdateDisplay(bool animates, bool isForced) {
    if (m_BoosterIcon) m_BoosterIcon->UpdateDisplay(animates, isForced);
}

void PuzzleBoosterListItem::SetInteractable(bool isOn) {
    constexpr float Faint = 0.45f, Seconds = 0.2f;
    if (!m_Group) return;
    // A locked item ignores input even when isOn is true, but its opacity depends on isOn alone.
    m_Group->SetInteractable(isOn && !m_IsLocked);
    KillTweens(m_Group);
    TweenAlpha(m_Group, isOn ? 1 : Faint, Seconds).SetClock(Clock::Real);
}

void PuzzleBoosterListItem::Hide(bool isHidden) {
    if (!m_Group) return;
    // A fade from SetInteractable that is still running would overwrite the opacity set here.
    KillTweens(m_Group);
    m_Group->SetAlpha(isHidden ? 0.0f : 1.0f);
}
