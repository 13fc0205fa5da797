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

// The displays of a monster that is driven off: its body and life, the time until it hits, the life of the ally, and
// the chain. They follow the battle by themselves.
class RepelBattleView : public Component {
public:
    void Show(PuzzleGame& game); // a stage begins
    void OnUpdate() override;
    void OnDisable() override;

    void Play(Monster::Act act, const Callback<>& finished = {}, const Callback<>& blow = {});
    void SetPace(float pace); // of the monster
    void ShowHit();
    void ShowLastBlow(); // the game stands still for it
    void ShowAllyHit();
    void FlyToAlly(Vector2Int from, float seconds);

    Ref<SceneObject> GetDisplay(PuzzleAdapterBase::Display display) const;
    void Blink(PuzzleAdapterBase::Display display, bool isOn);

private:
    // A bar that shows too how much has just been lost.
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
