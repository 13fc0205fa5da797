/*
 * Creates the concerns of the island and drives some of them through the frame loop. OnStart sets
 * up the clock and then the sky. Each frame updates light, music, touches and the companions'
 * tweets, and the clock follows in the late update.
 */
#include "island/IslandManager.h"

#include "engine/cameras/VirtualCamera.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Light.h"
#include "engine/objects/Transform.h"
#include "island/IslandBuild.h"
#include "island/IslandCameraController.h"
#include "island/IslandFocus.h"
#include "island/IslandMusic.h"
#include "island/IslandProgressMaking.h"
#include "island/IslandProgressManager.h"
#include "island/IslandSectionManager.h"
#include "island/IslandSky.h"
#include "island/IslandTime.h"
#include "island/IslandTouch.h"
#include "island/NextProgressMarkers.h"
#include "island/companions/IslandAreaManager.h"
#include "island/companions/IslandCompanions.h"
#include "island/companions/IslandVisitors.h"
#include "island/designs/IslandDesigns.h"
#include "island/quests/IslandQuests.h"
#include "island/residents/IslandResidents.h"

COMPONENT(IslandManager, FIELD(IslandRoot), FIELD(mAgentParent), FIELD(mEffectTemporaryRoot), FIELD(PerformanceRoot),
          FIELD(NextProgress), FIELD(SeaShine), FIELD(EventVoteMewkinPosition), FIELD(EventGetMewkinPosition),
          FIELD(Camera), FIELD(CameraVirtual), FIELD(CameraController), FIELD(LightSun), FIELD(LightMoon),
          FIELD(CapturePuzzleBgCameraList), FIELD(IslandAreaManager));

// Makes one initializer for each concern. The concerns come before the scene's fields, so their
// constructors may keep the reference to the island but must not read those fields yet.
// IslandRoot() ends the list after the last comma.
#define ISLAND_MAKE(Class, Name) Name(std::make_unique<Class>(*this)),
IslandManager::IslandManager() : ISLAND_CONCERNS(ISLAND_MAKE) IslandRoot() {}
#undef ISLAND_MAKE
// Defined here, where the concerns are complete types, as unique_ptr needs to delete them.
IslandManager::~IslandManager() = default;

void IslandManager::OnStart() {
    Clock->Init();
    Sky->InitSky();
}

void IslandManager::OnUpdate() {
    Sky->UpdateLight();
    Music->UpdateBGM();
    Touches->CheckTouchFunctionCollider();
    Companions->UpdateTweet();
}

void IslandManager::OnLateUpdate() { Clock->LateUpdate(); }
