#pragma once

#include "core/Prelude.h"
#include "engine/async/Task.h"
#include "engine/objects/Component.h"

namespace engine {
class CanvasGroup;
class Image;
class Label;
class Sprite;
} // namespace engine

// The animation after the player has sent presents to all friends: parcels fly to them, and a basket with acorns comes
// back.
class FriendsThanks : public Component {
public:
    // The parcels fly to "faces". A tap ends the animation early.
    Task<> Play(int32_t friends, int32_t acorns, List<Ref<Transform>> faces);

private:
    void Send(const Ref<Transform>& face, int32_t index);
    Task<> CountUp(int32_t num);
    void OnClick_Skip() { m_IsOver = true; }

    Ref<SceneObject> Parcel; // the template of the parcels
    List<Shared<Sprite>> Parcels = List<Shared<Sprite>>::Empty();
    Ref<CanvasGroup> Curtain;
    Ref<Transform> Basket, Crowd;
    Ref<Label> ReturnGiftNum, Message;
    bool m_IsOver = false;
    DESCRIBED(FriendsThanks);
};
