/*
 * Plays the animation of an introduction screen once and then closes the screen. Show hands the
 * handlers to Begin, or calls Opened and Closed itself if the screen can't be shown. Play starts
 * when the screen has opened; a skip only sets m_IsSkipped and tells the handler, and Play then
 * ends its waits and closes.
 */
#include "popups/puzzle/PuzzleFieldScreenController.h"

#include "app/states/GameStateManager.h"
#include "engine/anim/Animator.h"
#include "engine/async/Wait.h"
#include "engine/frame/Time.h"
#include "ui/dialogs/PopupManager.h"

COMPONENT(PuzzleFieldScreenController, BASE(PopupBase), FIELD(m_Animator), OPERATION(OnClick_Skip));

void PuzzleFieldScreenController::Show(const Text& address, const Handlers& handlers) {
    const auto begin = [handlers](const Ref<PuzzleFieldScreenController>& screen) { screen->Begin(handlers); };
    const auto fail = [handlers] {
        handlers.Opened();
        handlers.Closed();
    };
    PopupManager::Instance()->Show<PuzzleFieldScreenController>(address, PopupManager::CloseType::Hide,
                                                                {Process, begin}, {Process, fail});
}

void PuzzleFieldScreenController::Begin(const Handlers& handlers) {
    m_Handlers = handlers;
    m_IsSkipped = false;
    OnOpend.Append(this, [this] {
        std::exchange(m_Handlers.Opened, {})();
        StartRoutine(OrClose(Play()));
    });
    // Both are called, however the screen closes.
    OnClose.Append(this, [this] {
        // Opened is already empty here if the screen did open, so it isn't called twice. If the
        // screen closes earlier, it is made up for, still before Closed.
        std::exchange(m_Handlers.Opened, {})();
        std::exchange(m_Handlers.Closed, {})();
    });
}

void PuzzleFieldScreenController::OnClick_Skip() {
    // Further taps and back keys are ignored, so Skipped is called once per show.
    if (std::exchange(m_IsSkipped, true)) return;
    m_Handlers.Skipped();
}

// Waits for the scene's fade before it plays, so that the player sees all of it.
Routine PuzzleFieldScreenController::Play() {
    constexpr const char* Scene = "PuzzleFieldScreen";
    if (m_Animator) {
        // Shows the start of the animation for one frame and then freezes it there while the fade
        // is running.
        m_Animator->Play(Scene, 0, 0);
        co_await Frame();
        m_Animator->SetSpeed(0);
        // In real seconds, so that a fade that never reports its end can't hold up the screen for
        // longer.
        constexpr double LongestFade = 3;
        const double last = Time::RealSeconds() + LongestFade;
        co_await Until([this, last] {
            return m_IsSkipped || !GameStateManager::IsExist() || GameStateManager::Instance()->IsFadeFinished ||
                   Time::RealSeconds() > last;
        });
        m_Animator->SetSpeed(1);
        // Starts again from the beginning, now at normal speed. After a skip, the wait below ends
        // at once.
        m_Animator->Play(Scene, 0, 0);
        co_await Until([this] { return m_IsSkipped || m_Animator->HasEnded(); });
    }
    Close();
}
