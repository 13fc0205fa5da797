/*
 * Init stores a callback for each outcome and shows the dialog. Using the booster, the close
 * button and the back key all end in Close, which hides the dialog and calls the matching
 * callback.
 */
#include "puzzle/hud/PuzzleBoosterUsePopup.h"

#include "design/items/ItemHelper.h"
#include "engine/ui/Label.h"
#include "puzzle/hud/HudPop.h"
#include "session/GameInput.h"
#include "ui/items/BoosterIcon.h"

COMPONENT(PuzzleBoosterUsePopup, FIELD(m_Title), FIELD(m_Desc), FIELD(m_BoosterIcon), FIELD(m_Close),
          OPERATION(OnClick_Close));

void PuzzleBoosterUsePopup::Init(BoosterId booster, const Callback<>& used, const Callback<>& cancelled) {
    mUseCallBack = used;
    mCloseCallBack = cancelled;
    GetSceneObject()->SetActive(true);
    // Ends a hold from an earlier use and brings the close button back. A lesson therefore has to
    // call Hold(true) after Init.
    Hold(false);
    if (m_BoosterIcon) m_BoosterIcon->SetData(booster, {}, false);
    if (m_Title) m_Title->SetText(ItemHelper::GetBoosterName(booster));
    if (m_Desc) m_Desc->SetText(ItemHelper::GetBoosterUseDescription(booster));
    Pop(GetTransform(), 1.06f, 0.2f);
}

void PuzzleBoosterUsePopup::Hold(bool isHeld) {
    mTutorial = isHeld;
    if (m_Close) m_Close->SetActive(!isHeld);
}

void PuzzleBoosterUsePopup::OnClick_Close() {
    // Hiding the button isn't enough during a lesson, since the back key gets here too.
    if (!mTutorial) Close(mCloseCallBack);
}

void PuzzleBoosterUsePopup::Close(const Callback<>& told) {
    if (!GetSceneObject()->IsActive()) return;
    GetSceneObject()->SetActive(false); // first, so that only one callback is called
    told();
}

void PuzzleBoosterUsePopup::OnUpdate() {
    if (GetGameInput().BackKeyTrg()) OnClick_Close();
}
