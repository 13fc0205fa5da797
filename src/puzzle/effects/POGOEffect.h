#pragma once

#include "core/define/Anime.h"
#include "engine/tween/Ease.h"
#include "engine/values/Nullable.h"
#include "engine/values/Vector3.h"
#include "puzzle/effects/PuzzlePoolObject.h"
#include "puzzle/pieces/PieceAnime.h"

#include <initializer_list>
#include <vector>

namespace engine {
class ParticleSystem;
class Sprite;
class SpriteRenderer;
} // namespace engine
class PuzzleGame;
class PuzzleObjectGO;

// A copy of a piece that is animated by itself, after the piece has gone or has become another one.
//     copy->CopyFromPOGO(*piece.mGO);
//     copy->Fly({{.Seconds = 0.3f, .Anime = POEFFECT_ANIMIDX::FLOAT}, {.Seconds = 0.7f, .To = icon}});
class POGOEffect : public PuzzlePoolObject {
public:
    using POEFFECT_ANIMIDX = Define::Anime::POEFFECT_ANIMIDX;
    using Event = Callback<Ref<SceneObject>>;
    static constexpr int32_t SortingOrder = 4001; // in front of all pieces

    // A part of a flight. What a leg doesn't set stays unchanged.
    struct Leg {
        float Seconds = 0;
        POEFFECT_ANIMIDX Anime = POEFFECT_ANIMIDX::NONE; // starts with the leg
        Nullable<Vector3> To;                            // the destination, in the space of the parent
        Vector3 Bend;                                    // how far the middle of the path is off the straight line
        Ease Speed = Ease::InOutSine;
        float (*Curved)(float share) = nullptr; // replaces Speed
        float Scale = 0;                        // at the end of the leg, relative to the size of the piece
        float Turn = 0;                         // rotation in degrees
        bool Trail = false;
    };

    void Init(int32_t key, const Shared<PuzzleEffectPool>& pool, const Finish& finishcb) override;
    void OnUpdate() override;

    // Copies the look and the position of a piece. With insteadeffect, shows a glow in place of the piece.
    void CopyFromPOGO(PuzzleObjectGO& pgo, bool insteadeffect = false, bool shadow = false);
    // Copies the look and the position of a single sprite. Its parent may be any object.
    void CopyFromPicture(const SpriteRenderer& picture);
    void SetDisplay(const Shared<Sprite>& baseSprite);
    // Starts an animation. The callback is called once, at its end, or at once if the animation doesn't exist. Without
    // force, ignores the call and its callback if the animation is already playing.
    void ChangeAnime(POEFFECT_ANIMIDX animidx, const Event& cb = {}, bool force = false);
    int32_t GetNowAnime() const { return m_Anime ? m_Anime->Index : 0; }
    void TrailEffect(bool enable);
    // Flies along these legs. The effect ends after the last one.
    void Fly(std::initializer_list<Leg> legs);

protected:
    bool EndsByItself() const override { return true; }
    void OnEnd() override;

private:
    void Play(float seconds);
    void ShowPose(const PiecePose& pose);
    void BeginLeg();
    void FlyOn(float seconds);

    Ref<Transform> Base; // parent of the sprites, moved by the animations
    Ref<SpriteRenderer> Picture, Shadow;
    Ref<SceneObject> Instead; // the glow
    Ref<ParticleSystem> Trail;
    Shared<Sprite> SpriteCollect; // replaces the piece's own sprite
    bool KeepsLook = false;       // the sprite of the template is kept

    const PieceAnime* m_Anime = nullptr;
    float m_AnimeSeconds = 0;
    PiecePose m_Pose, m_StartPose;
    Event m_AnimeEnded;

    std::vector<Leg> m_Legs;
    size_t m_Leg = 0;
    float m_LegSeconds = 0;
    Vector3 m_From, m_Size{1, 1, 1};
    float m_FromScale = 1, m_FromTurn = 0;
    DESCRIBED(POGOEffect);
};
