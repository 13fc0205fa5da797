#pragma once

#include "island/facilities/GiftFacilityController.h"

// A flower shop that has a booklet for everybody: at the counter, or beside it, from where some go on to the counter.
// When the queue is long somebody may take one from the shelf.
class Facility0005Controller : public GiftFacilityController {
public:
    void Init() override;
    void ChangeTarget(Tourist tourist) override;

protected:
    Script Draw() const override;
    Host FindHost(int32_t index) const override;
    bool CheckExecutePositionReserved(const Tourist& tourist, int32_t index) const override;
    int32_t CheckExecutePosition(const Tourist& tourist) override;
    Routine UniqueActionRoutine(Tourist tourist, int32_t index, float actionTime) override;

private:
    enum Place { Main, Side, Shelf };
    bool IsFreeFor(const Tourist& tourist, int32_t index) const;
    Routine AskAtSide(Tourist tourist, Host helper, std::shared_ptr<bool> isDone);
    Routine TakeFromShelf(Tourist tourist);

    static constexpr int32_t HostMewkinId = 21, HelperMewkinId = 22;
    Tourist ReserveExecPos0;       // who goes on to the counter
    Tourist ReserveExecPos2Mewkin; // for whom the shelf is open
    DESCRIBED(Facility0005Controller);
};
