#pragma once

#include "characters/Monster.h"
#include "engine/values/Vector2Int.h"
#include "puzzle/stage/PuzzleAdapterBase.h"

namespace engine {
class Image;
class Label;
} // namespace engine
class MonsterPlace;
class PuzzleRepelAdapter;
class StageFrame;

// The HUD of a battle in which the player drives a monster off: the monster, its life, the time until it attacks, the
// ally's life and the chain. It follows the state of the battle by itself.
class RepelBattleView : public Component {
public:
    void Show(PuzzleGame& game); // for a new stage
    void OnUpdate() override;
    void OnDisable() override;

    void Play(Monster::Act act, const Callback<>& finished = {}, const Callback<>& blow = {});
    void SetPace(float pace); // speed of the monster's animations
    void ShowHit();
    void ShowLastBlow(); // plays in slow motion
    void ShowAllyHit();
    void FlyToAlly(Vector2Int from, float seconds);

    Ref<SceneObject> GetDisplay(PuzzleAdapterBase::Display display) const;
    void Blink(PuzzleAdapterBase::Display display, bool isOn);

private:
    // A life bar, which also shows how much was just lost.
    struct Life {
        Ref<Image> Now, Delayed;
        float Share = 1;
        void Follow(float share);
    };
    void ShowCharge(const PuzzleRepelAdapter& battle) const;
    Life LifeOf(const Ref<SceneObject>& bar) const;

    Ref<PuzzleGame> mPG;
    Ref<MonsterPlace> Body;
    Ref<StageFrame> Frame;
    Ref<RectTransform> RushPlace;
    Ref<SceneObject> MonsterLife, AllyLife, Tonic, Guide;
    Ref<Image> AttackFill, TonicFill, Charge;
    Ref<Label> MonsterHp, Chain;
    Life m_Monster, m_Ally;
    int32_t m_ShownChain = 0;
    DESCRIBED(RepelBattleView);
};
