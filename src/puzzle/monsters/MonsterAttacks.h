#pragma once

#include "core/define/Puzzle.h"
#include "engine/async/Steps.h"
#include "puzzle/PuzzleGame.h"
#include "puzzle/pieces/PieceRequests.h"

// How a monster strikes the board. Each strike ends, whatever is missing, and says so once.
//
// Most strikes do the same to one piece after another, and are rows in MonsterAttacksPieces.cpp. Others have an
// operation, which answers after how many seconds it is over.
class MonsterAttacks : public PuzzleConcern {
public:
    using PO_KIND = Define::Puzzle::PO_KIND;

    using PuzzleConcern::PuzzleConcern;

    void Start(PO_KIND attack); // what the stage says that its monster does
    void SetMonsterAttackEffectFinished(bool flg) { m_IsFinished = flg; }
    bool IsFinished() const { return m_IsFinished; }
    void ShowFlash(); // the board glows red

    void Reset() {
        m_IsFinished = true;
        mNeedleMode = NeedleMode::Idle;
    }

    // The monster with the needles aims in one turn, and shoots in the next.
    enum class NeedleMode { Idle, Targeting, Attacking } mNeedleMode = NeedleMode::Idle;

private:
    struct Attack {
        PO_KIND Kind;
        float (MonsterAttacks::*Act)();
        bool IsQuiet; // it shakes the board by itself, or not at all
    };
    static const Attack& Find(PO_KIND attack);
    static constexpr float BySelf = -1; // it tells by itself when it is over

    float HitPieces(); // as the row of the attack says
    float HitBlocks(); // four pieces become one

    // Lines up from a piece, and whole columns
    float Somersault();
    float PoisonSomersault();
    float FadeTailSlam();
    float PhantomDive();
    float Thunder();
    float LightningPillar();
    // Rows
    float ThunderBolt();
    float TailWhip();
    float AngryBeam();
    float IceBreathHorizontal();
    // Places
    float ThunderBreath();
    float Slime();
    float PowerSlime();
    float Flash();
    // The rest
    float StealSP();
    float Orelize();
    float MeteorStrike();
    float Needle();
    float DragonBug();
    float SupercellStorm();
    float CallGrakk();

    Steps<float> StealAndShuffle(PieceList pieces);
    void changeOre(); // turns pieces here and there to stone
    List<int32_t> RowsWithPieces(int32_t rows) const;
    void Paralyse(const PieceList& pieces);
    float Slimes(PO_KIND kind);

    PO_KIND m_Attack{};
    bool m_IsFinished = true, m_HasFlash = true;
};
