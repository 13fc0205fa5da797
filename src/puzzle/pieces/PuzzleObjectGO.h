#pragma once

#include "core/Prelude.h"
#include "engine/async/Callback.h"
#include "engine/objects/Component.h"
#include "engine/ui/PointerHandlers.h"
#include "engine/values/Vector3.h"

namespace Define::Puzzle {
enum class PO_TEMPLATE_KIND : int32_t;
enum class PO_PICFORM : int32_t;
} // namespace Define::Puzzle
namespace engine {
class Animator;
class BoxCollider;
class Light;
class SpriteRenderer;
class TrailRenderer;
} // namespace engine
class PuzzleObject;
class PuzzlePoolObject;

// Shows a piece: where it is, what it does, and what hits it. It passes touches on, and knows no rules. Each is used
// again for other pieces with the same template.
class PuzzleObjectGO : public Component, public PressHandler, public DragHandler, public ClickHandler {
public:
    void OnAwake() override;
    void OnDisable() override;

    // The piece that it shows; none while it waits for the next one.
    PuzzleObject* mLogic = nullptr;
    Define::Puzzle::PO_TEMPLATE_KIND nowTemplateKind{};
    void SetLogic(PuzzleObject* piece);
    void DetachLogic() { mLogic = nullptr; }

    virtual void Init(); // each time that it has got a piece
    virtual void ResetDisplay();
    virtual void Cover(bool /*covered*/) {}
    virtual void ShowHit() {} // its piece has taken a hit, and stays
    virtual void OnBound() {}
    virtual void OnRecycled();
    virtual void ToRecycle();

    // Moves it to its piece, and tells whether it has moved.
    bool UpdatePosition(bool isForce);
    void UpdatePOGO();
    void ChangeBaseSprite(const Text& spriteName);
    void ChangePic(Define::Puzzle::PO_PICFORM) {}

    // By PO_ANIMIDX. The call comes at each end of the clip, until another animation is asked for.
    void ChangeAnime(int32_t animidx, const Callback<Text>& finished, bool force);
    int32_t GetNowAnime() const { return m_Anime; }
    void AnimatorEnable(bool enable);

    void TrailEffect(bool isOn);
    void LightEnable(bool enable, float duration);
    void LightFlush(float onduration, float duration, float offduration);
    void PreSPMixEffect(bool enable);
    void SPSelectEffect(bool enable);
    void ChangeSelectEffect(bool enable);

    void OnPointerDown(PointerEvent& event) override;
    void OnPointerUp(PointerEvent& event) override;
    void OnPointerClick(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;

protected:
    void ResetCollider();
    void ResetModelDisplay(); // of those that have no picture of their own

    Ref<BoxCollider> mCollider;
    Ref<TrailRenderer> mTrailRenderer;
    Ref<Transform> mBaseTransform; // carries the picture; animations move it
    Ref<SpriteRenderer> mBaseSpriteRender;
    Ref<Animator> mAnimator;
    Ref<Light> mLight;

private:
    void OnAnimeEnd();
    void Glow(Ref<PuzzlePoolObject>& effect, bool enable, int32_t key, bool isOnBase);

    Ref<PuzzlePoolObject> mPreSPMixEffect, mSPSelectEffect, mChangeSelectEffect;
    int32_t m_Anime = 0;
    Callback<Text> OnFinishAnimation;
    Vector3 mPosLogicOld;
    DESCRIBED(PuzzleObjectGO);
};
