#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

namespace engine {
class Label;
}
class AvatarIcon;

// Lies over the island of another player: whose it is, and the way home.
class VisitHeader : public Component {
public:
    void Show();
    void Hide();

private:
    void OnClick_ReturnFromFriendIsland();

    Ref<Label> mFriendName;
    Ref<AvatarIcon> AvatarIconControllerFriend;
    DESCRIBED(VisitHeader);
};
