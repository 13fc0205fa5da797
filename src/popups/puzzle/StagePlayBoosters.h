#pragma once

#include "core/define/Item.h"
#include "engine/async/Task.h"
#include "engine/objects/Component.h"

namespace engine {
class Animator;
}
class BoosterIcon;
class StagePlayPopup;

// The boosters that the player may take into the stage.
class StagePlayBoosters : public Component {
public:
    using BoosterId = Define::Item::BoosterId;

    // With nothing chosen, except what costs nothing at the moment.
    void Setup();
    void UpdateDisplayBoosterIcons(bool animates);
    Task<> CheckBoosterAnimationWait(); // until nothing is celebrated any more
    void PlayBoosterIconTimerEffect();  // the clocks of those that end drop in
    void PlayBoosterApealAnimation(bool play);
    void Give(BoosterId booster); // the player has just got one: it is celebrated, and chosen

    Ref<BoosterIcon> FindIcon(BoosterId booster) const;
    // A stage that teaches a booster begins with it.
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
