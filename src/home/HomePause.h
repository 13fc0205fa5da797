#pragma once

#include "home/HomeHud.h"

// The home waits for something that has no state of its own, however that ends. It may be gone then.
struct HomePause {
    explicit HomePause(HomeGame& home) : Home(&home) {
        home.ChangeState(HomeGame::STATE::Wait);
        home.Hud->HideHeaderFooter();
    }
    ~HomePause() {
        if (Home && Home->State() == HomeGame::STATE::Wait) Home->ChangeState(HomeGame::STATE::Enter);
    }
    HomePause(const HomePause&) = delete;

    const Ref<HomeGame> Home;
};
