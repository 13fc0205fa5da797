#pragma once

#include "engine/async/Callback.h"
#include "home/HomeGame.h"

// The header and the footer of the home. They slide out before a screen opens over the island.
class HomeHud : public HomeConcern {
public:
    using HomeConcern::HomeConcern;

    // Calls "finished" once, when both have arrived, or at once if they may not be shown now. If they are shown again
    // before that, the waiting callback is called first; if they are hidden again, it is dropped.
    void ShowHeaderFooter(const Callback<>& finished = {});
    void HideHeaderFooter(const Callback<>& finished = {});
    void ShowFooter(const Callback<>& finished = {});
    void HideFooter(int32_t hideType, const Callback<>& finished = {});
    // Lends the play buttons to an event's dialog: moves the footer above the dialogs, and hides all other buttons in
    // it. With false everything returns to its place. Use ShowLentButtons to slide them in and out.
    void LendPlayButtons(bool isLent);
    void ShowLentButtons(bool isShown);

    // Returns the screen position of the acorn icon in the header, or of the jewel icon for any other item. Empty
    // without a header.
    Nullable<Vector2> CounterOf(int32_t item) const;
    // Returns the screen position that the button of the island's menu has while the footer is shown. Empty while
    // the button is hidden.
    Nullable<Vector2> MenuButton() const;

    bool IsIdleHeaderAnimation() const;
    bool IsIdleFooterAnimation() const;

private:
    // Returns whether it moves.
    static bool Slide(const Ref<engine::Animator>& animator, bool isShown, int32_t outType = 0);
    static bool IsIdle(const Ref<engine::Animator>& animator);
    void Await(const Callback<>& finished, bool moves);

    Callback<> m_Finished;
    int32_t m_Wait = 0;
};
