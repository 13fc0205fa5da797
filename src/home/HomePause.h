#pragma once

#include "home/HomeGame.h"

// The home waits while this lives, and then looks for what comes next, however that ends. Who wants something else
// sends the home there meanwhile. Where one screen opens over another, the home waits for both.
class HomePause {
public:
    enum Bars : uint8_t { HideBars, KeepBars }; // the header and the footer

    explicit HomePause(HomeGame& home, Bars bars = HideBars, HomeGame::STATE next = HomeGame::STATE::Enter);
    ~HomePause();
    HomePause(const HomePause&) = delete;

private:
    const Ref<HomeGame> m_Home; // it may be gone at the end
    const HomeGame::STATE m_Next;
};
