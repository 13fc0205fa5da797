#pragma once

#include "core/define/Item.h"
#include "core/define/TutorialFlag.h"
#include "engine/async/Task.h"
#include "engine/objects/Component.h"

class StagePlayBoosters;

// Who is stuck at a stage learns of the boosters for the start, one at a time, and gets one of each as a gift.
class StagePlayLesson : public Component {
public:
    using Id = Define::TutorialFlag::Id;

    static Id Due(); // NONE when there is nothing to teach now

    void Setup();
    // Shows the lesson that Setup has found, and tells whether there was one. It stays until the player touches the
    // screen.
    Task<bool> Teach(Ref<StagePlayBoosters> boosters);
    void End();
    // Whether the stage begins with the gift.
    bool IsGiftChosen() const;

    void OnUpdate() override;

private:
    static Task<bool> TeachBoomerang(Ref<SceneObject> boomerang);
    Task<> ShowWindow(const char* text);

    Ref<SceneObject> TutorialFilter, GuideArrow;
    Id m_Lesson = Id::NONE;
    Define::Item::BoosterId m_Gift{}; // of this dialog
    bool m_IsShown = false;
    DESCRIBED(StagePlayLesson);
};
