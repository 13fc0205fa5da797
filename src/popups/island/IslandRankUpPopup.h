#pragma once

#include "engine/async/Task.h"
#include "ui/dialogs/PopupBase.h"

namespace engine {
class Animator;
class Label;
} // namespace engine

// Announces that the island has reached a higher rank.
class IslandRankUpPopup : public PopupBase {
public:
    static Task<> Show();
    // Shows the dialog if the cat that was helped last has raised the rank.
    static Task<> ShowIfDue();

private:
    void InitPopup();
    Routine WaitForTap();
    void OnClick_Next() { IsTouchNext = true; }
    void PlaySe(int32_t seid);

    Ref<Animator> Motion;
    Ref<Label> TextRankName, TextDiscription;
    bool IsTouchNext = false;
    DESCRIBED(IslandRankUpPopup);
};
