#pragma once

#include "engine/objects/Transform.h"
#include "island/facilities/HostAction.h"
#include "island/facilities/HostedFacilityController.h"
#include "island/sections/TemplatePlacer.h"

class MewkinResidentController;

// A dojo where visitors throw stars at targets. Its master vanishes in smoke now and then, and comes back in a disguise
// for a while.
class Facility0017Controller : public HostedFacilityController {
public:
    static constexpr int32_t HOST_MEWKIN_ID = 65, HELP_MEWKIN_BLUE_ID = 69, HOST_MEWKIN_CHANGE1_ID = 9,
                             HOST_MEWKIN_CHANGE2_ID = 18, HOST_MEWKIN_CHANGE3_ID = 2;
    using HelpAction = HostAction;

    void Init() override;
    void OnUpdate() override;

protected:
    void BeginWork(bool isOpening) override;
    Routine UniqueActionRoutine(Tourist tourist, int32_t index, float actionTime) override;

private:
    struct Disguise;
    static const Disguise Disguises[];

    static bool IsDispHostMewkin(); // false while a show or a story plays
    Routine StartHostAction(Host host);
    void HideDisguises() const;
    Routine Change(Host from, Host to);
    Task<> MakeDisguises(Host master);

    List<HelpAction> HelpBlueActionList = List<HelpAction>::Empty();
    List<Ref<SceneObject>> SyurikenTargetList = List<Ref<SceneObject>>::Empty(); // by place
    Ref<SceneObject> Syurikenbox, Syuriken;                                      // visitors get copies of these
    Ref<Transform> RootMewkinChange;

    List<Host> m_Disguises = List<Host>::Empty();
    int32_t m_Round = 0; // counts how often the disguises were made, so that those that load too late are dropped
    Host m_Shown;        // the master, or the present disguise
    Routine HostActionRoutine;
    bool isStopHostAction = false;
    DESCRIBED(Facility0017Controller);
};
