#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

namespace engine {
class Label;
}
class AvatarIcon;

// The header over another player's island: the name of the host, and the button to return home.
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
