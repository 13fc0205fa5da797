/*
 * Switches between the tails of one balloon style and moves the visible one. ShowArrow remembers
 * where a tail stood, so that MoveArrow can shift it freely in between.
 */
#include "guide/stories/TalkWindow.h"

#include "engine/objects/RectTransform.h"

COMPONENT(TalkWindow, FIELD(mArrowL), FIELD(mArrowR), FIELD(mArrowC), FIELD(mArrowCL), FIELD(mArrowCR));

void TalkWindow::ShowArrow(const Ref<SceneObject> TalkWindow::*arrow) {
    // Puts the old tail back before m_Usual is overwritten, or its shifted place would become the
    // usual one when it is shown again.
    if (m_Shown) MoveArrow(m_Usual);
    m_Shown = arrow && this->*arrow ? Ref<RectTransform>((this->*arrow)->GetRect()) : Ref<RectTransform>();
    if (m_Shown) m_Usual = m_Shown->AnchoredPosition().x;
    for (const auto each : {&TalkWindow::mArrowL, &TalkWindow::mArrowR, &TalkWindow::mArrowC, &TalkWindow::mArrowCL,
                            &TalkWindow::mArrowCR})
        if (this->*each) (this->*each)->SetActive(each == arrow);
}

Nullable<float> TalkWindow::ArrowPlace() const { return m_Shown ? m_Shown->AnchoredPosition().x : Nullable<float>(); }

void TalkWindow::MoveArrow(float x) {
    if (m_Shown) m_Shown->SetAnchoredPosition({x, m_Shown->AnchoredPosition().y});
}
