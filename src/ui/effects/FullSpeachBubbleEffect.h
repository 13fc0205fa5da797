#pragma once

#include "core/Prelude.h"
#include "engine/async/Task.h"
#include "engine/objects/Component.h"

namespace engine {
class Image;
class Sprite;
} // namespace engine

// The bubble beside a box that saves something. Once the box is full, it calls the player. Its object has the Animator.
class FullSpeachBubbleEffect : public Component {
public:
    ENUM(Type, int32_t, Normal, FullAppeal, FullIdle);

    // Nobody is called before whoever shows the box has settled, and says so by taking this back.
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
