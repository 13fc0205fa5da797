#pragma once

#include "core/define/Item.h"
#include "engine/async/Callback.h"
#include "engine/objects/Component.h"
#include "engine/tween/Tween.h"

namespace engine {
class Image;
class Label;
} // namespace engine

// A button for one kind of booster, with its picture, the player's number of them, and the time left for unlimited
// ones:
//     icon->SetData(BoosterId::BoosterBomb, {this, &BoosterRow::Choose});
class BoosterIcon : public Component {
public:
    using BoosterId = Define::Item::BoosterId;
    using Clicked = Callback<BoosterId, const Ref<BoosterIcon>&>;

    void SetData(BoosterId booster, const Clicked& clicked = {}, bool showsTimer = true);
    void SetClickCb(const Clicked& clicked) { mOnClickCb = clicked; }
    BoosterId mBoosterId{};

    // Shows what the player has now. If animates is true, an increased number is celebrated; with isForced, any number
    // is. "finished" is always called.
    void UpdateDisplay(bool animates, bool isForced = false, const Callback<>& finished = {});
    bool IsAnimePlaying() const { return m_IsCelebrating; }
    void DisableNumEffect(); // ends the celebration

    void SetLock(bool isLocked);
    void SetTutorialDisable(); // grey, but without the lock icon
    void SetChosen(bool isChosen);
    // Drops in the clock of a booster with a time limit. Returns false if there is none.
    bool StartTimerBirthAnimation(float delay);

    void OnUpdate() override;
    void OnDisable() override;

private:
    void OnClick_Btn() { mOnClickCb(mBoosterId, GetSelf()); }
    Ref<BoosterIcon> GetSelf() { return Ref<BoosterIcon>(this); }
    bool IsLocked() const;
    void ShowTime();
    void Celebrate(const Callback<>& finished);

    Ref<Image> Icon, Timer; // Timer is filled according to the remaining time
    Ref<Label> Num, InfinityTime;
    Ref<SceneObject> Lock, NumBack, Plus, Infinity, CheckMark, NumEffect;

    Clicked mOnClickCb;
    bool m_ShowsTimer = true, m_IsCelebrating = false;
    int32_t m_LastNum = -1;      // -1 before the first update
    int64_t m_ShownSeconds = -1; // -1 forces an update
    Tween m_Effect;
    Callback<> m_Celebrated;

    DESCRIBED(BoosterIcon);
};
