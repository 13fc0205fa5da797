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

// The panel beside the lists of the friends' dialog. It shows the cat and the medals of the player who was tapped last.
class FriendPanel : public Component {
public:
    using Row = Shared<TableFriendListViewData>;

    void Show(const Row& row); // null clears the panel
    const Row& Shown() const { return m_Row; }
    void WindWool(int32_t friends); // the ball of wool grows with the number of friends
    void OnEnable() override { StartRoutine(PlayWithWool()); }

private:
    Routine PlayWithWool();
    Task<> ShowMedals(Text friendId);
    void Drop();
    void PutAway();

    Ref<AvatarPicture> Picture;
    Ref<Transform> Photo, WallPaperRoot;
    Ref<Transform> Former; // the previous photograph, while it slides away
    Ref<Transform> Paw, WoolBall;
    Ref<UnitMedalHorizontalViewController> Medals;
    Ref<Label> PlayerName;
    Ref<SceneObject> IconUnknown, ButtonVisit, ButtonDelete;
    Row m_Row;
    DESCRIBED(FriendPanel);
};
