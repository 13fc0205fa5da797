#include "puzzle/hud/PuzzleBoosterListItem.h"

#include "assets/LocalizeManager.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "puzzle/PuzzleGame.h"
#include "puzzle/boosters/Boosters.h"
#include "ui/buttons/TavroButton.h"

COMPONENT(PuzzleBoosterListItem, FIELD(m_BoosterIcon), FIELD(m_FrameRed), FIELD(m_Lv), FIELD(m_LvText),
          FIELD(m_Button));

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
    SetInteractable(true);
    const int32_t level = game.InStageBoosters->GetRirePowerSkillBoosterLv(booster, false);
    if (m_Lv) m_Lv->SetActive(level != 1);
    if (m_LvText) m_LvText->SetText(LocalizeManager::GetWording("RIREPOWER_LV") + ToText(level));
}

void PuzzleBoosterListItem::UpdateDisplay(bool animates, bool isForced) {
    if (m_BoosterIcon) m_BoosterIcon->UpdateDisplay(animates, isForced);
}

void PuzzleBoosterListItem::SetInteractable(bool isOn) {
    const bool canAct = isOn && !m_IsLocked;
    if (m_Button) m_Button->SetInteractable(canAct, true);
}
