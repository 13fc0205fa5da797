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

// The moment after all friends have got a present: parcels fly to them, and a basket comes back on the thread.
class FriendsThanks : public Component {
public:
    // The parcels land on these. A tap ends it early.
    Task<> Play(int32_t friends, int32_t acorns, List<Ref<Transform>> faces);

private:
    void Send(const Ref<Transform>& face, int32_t index);
    Task<> CountUp(int32_t num);
    void OnClick_Skip() { m_IsOver = true; }

    Ref<SceneObject> Parcel; // what all of them are copies of
    List<Shared<Sprite>> Parcels = List<Shared<Sprite>>::Empty();
    Ref<CanvasGroup> Curtain;
    Ref<Transform> Basket, Crowd;
    Ref<Label> ReturnGiftNum, Message;
    bool m_IsOver = false;
    DESCRIBED(FriendsThanks);
};
