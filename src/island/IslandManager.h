#pragma once

#include "core/SceneSingleton.h"
#include "engine/async/Callback.h"

#include <memory>

namespace engine {
class Camera;
class Light;
class VirtualCamera;
} // namespace engine
class IslandAreaManager;
class IslandCameraController;

// What an island is made of: each concern has a class of its own, with its own data, which the island owns.
#define ISLAND_CONCERNS(_)                                                            \
    _(IslandBuild, Build) /* brings the island into the state of the save */          \
    _(IslandFocus, Focus) /* where the camera goes and may go; when icons show */     \
    _(IslandMusic, Music)                                                             \
    _(IslandTime, Clock)               /* the island's own hour */                    \
    _(IslandSky, Sky)                  /* sun and moon, and the colours of stories */ \
    _(IslandSectionManager, Sections)  /* who lives where, and their houses */        \
    _(IslandProgressManager, Progress) /* what each step changes, and how */          \
    _(IslandProgressMaking, Making)    /* what a step costs, and its saving */        \
    _(IslandDesigns, Designs)          /* how the player's buildings look */          \
    _(NextProgressMarkers, Markers)    /* over what can be rebuilt next */            \
    _(IslandQuests, Quests)            /* monsters that stand in the way */           \
    _(IslandCompanions, Companions)    /* who walks about */                          \
    _(IslandResidents, Residents)      /* who lives and works there */                \
    _(IslandVisitors, Visitors)        /* friends and other players among them */     \
    _(IslandTouch, Touches)            /* what a tap means */

#define ISLAND_DECLARE(Class, Name) class Class;
ISLAND_CONCERNS(ISLAND_DECLARE)
#undef ISLAND_DECLARE

// The player's island, or that of a friend. Include the concern that is needed, and reach it through the island:
//     #include "island/IslandFocus.h"
//     if (IslandManager::IsExist()) IslandManager::Instance()->Focus->MoveTo(door->Position());
class IslandManager : public SceneSingleton<IslandManager> {
public:
    IslandManager();
    ~IslandManager() override;

#define ISLAND_MEMBER(Class, Name) const std::unique_ptr<Class> Name;
    ISLAND_CONCERNS(ISLAND_MEMBER)
#undef ISLAND_MEMBER

    // What stands in the scene
    Ref<SceneObject> IslandRoot;           // the ground, and all that stands on it
    Ref<SceneObject> mAgentParent;         // parent of the companions
    Ref<SceneObject> mEffectTemporaryRoot; // parent of temporary effects
    Ref<SceneObject> PerformanceRoot;      // parent of the shows that steps of the progress play
    Ref<SceneObject> NextProgress;         // parent of the marks for what can be rebuilt
    Ref<SceneObject> SeaShine;             // the glitter on the water, which stories may take away
    Ref<Transform> EventVoteMewkinPosition;
    Ref<Transform> EventGetMewkinPosition; // where companions that the player has won arrive
    Ref<engine::Camera> Camera;
    Ref<engine::VirtualCamera> CameraVirtual; // the common view of the island
    Ref<IslandCameraController> CameraController;
    Ref<Light> LightSun, LightMoon;
    Ref<::IslandAreaManager> IslandAreaManager;
    // Virtual cameras for the backgrounds of stages, with ids from 1 on. They are disabled except while a background is
    // rendered.
    List<Ref<engine::VirtualCamera>> CapturePuzzleBgCameraList = List<Ref<engine::VirtualCamera>>::Empty();

    // What its parts tell each other
    bool IsEndInit = false; // the island has been built from the save
    // The island was loaded, but the home doesn't show it yet.
    bool IsOpening = false;
    // The show of a step plays, with the camera or without it.
    bool mIsMakeProgress = false, mIsMakeProgressNoFocus = false;
    List<int32_t> RunningProgressList = List<int32_t>::Empty();
    bool IsEditMode = false, IsDispEditIcon3D = false; // the player edits the island, and chooses a place for it
    bool IsCapturePuzzleBg = false;
    bool IsTutorialDispIcon3D = true;
    bool IsPlayTouristAddPerformanceTimeline = false; // new visitors are arriving, and the camera is with them
    bool IsClearMewkinChance = false;                 // a newly won companion is shown

    void OnStart() override;
    void OnUpdate() override;
    void OnLateUpdate() override;

private:
    DESCRIBED(IslandManager);
};

// The base of all concerns of an island.
class IslandConcern {
public:
    explicit IslandConcern(IslandManager& island) : mIsland(island) {}
    IslandConcern(const IslandConcern&) = delete;

protected:
    IslandManager& mIsland;
};
