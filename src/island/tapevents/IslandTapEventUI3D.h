#pragma once

#include "core/Prelude.h"
#include "engine/async/Routine.h"
#include "engine/objects/SceneObject.h"

namespace engine {
class Animator;
class BoxCollider;
class Sprite;
class SpriteRenderer;
class TextRenderer;
} // namespace engine
class IslandTapEventController;

// The mark over a find of the island: shows what it gives, or how long it takes until there is something again. It
// faces the viewer, and shows and hides the monster below it.
class IslandTapEventUI3D : public Component {
public:
    ENUM(EMPTYOPENANIMREQUEST, int32_t, NONE, OPEN, DELAY_OPEN);

    int32_t TapEventID = -1;
    EMPTYOPENANIMREQUEST EmptyOpenAnimRequest{}; // the animation for when its empty side shows next

    void Init(int32_t id, const Ref<IslandTapEventController>& spot);
    void SetEmptyOpenAnim(EMPTYOPENANIMREQUEST request);
    void ViewGetItem() { StartRoutine(StartGetItem()); } // lets the received item fly up
    const Ref<SceneObject>& GetFillObject() const { return FillObject; }
    bool IsEmpty() const { return isEmpty; }

    void OnLateUpdate() override;

private:
    Routine StartGetItem();
    void InitItemIcon();
    void ShowIcon(const Shared<Sprite>& icon);
    void FaceViewer();
    bool IsIconShown() const;
    void Show(bool isShown);
    void Turn(bool toEmpty);
    void ShowMonster(bool isShown);
    void TellTime();

    Ref<SceneObject> EmptyObject, FillObject;
    Ref<BoxCollider> EmptyBoxCollider, FillBoxCollider;
    Ref<Animator> EmptyAnim;
    Ref<TextRenderer> EmptyTimeText, ItemIconText, GetItemText;
    Ref<SpriteRenderer> ItemIconRender, ItemBgRender, GetItemRender;
    Ref<SceneObject> RareEffect1, RareEffect2; // for rare rewards, and for the rarest
    Ref<SceneObject> GetItemObject;
    Ref<Animator> GetItemAnim;

    Ref<IslandTapEventController> m_Spot;
    bool isEmpty = false;
    int64_t m_Left = -1; // the seconds that are shown; -1 for none
    DESCRIBED(IslandTapEventUI3D);
};
