/*
 * Plays an acting character's life as a chain of named animations, in which the end of one starts
 * the next step. Init() and Hit() fall back to idling, while Die() goes on to Erase() and the
 * closing animation. PlayState() turns a name into an index from Animes(), and FindAnime()
 * searches the same list by that index. Derived classes add their own part in the hooks.
 */
#include "puzzle/pieces/PuzzleObjectGOActionBase.h"

#include "engine/objects/Transform.h"
#include "puzzle/pieces/PuzzleObject.h"

COMPONENT(PuzzleObjectGOActionBase, BASE(PuzzleObjectGO), FIELD_AS(mModel, "Model"), FIELD(moveDistance),
          FIELD(PosPerDir), FIELD(RotPerDir));

const std::vector<PieceAnime>& PuzzleObjectGOActionBase::States() {
    // Static, because the base class holds a pointer to the current animation. A list from an
    // override of Animes() has to live as long.
    static const std::vector<PieceAnime> states = {
        {1,
         "in",
         false,
         {{0, {{0, 1.2f}, {0.9f, 1.1f}, 0, 0}},
          {0.22f, {}, Ease::InQuad},
          {0.28f, PiecePose::Squashed(0.18f)},
          {0.4f, {}}}},
        {2, "idle", true, {{0.6f, PiecePose::Squashed(0.04f)}, {1.2f, {}}}},
        {3, "hit", false, {{0.05f, {{0, 0}, {0.86f, 0.86f}, 8}}, {0.13f, {{0, 0}, {1.08f, 1.08f}, -6}}, {0.25f, {}}}},
        {4,
         "death",
         false,
         {{0.1f, {{0, 0.1f}, {1.15f, 1.15f}}}, {0.35f, {{0, -0.1f}, {1.1f, 0.5f}, 12}, Ease::InQuad}}},
        {5, "out", false, {{0.2f, {{0, 0}, {0.2f, 0.2f}, 20, 0}, Ease::InQuad}}},
    };
    return states;
}

const PieceAnime* PuzzleObjectGOActionBase::FindAnime(int32_t animidx) const {
    return PieceAnime::Find(Animes(), animidx);
}

void PuzzleObjectGOActionBase::PlayState(std::string_view name, const Callback<Text>& finished) {
    // Forced, so a second hit restarts "hit" from the beginning.
    for (const PieceAnime& anime : Animes())
        if (anime.Name.View() == name) return ChangeAnime(anime.Index, finished, true);
    // An unknown name still reports its end, so a chain such as death and Erase() goes on without
    // that animation.
    finished(Text(name));
}

void PuzzleObjectGOActionBase::Init() {
    IsMoveActionInThisTurn = false;
    if (mLogic) mLogic->IsActionPiece = true;
    // If there is no "in", Idle() runs at once and thus before OnInit().
    PlayState("in", {this, [this] { Idle(); }});
    OnInit();
}

void PuzzleObjectGOActionBase::Idle() { PlayState("idle"); }

void PuzzleObjectGOActionBase::Hit() {
    OnHit();
    PlayState("hit", {this, [this] { Idle(); }});
}

void PuzzleObjectGOActionBase::Damage() {
    if (mLogic) --mLogic->mHp;
    OnDamage();
}

void PuzzleObjectGOActionBase::Die(PuzzleObject* po) {
    OnDie(po);
    // The plain pointer is held until "death" ends, 0.35 seconds with the default list, and then
    // goes to OnErase().
    PlayState("death", {this, [this, po] { Erase(po); }});
}

void PuzzleObjectGOActionBase::Erase(PuzzleObject* po) {
    PlayState("out");
    OnErase(po);
}

void PuzzleObjectGOActionBase::SetDirection(DIR direction) {
    Direction = direction;
    const auto index = static_cast<int32_t>(direction);
    if (!mModel || index < 0) return;
    // A list too short for this direction leaves that part of the model's pose as it was.
    if (index < PosPerDir.Count()) mModel->SetLocalPosition(PosPerDir[index]);
    if (index < RotPerDir.Count()) mModel->SetLocalEulerAngles(RotPerDir[index]);
}

Vector2Int PuzzleObjectGOActionBase::movePos(Vector2Int cell, DIR direction) {
    // In the order of DIR. From {3, 4}, UP with a moveDistance of 2 gives {3, 6}; the board's
    // edges are not checked here.
    static constexpr Vector2Int Steps[] = {{-1, 0}, {1, 0}, {0, 1}, {0, -1}};
    Direction = direction;
    // A negative value becomes a huge index, so it fails the range check too and the cell is
    // returned unchanged.
    const auto index = static_cast<size_t>(direction);
    return index < std::size(Steps) ? cell + Steps[index] * moveDistance : cell;
}
