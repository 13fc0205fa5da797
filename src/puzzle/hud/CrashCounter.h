#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

namespace engine {
class CanvasGroup;
class Label;
} // namespace engine

// Counts the crushed pieces of a chain. It appears from five pieces on, and turns golden for a very long chain.
class CrashCounter : public Component {
public:
    void InitialCrashCounter();
    void UpdateCrashCounter(int32_t crushed); // called in each frame with the number of the current chain

private:
    void Show(int32_t number, bool isRising);

    Ref<CanvasGroup> m_Group; // faded out while there is nothing to count
    Ref<Label> m_Num, m_Text;
    int32_t mCrashMedalThr = 20; // number of pieces from which the counter is golden
    int32_t mCrashNumOld = -1, mCrashNumDisp = 0;
    float mCrashDispTimer = 0;
    DESCRIBED(CrashCounter);
};
