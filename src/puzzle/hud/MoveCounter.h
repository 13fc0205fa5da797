#pragma once

#include "core/Prelude.h"
#include "engine/async/Callback.h"
#include "engine/objects/Component.h"
#include "engine/values/Color.h"

namespace engine {
class Label;
}

// The moves that are left.
class MoveCounter : public Component {
public:
    void OnAwake() override;

    void UpdateMoveNum(int32_t num);
    void ShowInfinity(); // the stage has no limit
    Ref<SceneObject> GetMoveNum() const;

    // Moves come: the counter flares up, and the first call lets it count them.
    void PlayMovePlusAnimeEffect(const Callback<>& gain, const Callback<>& finished);
    void MakeEfCount(int32_t recovery); // "+3" rises from it
    void MoveNumBonusAnim(bool isOn);   // it pulses while moves turn into pieces

private:
    Ref<Label> m_MoveLimit;
    Ref<SceneObject> m_MovePlusEffect;
    Color mMoveNumBaseColor;
    int32_t mOldMoveNum = -1;
    bool m_IsPulsing = false;
    DESCRIBED(MoveCounter);
};

// What rises from a counter that gets more, or loses some.
class Ef_Count : public Component {
public:
    void Init(int32_t recovery);

private:
    Ref<Label> m_RecoveryText;
    DESCRIBED(Ef_Count);
};
