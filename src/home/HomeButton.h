#pragma once

#include "home/HomeButtonRows.h"
#include "ui/effects/FullSpeachBubbleEffect.h"

namespace engine {
class Image;
class Label;
class SpriteAtlas;
} // namespace engine

// A button that leads to a screen of the home. It shows an icon, a name or the remaining time of an event, and a mark
// if something new waits on that screen.
class HomeButton : public Component {
public:
    void Show(const HomeButtonRows::Row& row, const HomeButtonRows::Look& look);
    // Shows a balloon with the icon of an item that the player can use or collect here. The type Normal hides the
    // balloon.
    void Invite(int32_t item, FullSpeachBubbleEffect::Type how);

private:
    void LoadIcon(const HomeButtonRows::Row& row, int32_t design);
    void Write(const HomeButtonRows::Row& row);

    Ref<Image> Icon;
    Ref<Label> Caption;
    Ref<SceneObject> Notice, Flame;
    Ref<FullSpeachBubbleEffect> Balloon;
    int32_t m_Design = -2;        // the event design or item whose icon is shown; -2 before the first one
    Nullable<int64_t> m_Left{-1}; // the seconds that the caption shows
    DESCRIBED(HomeButton);
};
