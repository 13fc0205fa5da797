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

// Shows a piece: where it is, what it does, and what hits it. It passes touches on, and knows no rules. Each is used
// again for other pieces with the same template.
//
// A view with a look of its own has a class that says so: what it shows of its piece in ResetDisplay(), and its own
// animations as a table in FindAnime(). The template finds its parts by their names.
class PuzzleObjectGO : public Component, public PressHandler, public DragHandler, public ClickHandler {
public:
    void OnAwake() override;
    void OnUpdate() override;
    void OnDisable() override;

    // The piece that it shows; none while it waits for the next one.
    PuzzleObject* mLogic = nullptr;
    Define::Puzzle::PO_TEMPLATE_KIND nowTemplateKind{};
    void SetLogic(PuzzleObject* piece);
    void DetachLogic() { mLogic = nullptr; }

    virtual void Init();         // each time that it has got a piece, after its first ResetDisplay
    virtual void ResetDisplay(); // the picture of the piece as it is now
    virtual void Cover(bool /*covered*/) {}
    virtual void ShowHit() {} // its piece has taken a hit, and stays
    virtual void OnBound() {}
    virtual void OnRecycled(); // taken again, with its new piece
    virtual void ToRecycle();  // put away

    const Ref<Transform>& BaseTransform() const { return mBaseTransform; }
    // Moves it to its piece, and tells whether the piece has moved.
    bool UpdatePosition(bool isForce);
    void ChangeBaseSprite(const Text& spriteName);
    Shared<Sprite> ShownPicture() const; // for copies of it
    void ChangePic(Define::Puzzle::PO_PICFORM) {}

    // By PO_ANIMIDX, or by numbers of its own. The call comes at each end of the animation, until another one is asked
    // for. It also comes when the animation is missing, or is cut short because the view is hidden or stopped.
    void ChangeAnime(int32_t animidx, const Callback<Text>& finished, bool force);
    int32_t GetNowAnime() const { return m_Index; }
    void AnimatorEnable(bool enable); // off, it stands still in its plain pose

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
    // None ends at once.
    virtual const PieceAnime* FindAnime(int32_t animidx) const;
    void ResetModelDisplay();            // of those that have no picture of their own: where it is touched
    void SetPose(const PiecePose& pose); // from which the next animation starts
    void ResetCollider();
    void ShowForm(); // the picture that the data of the piece has for its form

    // The objects "Base", "Trail" and "Light" of the template; it may lack any.
    Ref<BoxCollider> mCollider;
    Ref<TrailRenderer> mTrailRenderer;
    Ref<Transform> mBaseTransform; // carries the picture; animations move it
    Ref<SpriteRenderer> mBaseSpriteRender, mLight;
    Color m_Tint = Color::White; // of the picture

private:
    void ShowPose();
    void Emerge();
    void ReportEnd(const PieceAnime* of);
    void Shine(Ref<PuzzlePoolObject>& effect, bool enable, int32_t key, const Ref<Transform>& on);

    const PieceAnime* m_Anime = nullptr; // what plays; none at rest
    int32_t m_Index = 0;
    float m_Seconds = 0;
    PiecePose m_Pose, m_StartPose;
    bool m_IsDone = false;    // it holds its last pose
    bool m_IsEndOwed = false; // whoever asked for the animation still waits
    Callback<Text> OnFinishAnimation;
    Ref<PuzzlePoolObject> mPreSPMixEffect, mSPSelectEffect, mChangeSelectEffect;
    Vector3 mPosLogicOld, m_ShownAt, m_ShownScale;
    float m_LightPower = 1;
    bool m_WasSwapping = false;
    bool m_IsPressed = false;  // by a touch that may become a tap
    bool m_IsHeld = false;     // the finger has it, until the move that follows is over
    bool m_IsEmerging = false; // it comes out of its generator
    DESCRIBED(PuzzleObjectGO);
};
