#pragma once

#include "core/Prelude.h"
#include "engine/async/Task.h"
#include "engine/objects/Component.h"

namespace engine {
class Image;
class Sprite;
} // namespace engine

// The speech bubble beside a box that fills up. When the box is full, the bubble calls the player's attention. Its
// object needs an Animator.
class FullSpeachBubbleEffect : public Component {
public:
    ENUM(Type, int32_t, Normal, FullAppeal, FullIdle);

    // While this is true, the bubble waits. Show sets it; the screen with the box resets it when its own animations
    // have ended.
    static inline Static<bool> ShowAnimationWaitFlg{false};

    void Show(Type type, float delayTime, const Shared<Sprite>& itemSprite = nullptr);

private:
    static Task<> Play(Ref<FullSpeachBubbleEffect> bubble, int32_t show, Type type, float delayTime);
    bool IsLast(int32_t show) const { return show == m_Shows; }

    Ref<Image> Picture, ItemImage;
    Shared<Sprite> NormalSprite, FullSprite;
    Ref<SceneObject> Particle;
    int32_t m_Shows = 0;
    DESCRIBED(FullSpeachBubbleEffect);
};
