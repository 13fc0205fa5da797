/*
 * Runs one attack at a time: Start stores its kind, finds its row in a table and calls the method
 * named there, then adds the shake and the red glow. The method returns how many seconds the
 * attack lasts, and a delayed step sets the finished flag after that time. An attack that returns
 * BySelf sets the flag itself. HitPieces and HitBlocks serve many kinds and read m_Attack to find
 * their own row, so the kind must be stored before the call.
 */
#include "puzzle/monsters/MonsterAttacks.h"

#include "core/define/PieceKind.h"
#include "engine/draw/TileMap.h"
#include "engine/files/Log.h"
#include "engine/tween/Tweens.h"
#include "engine/tween/ValueMotion.h"
#include "engine/values/Error.h"
#include "puzzle/board/BoardLayout.h"
#include "puzzle/effects/BoardCamera.h"
#include "puzzle/monsters/AttackSteps.h"
#include "puzzle/stage/PuzzleAdapterBase.h"
#include "session/StageContext.h"

using K = Define::Puzzle::PO_KIND;

const MonsterAttacks::Attack& MonsterAttacks::Find(K attack) {
    using A = MonsterAttacks;
    static constexpr Attack Others = {K::NONE, &A::HitPieces, false};
    // A kind mapped to HitBlocks also needs a row in BlockAttacks, because HitBlocks dereferences
    // its search result without a check.
    static constexpr Attack Attacks[] = {
        {K::SOMERSAULT, &A::Somersault, false},
        {K::POISON_SOMERSAULT, &A::PoisonSomersault, false},
        {K::FADE_TAIL_SLAM, &A::FadeTailSlam, false},
        {K::PHANTOM_DIVE, &A::PhantomDive, false},
        {K::THUNDER, &A::Thunder, false},
        {K::LIGHTNING_PILLAR, &A::LightningPillar, false},
        {K::THUNDER_BOLT, &A::ThunderBolt, false},
        {K::TAIL_WHIP, &A::TailWhip, false},
        {K::FIREWORKS, &A::TailWhip, false},
        {K::ANGRY_BEAM, &A::AngryBeam, false},
        {K::ICE_BREATH_HORIZONTAL, &A::IceBreathHorizontal, false},
        {K::THUNDER_BREATH, &A::ThunderBreath, false},
        {K::SNOW_BALL, &A::HitBlocks, false},
        {K::SNOW_MAN, &A::HitBlocks, false},
        {K::SLIME_BULLET, &A::HitBlocks, false},
        {K::MEGA_ROCK_FALL, &A::HitBlocks, true},
        {K::WATER_VORTEX, &A::HitBlocks, true},
        {K::SLIME, &A::Slime, false},
        {K::POWER_SLIME, &A::PowerSlime, false},
        {K::FLASH, &A::Flash, false},
        {K::STEAL_SP, &A::StealSP, false},
        {K::ORELIZE, &A::Orelize, true},
        {K::METEOR, &A::MeteorStrike, true},
        {K::NEEDLE_TARGET, &A::Needle, true},
        {K::DRAGON_BUG, &A::DragonBug, false},
        {K::SUPERCELL_STORM, &A::SupercellStorm, false},
        {K::GRAKK, &A::CallGrakk, true},
    };
    const Attack* found = std::ranges::find(Attacks, attack, &Attack::Kind);
    return found == std::end(Attacks) ? Others : *found;
}

void MonsterAttacks::Start(K attack) {
    // Cleared before the method runs, so that an attack that reports its own end is not
    // overwritten afterwards.
    SetMonsterAttackEffectFinished(false);
    m_Attack = attack;
    m_HasFlash = attack != K::WATER_VORTEX;
    const Attack& row = Find(attack);
    // Stays 0 if the method throws, so the end is still scheduled and the turn is not left
    // waiting.
    float seconds = 0;
    try {
        seconds = (this->*row.Act)();
    } catch (const std::exception&) { // the turn must continue
        Log::Error(std::string("A monster attacks: ") + DescribeError(std::current_exception()));
    }
    if (!row.IsQuiet) mPG.Camera->BoardShake(1, 40, 0);
    if (m_HasFlash) ShowFlash();
    if (seconds != BySelf) AttackSteps::Later(mPG, seconds, [this] { SetMonsterAttackEffectFinished(true); });
}

void MonsterAttacks::ShowFlash() {
    const Ref<TileMap> tiles = mPG.Layout->mBgTileMap;
    if (!tiles || GetStageContext().PuzzleSkip) return;
    // A glow that is still fading would otherwise go on writing its own colour over the new one.
    KillTweens(tiles);
    tiles->SetColor({1, 0, 0, 1});
    TweenTo(
        tiles, mPG.PuzzleAdapter->BgGridColor(), 1, [tiles] { return tiles->GetColor(); },
        [tiles](Color c) { tiles->SetColor(c); });
}
