#pragma once

#include "engine/async/Task.h"
#include "ui/dialogs/PopupBase.h"

namespace engine {
class Label;
}

// Several months of the subscription have come at once: a line for the benefits of each.
class VipAllCrashPopup : public PopupBase {
public:
    static Task<> Show(int32_t lastMonth, int32_t months);

private:
    void InitPopup(int32_t lastMonth, int32_t months);

    Ref<Label> Num, BaseMsg; // the second is copied
    List<Ref<Label>> m_Lines;
    float m_Height = 0; // with a single line
    DESCRIBED(VipAllCrashPopup);
};
