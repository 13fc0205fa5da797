#pragma once

#include "island/signs/IslandHintSpot.h"

class MewkinBaseController;
class ResidentMewkinBotBaseController;

// Where a companion that the player may win lives.
class ResidentMewkinBotCreator : public IslandHintSpot {
public:
    int32_t CreateMewkinId = 0, AreaGroupId = 0;
    Ref<MewkinBaseController> BotMewkin;

    void OnDestroy() override { Go(); }

protected:
    bool IsKnown() const override;
    bool IsOwned() const override;
    void Come() override;
    void Go() override;

private:
    Ref<::ResidentMewkinBotBaseController> ResidentMewkinBotBaseController; // what it does
    Ref<Transform> MewkinPosObject;
    bool IsUseNavMesh = true;
    int32_t m_Number = 0; // of the last one that was wanted
    bool IsLoading = false;
    DESCRIBED(ResidentMewkinBotCreator);
};
