#pragma once

#include "engine/values/Vector2Int.h"
#include "puzzle/pieces/PuzzleObjectGO.h"

// The view of a character that acts on the board: it comes in, takes hits, and leaves. Its animations go by names,
// "in", "idle", "hit", "death" and "out"; a class with others lists them in Animes().
class PuzzleObjectGOActionBase : public PuzzleObjectGO {
public:
    ENUM(DIR, int32_t, LEFT, RIGHT, UP, DOWN);

    DIR Direction = DIR::LEFT;
    bool IsMoveActionInThisTurn = false;

    void Init() override;
    void ResetDisplay() override { ResetModelDisplay(); }

    void Idle();
    void Hit();
    void Damage();
    void Die(PuzzleObject* po);
    void Erase(PuzzleObject* po);
    void SetDirection(DIR direction);
    Vector2Int movePos(Vector2Int cell, DIR direction); // where a step leads

    // The call comes at its end, or at once when there is no such animation.
    void PlayState(std::string_view name, const Callback<Text>& finished = {});

protected:
    virtual void OnInit() {}
    virtual void OnHit() {}
    virtual void OnDamage() {}
    virtual void OnDie(PuzzleObject* /*po*/) {}
    virtual void OnErase(PuzzleObject* /*po*/) {}
    virtual const std::vector<PieceAnime>& Animes() const { return States(); }
    static const std::vector<PieceAnime>& States(); // with indices up to 5

    const PieceAnime* FindAnime(int32_t animidx) const final;

    Ref<Transform> mModel; // turns to where it goes
    int32_t moveDistance = 1;
    List<Vector3> PosPerDir = List<Vector3>::Empty(), RotPerDir = List<Vector3>::Empty(); // by DIR

private:
    DESCRIBED(PuzzleObjectGOActionBase);
};
