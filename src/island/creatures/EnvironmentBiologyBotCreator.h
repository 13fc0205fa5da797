#pragma once

#include "island/sections/TemplatePlacer.h"
#include "island/signs/IslandHintSpot.h"

class EnvironmentBiologyBaseController;

// Where one of the small animals of the island lives.
class EnvironmentBiologyBotCreator : public IslandHintSpot {
public:
    int32_t CreateId = 0;                      // of the animal
    Ref<EnvironmentBiologyBaseController> Bot; // null while it isn't there

    void SetHidden(bool isHidden); // also hides an animal that comes meanwhile
    void BeginWay();               // restarts the animal's path, so that a diving one shows itself first

protected:
    bool IsKnown() const override;
    bool IsOwned() const override;
    void Come() override;
    void Go() override;

private:
    Task<> Create();

    Ref<Transform> PosObject; // the animal's place, which may move
    TemplatePlacer m_Placer;
    bool m_IsHidden = false;
    DESCRIBED(EnvironmentBiologyBotCreator);
};
