#pragma once

#include "core/Prelude.h"
#include "engine/async/Routine.h"
#include "engine/async/Task.h"
#include "engine/objects/Component.h"

namespace engine {
class Label;
}
class AvatarPicture;
class UnitMedalHorizontalViewController;
struct TableFriendListViewData;

// Beside the lists of the friends' dialog: the cat of the player who was tapped last, and the medals.
class FriendPanel : public Component {
public:
    using Row = Shared<TableFriendListViewData>;

    void Show(const Row& row); // or none
    const Row& Shown() const { return m_Row; }
    void WindWool(int32_t friends); // the ball grows with them
    void OnEnable() override { StartRoutine(PlayWithWool()); }

private:
    Routine PlayWithWool();
    Task<> ShowMedals(Text friendId);
    void Drop();
    void PutAway();

    Ref<AvatarPicture> Picture;
    Ref<Transform> Photo, WallPaperRoot;
    Ref<Transform> Former; // the photograph that makes way
    Ref<Transform> Paw, WoolBall;
    Ref<UnitMedalHorizontalViewController> Medals;
    Ref<Label> PlayerName;
    Ref<SceneObject> IconUnknown, ButtonVisit, ButtonDelete;
    Row m_Row;
    DESCRIBED(FriendPanel);
};
