#pragma once

#include "core/Prelude.h"
#include "engine/async/Callback.h"
#include "engine/objects/Component.h"
#include "engine/values/Color.h"

namespace engine {
class Label;
}

// Shows how many moves are left.
class MoveCounter : public Component {
public:
    void OnAwake() override;

    void UpdateMoveNum(int32_t num);
    void ShowInfinity(); // for a stage without a limit
    Ref<SceneObject> GetMoveNum() const;

    // Plays the animation for additional moves. Calls gain when the counter should add them, and finished at the end.
    void PlayMovePlusAnimeEffect(const Callback<>& gain, const Callback<>& finished);
    void MakeEfCount(int32_t recovery); // shows a rising "+3"
    void MoveNumBonusAnim(bool isOn);   // makes the number pulse while the remaining moves turn into pieces

private:
    Ref<Label> m_MoveLimit;
    Ref<SceneObject> m_MovePlusEffect;
    Color mMoveNumBaseColor;
    int32_t mOldMoveNum = -1;
    bool m_IsPulsing = false;
    DESCRIBED(MoveCounter);
};

// The number that rises from a counter when it gains or loses something.
class Ef_Count : public Component {
public:
    void Init(int32_t recovery);

private:
    Ref<Label> m_RecoveryText;
    DESCRIBED(Ef_Count);
};
