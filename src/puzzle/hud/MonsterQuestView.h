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

// The HUD of a quest against a monster: the monster with its hit points and its countdown, and the player's attack. It
// follows the state of the quest by itself. Methods with a callback call it in any case.
class MonsterQuestView : public Component {
public:
    enum class CatAct { Rest, Attack, KnockDown, Finish, Guard, Firework, Cheer };

    void Show(PuzzleGame& game); // for a new stage, or a phase with its own goals
    void OnUpdate() override;
    void OnDisable() override; // moves the HUD of the rush back to its usual place

    void Play(Monster::Act act, const Callback<>& finished = {}, const Callback<>& blow = {});
    void SetPace(float pace);     // speed of the monster's animations
    Vector3 HeadPosition() const; // in the space of the pieces, like all positions here

    void PlayCat(CatAct act);
    bool IsCatActing() const;

    void ShowAtMonster(int32_t effect);
    void ShowLastBlow(); // some outfits of the player's cat replace this effect
    void ShowLastHit();
    void ShowAtGauge(int32_t effect);
    void FlyToGauge(Vector2Int from, float seconds);

    void OnClickChargeNow(const Callback<bool>& finished); // calls finished with true if the player has bought a charge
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
    Ref<Image> GaugeNow, GaugeDelayed; // for the hit points
    Ref<MonsterPlace> Body;
    Ref<RectTransform> RushPlace; // the HUD of the rush, which makes room for the monster
    Ref<MonsterQuestInfo> Info;
    Ref<SceneObject> Attack, AttackGauge, AttackFlash, AttackButton, AttackEffect, AttackDisabled;
    Ref<SceneObject> Charge, ChargeEffect;
    Ref<Image> AttackFill;
    Ref<StageFrame> Frame;
    Ref<SceneObject> EffectUnderwater;
    DESCRIBED(MonsterQuestView);
};
