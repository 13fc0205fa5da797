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

// The name over another player's cat on the island. Its mark says what a tap does: it opens the profile, or sends a
// friend the present of the day.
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
    Task<> GetThanks();   // hands the present over, and lets the friend's cat answer
    Vector3 Head() const; // of the cat, in the scene
    bool IsShown() const;
    float Below(Vector2 at) const; // how far it has to go down there, so that it covers no higher one

    Ref<RectTransform> Window; // with all that shows
    Ref<Label> TextName, RirePowerText;
    Ref<SceneObject> RirePowerBlock, IconFriendRoot, IconPresentRoot;
    Ref<Image> CrystalImage;        // the last one that this player has completed
    Ref<SceneObject> Delivery;      // the present on its way to the cat
    float OffsetY = 1.8f;           // over the cat's feet
    float m_Height = 0, m_Down = 0; // where it would hang, and how far below that it does

    Ref<AvatarFriendIslandController> Target;
    bool IsFriend = false;
    Mode mMode = Mode::None;
    bool isPlayingClickAction = false;
    DESCRIBED(NameTag);
};
