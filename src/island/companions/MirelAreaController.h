#pragma once

#include "core/Prelude.h"
#include "engine/async/Callback.h"
#include "engine/async/Task.h"
#include "engine/objects/Component.h"

namespace engine {
class VirtualCamera;
}
class IslandProgressController;
class MirelBuildingController;

// The part of the island where the heroine lives: her house and what else she has there, and the views with which the
// game begins.
class MirelAreaController : public Component {
public:
    static constexpr int32_t Sections[] = {30000, 30003, 30006, 30010, 30011, 30012, 30013}; // the first is her house

    Ref<SceneObject> MirelBuildingInfoObject;    // marks her home
    Ref<IslandProgressController> ObjectControl; // what her garden has once everything has been downloaded
    List<Ref<MirelBuildingController>> MirelBuildingControllerList = List<Ref<MirelBuildingController>>::Empty();
    List<Ref<VirtualCamera>> OpeningCameras = List<Ref<VirtualCamera>>::Empty(); // up to four

    // Gives the player the free designs, and builds everything in the chosen ones.
    void Init();
    void InitIslandObject();
    bool IsBuilding() const { return m_Building > 0; }
    Ref<MirelBuildingController> GetMirelBuildingController(int32_t sectionId) const;
    void SetMyHouseActive();
    void HideMyHomeObject(int32_t sectionId);
    void ShowMyHomeObject(int32_t sectionId);

    // Shows one of the opening views until the opening is over, and then the first thing to do until it is done.
    void InitOpeningCameraPosition();
    void EndOpeningCameraPosition();
    // Switches to one of the opening views, or back to the island's if view is null. Calls finished once the camera is
    // there.
    Task<> SetCameraToOpeningPosition(Ref<VirtualCamera> view, Callback<> finished, bool isImmediate);

private:
    static void GiveFreeDesigns();

    int32_t m_Building = 0; // buildings of the newest round that are still loading
    int32_t m_Round = 0;
    DESCRIBED(MirelAreaController);
};
