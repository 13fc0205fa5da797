#pragma once

#include "island/IslandProgressController.h"
#include "island/sections/ObjectPerformance.h"
#include "island/sections/TemplatePlacer.h"

// Something that a section of the island has besides its buildings, such as a fire. It lies below its parent, or is
// created there from the template with its name.
struct UniqueSectionObjectInfo {
    Ref<Transform> ParentObject;
    Text UniqueObjectName;

    Ref<SceneObject> UniqueObject(); // looks for the object; null until there is one
    void SetUniqueObject(const Ref<SceneObject>& object) { _UniqueObject = object; }

private:
    Ref<SceneObject> _UniqueObject;
    DESCRIBED(UniqueSectionObjectInfo);
};

// An object that exists only between two steps of the island.
struct UniqueProgressObjectInfo : UniqueSectionObjectInfo {
    using CreateAnimKind = IslandObjectController::CreateAnimKind;
    using CreateSoundKind = IslandProgressController::CreateSoundKind;
    using CleanSoundKind = IslandProgressController::CleanSoundKind;

    // Objects with the names of steps; null for the beginning or the end of the island. The object goes with the step
    // after EndProgress.
    struct ExistPeriod {
        Ref<SceneObject> StartProgress, EndProgress;
        DESCRIBED(ExistPeriod);
    };

    Ref<Transform> UniqueObjectTransform; // where the object is placed
    bool IsNoAnimNoEffect = false;
    float DelayTimeOut = 2, DelayTimeIn = 0.3f;
    CreateAnimKind HowItComes = CreateAnimKind::NONE, HowItGoes = CreateAnimKind::NONE;
    CreateSoundKind SoundOfComing = CreateSoundKind::NONE;
    CleanSoundKind SoundOfGoing = CleanSoundKind::NONE;
    Ref<VirtualCamera> PerformanceVirtualCamera;
    bool IsUseCameraInCreate = true, IsUseCameraInDelete = true;
    List<ExistPeriod> ExistProgressList = List<ExistPeriod>::Empty();
    bool mIsOutVersion = false; // the island's table lacks one of its steps

    bool IsExistProgress();
    bool HasReachedEnd() const; // the last step of the first period has been made
    // Creates or removes the object as the save has it, without a show.
    Task<> Init();
    void Reveal(); // shows the object at its full size, also if a show has shrunk it to nothing
    // Plays the show of the object that comes. With isCreate it is created from its template, otherwise it is only
    // revealed.
    Task<> CreateCommonEvent(bool isCreate);
    // Plays the show of the object that goes. With isDestroy it is destroyed, otherwise it is only hidden.
    Task<> CleanCommonEvent(bool isDestroy);
    Task<> AnimationOnEvent(); // plays the object's own states: "execute", and then "on"

protected:
    Task<> Make();
    ObjectPerformance Show(bool usesCamera, int32_t sound) const;

private:
    TemplatePlacer m_Placer;
    DESCRIBED(UniqueProgressObjectInfo);
};

// An object that any section can have. Steps of the progress know it by its number.
struct SpecificObjectInfo : UniqueProgressObjectInfo {
    ENUM(SpecificObjectCleanType, int32_t, None, Anime, SandDust);

    int32_t idx = 0;
    Ref<SceneObject> DeleteObjectRoot;
    SpecificObjectCleanType CleanType = SpecificObjectCleanType::None;
    float CleanWait = 0;

    Task<> Perform();                          // the object replaces everything below DeleteObjectRoot
    bool EndsBefore(int32_t progressId) const; // that step removes the object
    Task<> Clean();
    DESCRIBED(SpecificObjectInfo);
};
