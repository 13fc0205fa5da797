#pragma once

#include "home/HomeButtonRows.h"
#include "ui/effects/FullSpeachBubbleEffect.h"

namespace engine {
class Image;
class Label;
class SpriteAtlas;
} // namespace engine

// A button that leads to a screen of the home: its icon, its name or the time that an event has left, and a mark if
// something waits there.
class HomeButton : public Component {
public:
    void Show(const HomeButtonRows::Row& row, const HomeButtonRows::Look& look);
    // A balloon shows what waits to be used or taken. With Normal there is none.
    void Invite(int32_t item, FullSpeachBubbleEffect::Type how);

private:
    void LoadIcon(const HomeButtonRows::Row& row, int32_t design);
    void Write(const HomeButtonRows::Row& row);

    Ref<Image> Icon;
    Ref<Label> Caption;
    Ref<SceneObject> Notice, Flame;
    Ref<FullSpeachBubbleEffect> Balloon;
    int32_t m_Design = -2;        // whose icon it has; none yet
    Nullable<int64_t> m_Left{-1}; // as it is written
    DESCRIBED(HomeButton);
};
