#pragma once

#include "core/define/Item.h"
#include "engine/async/Task.h"
#include "engine/objects/Component.h"

namespace engine {
class Animator;
}
class BoosterIcon;
class StagePlayPopup;

// The boosters that the player may choose for the stage.
class StagePlayBoosters : public Component {
public:
    using BoosterId = Define::Item::BoosterId;

    // Selects only the boosters that are free at the moment.
    void Setup();
    void UpdateDisplayBoosterIcons(bool animates);
    Task<> CheckBoosterAnimationWait(); // returns when all animations of new boosters have ended
    void PlayBoosterIconTimerEffect();  // drops in the clocks of boosters with a time limit
    void PlayBoosterApealAnimation(bool play);
    void Give(BoosterId booster); // celebrates and selects a booster that the player has just got

    Ref<BoosterIcon> FindIcon(BoosterId booster) const;
    // Returns false if the stage lends the player a booster in order to teach it, but that isn't selected.
    bool HasAllThatIsNeeded() const;

    void OnEnable() override;

private:
    void OnClickBoosterButton(BoosterId booster, const Ref<BoosterIcon>& icon);
    Task<> TellLocked();
    Task<> Buy(BoosterId booster);
    static void Choose(const Ref<BoosterIcon>& icon, bool isChosen);
    StagePlayPopup& Popup() const;

    Ref<BoosterIcon> RocketAndBomb, Horn, Boomerang;
    Ref<Animator> Row;
    bool m_HasAppeal = true;
    DESCRIBED(StagePlayBoosters);
};
