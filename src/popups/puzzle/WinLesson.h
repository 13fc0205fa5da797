#pragma once

#include "engine/async/Routine.h"
#include "engine/objects/Component.h"

struct WinParamter;
class WinRewardItem;

// Explains the result to those who see it for the first time: where it goes on, and what the first clothes are.
class WinLesson : public Component {
public:
    void Setup(const WinParamter& win);
    // Once everything is shown. The button to the next stage may be missing.
    void Teach(const Ref<SceneObject>& next, const List<Ref<WinRewardItem>>& items);
    // The player has to read first, or to take the way that is shown.
    bool Holds(bool toNext) const { return m_Lesson.IsRunning() && !(toNext && m_ShowsWay); }
    void End();

    void OnUpdate() override;

private:
    enum class Topic { None, Way, Clothes };

    Routine ShowWay(Ref<SceneObject> next);
    Routine ShowClothes(Ref<SceneObject> item);
    Routine Mark(Ref<SceneObject> what);

    Ref<SceneObject> Filter; // which takes all taps
    Ref<SceneObject> m_Place;
    Routine m_Lesson;
    Topic m_Topic = Topic::None;
    bool m_ShowsWay = false;
    DESCRIBED(WinLesson);
};
