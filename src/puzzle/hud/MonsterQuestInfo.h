#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

namespace engine {
class CanvasGroup;
}
class MonsterColorTimer;

// Shows beside a monster how many moves are left until it attacks. For one monster, it shows the time instead.
class MonsterQuestInfo : public Component {
public:
    void SetTimerActive() { Choose(true); }
    void SetCounterActive() { Choose(false); }
    void SetTimer(float currentTime, float maxTime);
    void TimerOpen() { SetOpen(true); }
    void TimerClose() { SetOpen(false); }
    void SetVisibleTimer(bool visible);

private:
    void Choose(bool isTimer);
    void SetOpen(bool isOpen);

    Ref<MonsterColorTimer> colorTimer;
    Ref<SceneObject> turnCounter;
    Ref<CanvasGroup> canvasGroup;
    DESCRIBED(MonsterQuestInfo);
};
