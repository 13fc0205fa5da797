#pragma once

#include "engine/async/Routine.h"
#include "engine/objects/Component.h"

struct WinParamter;
class WinRewardItem;

// Explains the result of a stage to new players: how to continue, and what their first clothes are for.
class WinLesson : public Component {
public:
    void Setup(const WinParamter& win);
    // Call it when everything is displayed. "next" may be inactive.
    void Teach(const Ref<SceneObject>& next, const List<Ref<WinRewardItem>>& items);
    // Returns true if the player can't leave yet, because they have to read first or to take the button that is pointed
    // out.
    bool Holds(bool toNext) const { return m_Lesson.IsRunning() && !(toNext && m_ShowsWay); }
    void End();

    void OnUpdate() override;

private:
    enum class Topic { None, Way, Clothes };

    Routine ShowWay(Ref<SceneObject> next);
    Routine ShowClothes(Ref<SceneObject> item);
    Routine Mark(Ref<SceneObject> what);

    Ref<SceneObject> Filter; // blocks all taps
    Ref<SceneObject> m_Place;
    Routine m_Lesson;
    Topic m_Topic = Topic::None;
    bool m_ShowsWay = false;
    DESCRIBED(WinLesson);
};
