#pragma once

#include "engine/async/Callback.h"
#include "home/HomeGame.h"

// Header and footer of the home. Whatever opens over the island slides them out first.
class HomeHud : public HomeConcern {
public:
    using HomeConcern::HomeConcern;

    // The callback comes once, when they have arrived, or at once where they may not show. One that still waits comes
    // before they are shown, and never when they are hidden again.
    void ShowHeaderFooter(const Callback<>& finished = {});
    void HideHeaderFooter(const Callback<>& finished = {});
    void ShowFooter(const Callback<>& finished = {});
    void HideFooter(int32_t hideType, const Callback<>& finished = {});
    // Over the screen of an event, where only those show that lead into stages, until it gives them back.
    void LendPlayButtons(bool isLent);
    void ShowLentButtons(bool isShown);

    // Of jewels or acorns: where their icon is on the screen.
    Nullable<Vector2> CounterOf(int32_t item) const;

    bool IsIdleHeaderAnimation() const;
    bool IsIdleFooterAnimation() const;

private:
    static bool Slide(const Ref<engine::Animator>& animator, bool isShown, int32_t outType = 0); // whether it moves
    static bool IsIdle(const Ref<engine::Animator>& animator);
    void Await(const Callback<>& finished, bool moves);

    Callback<> m_Finished;
    int32_t m_Wait = 0;
};
