#pragma once

#include "island/IslandProgressController.h"
#include "island/sections/ObjectPerformance.h"
#include "island/sections/TemplatePlacer.h"

// Something that a section of the island has besides its houses, such as a fire that its cats light. It lies under its
// parent, or is made there from the template of that name.
struct UniqueSectionObjectInfo {
    Ref<Transform> ParentObject;
    Text UniqueObjectName;

    Ref<SceneObject> UniqueObject(); // looks for it; none until there is one
    void SetUniqueObject(const Ref<SceneObject>& object) { _UniqueObject = object; }

private:
    Ref<SceneObject> _UniqueObject;
    DESCRIBED(UniqueSectionObjectInfo);
};

// One that is there only while the island stands between two steps.
struct UniqueProgressObjectInfo : UniqueSectionObjectInfo {
    using CreateAnimKind = IslandObjectController::CreateAnimKind;
    using CreateSoundKind = IslandProgressController::CreateSoundKind;
    using CleanSoundKind = IslandProgressController::CleanSoundKind;

    // Places of steps; none for the beginning or the end of all. It goes with the step after the last one.
    struct ExistPeriod {
        Ref<SceneObject> StartProgress, EndProgress;
        DESCRIBED(ExistPeriod);
    };

    Ref<Transform> UniqueObjectTransform; // where it is put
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
    bool HasReachedEnd() const; // the last step of its first period
    // What the save says, without a show.
    Task<> Init();
    void Reveal(); // also if it has no size any more, since it went in a show
    // The shows. A new one is made from its template; one that is there already is only revealed.
    Task<> CreateCommonEvent(bool isCreate);
    Task<> CleanCommonEvent(bool isDestroy);
    Task<> AnimationOnEvent(); // its own: "execute", and then "on"

protected:
    Task<> Make();
    ObjectPerformance Show(bool usesCamera, int32_t sound) const;

private:
    TemplatePlacer m_Placer;
    DESCRIBED(UniqueProgressObjectInfo);
};

// One that any section can have, known by a number to the steps of the progress.
struct SpecificObjectInfo : UniqueProgressObjectInfo {
    ENUM(SpecificObjectCleanType, int32_t, None, Anime, SandDust);

    int32_t idx = 0;
    Ref<SceneObject> DeleteObjectRoot;
    SpecificObjectCleanType CleanType = SpecificObjectCleanType::None;
    float CleanWait = 0;

    Task<> Perform();                          // it comes in place of all that lies below the root
    bool EndsBefore(int32_t progressId) const; // that step takes it away
    Task<> Clean();
    DESCRIBED(SpecificObjectInfo);
};
