#pragma once

#include "characters/Monster.h"
#include "engine/async/Task.h"
#include "engine/values/Vector2Int.h"
#include "puzzle/stage/PuzzleAdapterBase.h"

namespace engine {
class Image;
class Label;
class RectTransform;
} // namespace engine
class MonsterPlace;
class MonsterQuestInfo;
class PuzzleMonsterQuestAdapter;
class StageFrame;

// The displays of a quest against a monster: its body with its hit points and its count, and the player's attack. They
// follow the quest by themselves; what takes its time is asked for, and answers in any case.
class MonsterQuestView : public Component {
public:
    enum class CatAct { Rest, Attack, KnockDown, Finish, Guard, Firework, Cheer };

    void Show(PuzzleGame& game); // a stage begins, or a phase with goals of its own
    void OnUpdate() override;
    void OnDisable() override; // the displays around it lie as usual again

    void Play(Monster::Act act, const Callback<>& finished = {}, const Callback<>& blow = {});
    void SetPace(float pace);     // of the monster
    Vector3 HeadPosition() const; // among the pieces, as all places here

    void PlayCat(CatAct act);
    bool IsCatActing() const;

    void ShowAtMonster(int32_t effect);
    void ShowLastBlow(); // what the player's cat wears may change it
    void ShowLastHit();
    void ShowAtGauge(int32_t effect);
    void FlyToGauge(Vector2Int from, float seconds);

    void OnClickChargeNow(const Callback<bool>& finished); // true once it is bought
    Ref<SceneObject> GetDisplay(PuzzleAdapterBase::Display display) const;

private:
    PuzzleMonsterQuestAdapter* Quest() const;
    void FollowCount();
    void FollowAttack();
    Vector3 GaugePosition() const;
    Task<> SellCharge(Callback<bool> finished);
    void OnClickAttackButton();
    void OnClickChargeButton();

    Ref<PuzzleGame> mPG;
    int32_t m_ShownTurns = -1;
    float m_Delayed = 1;
    bool m_IsTimerOpen = false, m_IsVisible = true;

    Ref<Label> MonsterName, TurnText, DownTurns;
    Ref<SceneObject> TurnCalm, TurnAlert, BlockDown;
    Ref<Image> GaugeNow, GaugeDelayed; // of the hit points
    Ref<MonsterPlace> Body;
    Ref<RectTransform> RushPlace; // another display, which makes room
    Ref<MonsterQuestInfo> Info;
    Ref<SceneObject> Attack, AttackGauge, AttackFlash, AttackButton, AttackEffect, AttackDisabled;
    Ref<SceneObject> Charge, ChargeEffect;
    Ref<Image> AttackFill;
    Ref<StageFrame> Frame;
    Ref<SceneObject> EffectUnderwater;
    DESCRIBED(MonsterQuestView);
};
