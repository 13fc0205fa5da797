#pragma once

#include "island/sections/TemplatePlacer.h"
#include "island/signs/IslandHintSpot.h"

class EnvironmentBiologyBaseController;

// Where one of the small animals of the island lives.
class EnvironmentBiologyBotCreator : public IslandHintSpot {
public:
    int32_t CreateId = 0;                      // of the animal
    Ref<EnvironmentBiologyBaseController> Bot; // none while it is not there

    void SetHidden(bool isHidden); // also one that comes meanwhile
    void BeginWay();               // anew, so that one that dives shows itself first

protected:
    bool IsKnown() const override;
    bool IsOwned() const override;
    void Come() override;
    void Go() override;

private:
    Task<> Create();

    Ref<Transform> PosObject; // where it lives; this may move
    TemplatePlacer m_Placer;
    bool m_IsHidden = false;
    DESCRIBED(EnvironmentBiologyBotCreator);
};
