#include "characters/PuzzleRepelMonster.h"

#include "assets/SoundManager.h"
#include "characters/MonsterModel.h"
#include "engine/anim/Animator.h"
#include "engine/anim/AnimatorController.h"
#include "engine/describe/Operation.h"
#include "engine/draw/ParticleSystem.h"
#include "engine/sound/SoundClip.h"
#include "engine/tween/GraphicTweens.h"
#include "engine/tween/Tweens.h"
#include "engine/ui/Graphic.h"

COMPONENT(PuzzleRepelMonster, BASE(Monster), FIELD_AS(m_Model, "Model"), FIELD(AttackEffectList), FIELD(SE),
          OPERATION(PlaySE2));

bool PuzzleRepelMonster::HasState(const Text& name) const {
    const Shared<AnimatorController>& states = m_Animator ? m_Animator->Controller() : nullptr;
    if (!states || states->Layers.IsEmpty()) return false;
    for (const ControllerState& state : states->Layers[0].States)
        if (state.Name == name) return true;
    return false;
}

Monster::Motion PuzzleRepelMonster::MotionOf(Act act) {
    Motion motion = Monster::MotionOf(act);
    const MonsterModel* model = MonsterModel::Find(m_Model);
    if (!model || HasState(motion.State)) return motion;
    motion.State = model->StateFor(act, m_Game);
    if (act == Act::Down || act == Act::Repel || act == Act::RepelIdle) motion.Speed = model->Speed;
    return motion;
}

void PuzzleRepelMonster::OnBegin(Act act) {
    SetForm(act == Act::Attack);
    if (act != Act::FadeIdle) Show(act == Act::Fade ? 0 : 1);
}

// Starts the effects of an attack, or stops them.
void PuzzleRepelMonster::SetForm(bool isAngry) {
    const int32_t attack = ++m_Attacks;
    for (const Ref<ParticleSystem>& effect : AttackEffectList)
        if (effect) effect->Stop();
    if (!isAngry) return;
    for (const MonsterGlow& glow : MonsterGlows()) {
        if (glow.Model != m_Model || glow.Effect >= AttackEffectList.Count()) continue;
        const auto later = [this, attack, glow](float seconds, void (ParticleSystem::*act)()) {
            CallAfter(this, seconds, [this, attack, glow, act] {
                const Ref<ParticleSystem>& effect = AttackEffectList[glow.Effect];
                if (attack == m_Attacks && effect) (effect.Get()->*act)();
            });
        };
        later(glow.From, &ParticleSystem::Play);
        if (glow.Until > 0) later(glow.Until, &ParticleSystem::Stop);
    }
}

void PuzzleRepelMonster::Show(float opacity) {
    const Ref<Graphic> picture = GetComponent<Graphic>();
    if (!picture || std::exchange(m_Opacity, opacity) == opacity) return;
    KillTweens(picture);
    TweenAlpha(picture, opacity, opacity < 1 ? 0.5f : 0.3f);
}

void PuzzleRepelMonster::PlaySE2(const OperationValue& sound) const {
    if (sound.Integer < 0 || sound.Integer >= SE.Count() || !SE[sound.Integer]) return;
    SoundManager::Instance()->Play(SE[sound.Integer], SoundManager::EffectPort(sound.String), 127, sound.Float);
}
