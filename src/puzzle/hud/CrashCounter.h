#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

namespace engine {
class CanvasGroup;
class Label;
} // namespace engine

// Counts the pieces of a chain up, once it is long enough to be worth it, and turns golden for a very long one.
class CrashCounter : public Component {
public:
    void InitialCrashCounter();
    void UpdateCrashCounter(int32_t crushed); // in the present chain; in each frame

private:
    void Show(int32_t number, bool isRising);

    Ref<CanvasGroup> m_Group; // hidden while there is nothing to count
    Ref<Label> m_Num, m_Text;
    int32_t mCrashMedalThr = 20; // makes it golden
    int32_t mCrashNumOld = -1, mCrashNumDisp = 0;
    float mCrashDispTimer = 0;
    DESCRIBED(CrashCounter);
};
