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

// A copy of a piece that moves by itself, while the piece is gone already or has become something else.
//     copy->CopyFromPOGO(*piece.mGO);
//     copy->Fly({{.Seconds = 0.3f, .Anime = POEFFECT_ANIMIDX::FLOAT}, {.Seconds = 0.7f, .To = icon}});
class POGOEffect : public PuzzlePoolObject {
public:
    using POEFFECT_ANIMIDX = Define::Anime::POEFFECT_ANIMIDX;
    using Event = Callback<Ref<SceneObject>>;
    static constexpr int32_t SortingOrder = 4001; // over all pieces

    // A part of a flight. What is left out stays as it is.
    struct Leg {
        float Seconds = 0;
        POEFFECT_ANIMIDX Anime = POEFFECT_ANIMIDX::NONE; // begins with it
        Nullable<Vector3> To;                            // in the space of its parent
        Vector3 Bend;                                    // how far the middle of the way lies off the straight line
        Ease Speed = Ease::InOutSine;
        float (*Curved)(float share) = nullptr; // in its place
        float Scale = 0;                        // at its end, in sizes of the piece
        float Turn = 0;                         // by so many degrees
        bool Trail = false;
    };

    void Init(int32_t key, const Shared<PuzzleEffectPool>& pool, const Finish& finishcb) override;
    void OnUpdate() override;

    // Its look and its place. In place of the look there may be a glow.
    void CopyFromPOGO(PuzzleObjectGO& pgo, bool insteadeffect = false, bool shadow = false);
    // The same of a single picture, wherever it stands.
    void CopyFromPicture(const SpriteRenderer& picture);
    void SetDisplay(const Shared<Sprite>& baseSprite);
    // The handler hears of the end once, also when it is missing.
    void ChangeAnime(POEFFECT_ANIMIDX animidx, const Event& cb = {}, bool force = false);
    int32_t GetNowAnime() const { return m_Anime ? m_Anime->Index : 0; }
    void TrailEffect(bool enable);
    // It ends with the last leg.
    void Fly(std::initializer_list<Leg> legs);

protected:
    bool EndsByItself() const override { return true; }
    void OnEnd() override;

private:
    void Play(float seconds);
    void ShowPose(const PiecePose& pose);
    void BeginLeg();
    void FlyOn(float seconds);

    Ref<Transform> Base; // carries the pictures; animations move it
    Ref<SpriteRenderer> Picture, Shadow;
    Ref<SceneObject> Instead; // the glow
    Ref<ParticleSystem> Trail;
    Shared<Sprite> SpriteCollect; // in place of the piece's own picture
    bool KeepsLook = false;       // it always looks as its template does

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
