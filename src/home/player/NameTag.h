#pragma once

#include "core/Prelude.h"
#include "engine/async/Task.h"
#include "engine/objects/Component.h"

namespace engine {
class Image;
class Label;
class RectTransform;
} // namespace engine
class AvatarFriendIslandController;

// The name over another player's cat on the island. Its icon shows what a tap does: open the profile, or send a friend
// the present of the day.
class NameTag : public Component {
public:
    ENUM(Mode, int32_t, None, Talk, Present);

    static void Create(const Ref<AvatarFriendIslandController>& cat, bool isFriend);
    void OnClick_Name();
    Mode GetMode() const { return mMode; }

    void OnUpdate() override;
    void OnLateUpdate() override;

private:
    void Init(const Ref<AvatarFriendIslandController>& cat, bool isFriend);
    void ShowCrystal();
    void ChooseMode();
    Task<> Act();
    Task<> SendPresent();
    Task<> HandOver();
    Task<> GetThanks();   // delivers the present, and lets the friend's cat say thanks
    Vector3 Head() const; // the world position of the cat's head
    bool IsShown() const;
    float Below(Vector2 at) const; // how far the tag must move down there to cover none that is higher

    Ref<RectTransform> Window; // the parent of everything visible
    Ref<Label> TextName, RirePowerText;
    Ref<SceneObject> RirePowerBlock, IconFriendRoot, IconPresentRoot;
    Ref<Image> CrystalImage;        // the last crystal that this player has completed
    Ref<SceneObject> Delivery;      // the present that flies to the cat
    float OffsetY = 1.8f;           // above the cat's feet
    float m_Height = 0, m_Down = 0; // its place above the cat, and how far it is moved down from there

    Ref<AvatarFriendIslandController> Target;
    bool IsFriend = false;
    Mode mMode = Mode::None;
    bool isPlayingClickAction = false;
    DESCRIBED(NameTag);
};
