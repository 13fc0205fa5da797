#pragma once

#include "home/HomeGame.h"

// Pauses the home for the lifetime of this object. Afterwards the home enters the given state, unless somebody has
// changed its state in the meantime. If several pauses overlap, it continues after the last one.
class HomePause {
public:
    enum Bars : uint8_t { HideBars, KeepBars }; // whether the header and the footer slide out

    explicit HomePause(HomeGame& home, Bars bars = HideBars, HomeGame::STATE next = HomeGame::STATE::Enter);
    ~HomePause();
    HomePause(const HomePause&) = delete;

private:
    const Ref<HomeGame> m_Home; // null if the home was destroyed in the meantime
    const HomeGame::STATE m_Next;
};
