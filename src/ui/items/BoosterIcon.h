#pragma once

#include "core/define/Item.h"
#include "engine/async/Callback.h"
#include "engine/objects/Component.h"
#include "engine/tween/Tween.h"

namespace engine {
class Image;
class Label;
} // namespace engine

// A button for one kind of booster: its picture, how many the player has, and for how long. Templates are "Like" the
// one of its name.
//     icon->SetData(BoosterId::BoosterBomb, {this, &BoosterRow::Choose});
class BoosterIcon : public Component {
public:
    using BoosterId = Define::Item::BoosterId;
    using Clicked = Callback<BoosterId, const Ref<BoosterIcon>&>;

    void SetData(BoosterId booster, const Clicked& clicked = {}, bool showsTimer = true);
    void SetClickCb(const Clicked& clicked) { mOnClickCb = clicked; }
    BoosterId mBoosterId{};

    // Shows what the player has now. More than before is celebrated if animates, and anything if isForced. The call
    // always comes.
    void UpdateDisplay(bool animates, bool isForced = false, const Callback<>& finished = {});
    bool IsAnimePlaying() const { return m_IsCelebrating; }
    void DisableNumEffect(); // ends the celebration

    void SetLock(bool isLocked);
    void SetTutorialDisable(); // grey, but without a lock
    void SetChosen(bool isChosen);
    // Lets the clock of boosters that end drop in. False when there is none.
    bool StartTimerBirthAnimation(float delay);

    void OnUpdate() override;
    void OnDisable() override;

private:
    void OnClick_Btn() { mOnClickCb(mBoosterId, GetSelf()); }
    Ref<BoosterIcon> GetSelf() { return Ref<BoosterIcon>(this); }
    bool IsLocked() const;
    void ShowTime();
    void Celebrate(const Callback<>& finished);

    Ref<Image> Icon, Timer; // the clock is filled as far as time is left
    Ref<Label> Num, InfinityTime;
    Ref<SceneObject> Lock, NumBack, Plus, Infinity, CheckMark, NumEffect;

    Clicked mOnClickCb;
    bool m_ShowsTimer = true, m_IsCelebrating = false;
    int32_t m_LastNum = -1;      // -1 before the first time
    int64_t m_ShownSeconds = -1; // -1 to show them anew
    Tween m_Effect;
    Callback<> m_Celebrated;

    DESCRIBED(BoosterIcon);
};
