#pragma once

#include "core/define/Puzzle.h"
#include "engine/async/Steps.h"
#include "puzzle/PuzzleGame.h"
#include "puzzle/pieces/PieceRequests.h"

// The attacks of monsters on the board. Each attack ends, whatever is missing, and reports its end once.
//
// Most attacks do the same to one piece after another, and are rows in MonsterAttacksPieces.cpp. The others have a
// method of their own, which returns the attack's duration in seconds.
class MonsterAttacks : public PuzzleConcern {
public:
    using PO_KIND = Define::Puzzle::PO_KIND;

    using PuzzleConcern::PuzzleConcern;

    void Start(PO_KIND attack); // attack comes from the data of the stage
    void SetMonsterAttackEffectFinished(bool flg) { m_IsFinished = flg; }
    bool IsFinished() const { return m_IsFinished; }
    void ShowFlash(); // makes the board glow red

    void Reset() {
        m_IsFinished = true;
        mNeedleMode = NeedleMode::Idle;
    }

    // The monster with needles aims in one turn and shoots in the next.
    enum class NeedleMode { Idle, Targeting, Attacking } mNeedleMode = NeedleMode::Idle;

private:
    struct Attack {
        PO_KIND Kind;
        float (MonsterAttacks::*Act)();
        bool IsQuiet; // the attack shakes the board itself, or not at all
    };
    static const Attack& Find(PO_KIND attack);
    static constexpr float BySelf = -1; // for attacks that report their end themselves

    float HitPieces(); // attacks single pieces, as described by the attack's row
    float HitBlocks(); // turns blocks of four pieces into one piece

    // Attacks on whole columns, or on the cells above a piece
    float Somersault();
    float PoisonSomersault();
    float FadeTailSlam();
    float PhantomDive();
    float Thunder();
    float LightningPillar();
    // Attacks on rows
    float ThunderBolt();
    float TailWhip();
    float AngryBeam();
    float IceBreathHorizontal();
    // Attacks on areas
    float ThunderBreath();
    float Slime();
    float PowerSlime();
    float Flash();
    // Other attacks
    float StealSP();
    float Orelize();
    float MeteorStrike();
    float Needle();
    float DragonBug();
    float SupercellStorm();
    float CallGrakk();

    Steps<float> StealAndShuffle(PieceList pieces);
    void changeOre(); // turns random pieces to stone
    List<int32_t> RowsWithPieces(int32_t rows) const;
    void Paralyse(const PieceList& pieces);
    float Slimes(PO_KIND kind);

    PO_KIND m_Attack{};
    bool m_IsFinished = true, m_HasFlash = true;
};
