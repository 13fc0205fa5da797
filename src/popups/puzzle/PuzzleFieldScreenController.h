#pragma once

#include "engine/async/Routine.h"
#include "ui/dialogs/PopupBase.h"

namespace engine {
class Animator;
}

// The screen that introduces the very first stage, or a field that the player enters for the first time.
class PuzzleFieldScreenController : public PopupBase {
public:
    struct Handlers {
        Callback<> Opened, Closed, Skipped; // Opened and Closed are always called
    };
    static void Show(const Text& address, const Handlers& handlers);

    void OnClick_Skip();
    void PushBackKey() override { OnClick_Skip(); }

private:
    void Begin(const Handlers& handlers);
    Routine Play();

    Ref<Animator> m_Animator;
    Handlers m_Handlers;
    bool m_IsSkipped = false;
    DESCRIBED(PuzzleFieldScreenController);
};
