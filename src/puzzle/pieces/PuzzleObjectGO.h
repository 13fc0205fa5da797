#pragma once

#include "core/Prelude.h"
#include "engine/async/Callback.h"
#include "engine/objects/Component.h"
#include "engine/ui/PointerHandlers.h"
#include "engine/values/Color.h"
#include "engine/values/Vector3.h"
#include "puzzle/pieces/PieceAnime.h"

namespace Define::Puzzle {
enum class PO_TEMPLATE_KIND : int32_t;
enum class PO_PICFORM : int32_t;
} // namespace Define::Puzzle
namespace engine {
class BoxCollider;
class Sprite;
class SpriteRenderer;
class TrailRenderer;
} // namespace engine
class PuzzleObject;
class PuzzlePoolObject;

// Shows a piece: its position, its actions and the hits on it. It passes touches on to the game, but knows no rules.
// Views are pooled, and used again for pieces with the same template.
//
// Pieces with a special look have a derived class. It shows the piece in ResetDisplay(), and lists its own animations
// in FindAnime(). The template assigns its parts by their names.
class PuzzleObjectGO : public Component, public PressHandler, public DragHandler, public ClickHandler {
public:
    void OnAwake() override;
    void OnUpdate() override;
    void OnDisable() override;

    // The piece that is shown; null while the view is in the pool.
    PuzzleObject* mLogic = nullptr;
    Define::Puzzle::PO_TEMPLATE_KIND nowTemplateKind{};
    void SetLogic(PuzzleObject* piece);
    void DetachLogic() { mLogic = nullptr; }

    virtual void Init();         // called for each new piece, after its first ResetDisplay
    virtual void ResetDisplay(); // shows the current state of the piece
    virtual void Cover(bool /*covered*/) {}
    virtual void ShowHit() {} // the piece was hit, but stays
    virtual void OnBound() {}
    virtual void OnRecycled(); // called when the view leaves the pool, with its new piece
    virtual void ToRecycle();  // called when the view returns to the pool

    const Ref<Transform>& BaseTransform() const { return mBaseTransform; }
    // Moves the view to its piece, unless a tween moves it. Returns true if the piece has moved, or with isForce.
    bool UpdatePosition(bool isForce);
    void ChangeBaseSprite(const Text& spriteName);
    Shared<Sprite> ShownPicture() const; // for copies of the piece
    void ChangePic(Define::Puzzle::PO_PICFORM) {}

    // Starts an animation, by PO_ANIMIDX or by an index of a derived class. Without force, ignores the call if it is
    // the current one. Calls finished at each end of the animation, until another one is started, and also if the
    // animation doesn't exist, or is cut short because the view is hidden or stopped.
    void ChangeAnime(int32_t animidx, const Callback<Text>& finished, bool force);
    int32_t GetNowAnime() const { return m_Index; }
    void AnimatorEnable(bool enable); // false stops the animation and restores the normal pose

    void TrailEffect(bool isOn);
    // A glow around the piece.
    bool IsLightEnable() const;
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
    // Returns null for animations that don't exist. They end at once.
    virtual const PieceAnime* FindAnime(int32_t animidx) const;
    void ResetModelDisplay();            // sets the touch area to the size of the piece
    void SetPose(const PiecePose& pose); // the next animation starts from this pose
    void ResetCollider();
    void ShowForm(); // shows the sprite for the form of the piece

    // Parts of the template: "Base", "Trail" and "Light". Each may be null.
    Ref<BoxCollider> mCollider;
    Ref<TrailRenderer> mTrailRenderer;
    Ref<Transform> mBaseTransform; // the sprite's parent, moved by the animations
    Ref<SpriteRenderer> mBaseSpriteRender, mLight;
    Color m_Tint = Color::White; // colour of the sprite

private:
    void ShowPose();
    void Emerge();
    void ReportEnd(const PieceAnime* of);
    void Shine(Ref<PuzzlePoolObject>& effect, bool enable, int32_t key, const Ref<Transform>& on);

    const PieceAnime* m_Anime = nullptr; // the current animation, or null
    int32_t m_Index = 0;
    float m_Seconds = 0;
    PiecePose m_Pose, m_StartPose;
    bool m_IsDone = false;    // the animation has ended and holds its last pose
    bool m_IsEndOwed = false; // finished has yet to be called
    Callback<Text> OnFinishAnimation;
    Ref<PuzzlePoolObject> mPreSPMixEffect, mSPSelectEffect, mChangeSelectEffect;
    Vector3 mPosLogicOld, m_ShownAt, m_ShownScale;
    float m_LightPower = 1;
    bool m_WasSwapping = false;
    bool m_IsPressed = false;  // by a touch that may become a tap
    bool m_IsHeld = false;     // held by the finger, until the following move is over
    bool m_IsEmerging = false; // coming out of its generator
    DESCRIBED(PuzzleObjectGO);
};
