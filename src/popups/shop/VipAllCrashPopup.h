#pragma once

#include "engine/async/Task.h"
#include "ui/dialogs/PopupBase.h"

namespace engine {
class Label;
}

// Announces that several months of the subscription have been credited at once, with a line for the benefits of each
// month.
class VipAllCrashPopup : public PopupBase {
public:
    static Task<> Show(int32_t lastMonth, int32_t months);

private:
    void InitPopup(int32_t lastMonth, int32_t months);

    Ref<Label> Num, BaseMsg; // BaseMsg is the template of the lines
    List<Ref<Label>> m_Lines;
    float m_Height = 0; // height of the dialog with a single line
    DESCRIBED(VipAllCrashPopup);
};
