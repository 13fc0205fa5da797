#include "guide/stories/TalkWindow.h"

COMPONENT(TalkWindow, FIELD(mArrowL), FIELD(mArrowR), FIELD(mArrowC), FIELD(mArrowCL), FIELD(mArrowCR));

void TalkWindow::ShowArrow(const Ref<SceneObject> TalkWindow::*arrow) {
    for (const auto each : {&TalkWindow::mArrowL, &TalkWindow::mArrowR, &TalkWindow::mArrowC, &TalkWindow::mArrowCL,
                            &TalkWindow::mArrowCR})
        if (this->*each) (this->*each)->SetActive(each == arrow);
}
