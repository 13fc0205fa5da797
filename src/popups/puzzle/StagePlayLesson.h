#pragma once

#include "core/define/Item.h"
#include "core/define/TutorialFlag.h"
#include "engine/async/Task.h"
#include "engine/objects/Component.h"

class StagePlayBoosters;

// Teaches the boosters for the start to players who are stuck at a stage, one at a time, and gives them one of each.
class StagePlayLesson : public Component {
public:
    using Id = Define::TutorialFlag::Id;

    static Id Due(); // NONE if no lesson is due

    void Setup();
    // Shows the lesson that Setup has found, until the player taps. Returns false if there is none.
    Task<bool> Teach(Ref<StagePlayBoosters> boosters);
    void End();
    // Returns true if the player has selected the booster that they got as a gift.
    bool IsGiftChosen() const;

    void OnUpdate() override;

private:
    static Task<bool> TeachBoomerang(Ref<SceneObject> boomerang);
    Task<> ShowWindow(const char* text);

    Ref<SceneObject> TutorialFilter, GuideArrow;
    Id m_Lesson = Id::NONE;
    Define::Item::BoosterId m_Gift{}; // the booster that was given in this dialog
    bool m_IsShown = false;
    DESCRIBED(StagePlayLesson);
};
