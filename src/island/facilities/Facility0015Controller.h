#pragma once

#include "island/facilities/HostAction.h"
#include "island/facilities/HostedFacilityController.h"

// A sushi counter. Figures sit there from its opening until the next story is over.
class Facility0015Controller : public HostedFacilityController {
public:
    static constexpr int32_t HOST_MEWKIN_ID = 50;
    using HostAction = ::HostAction;

    void SetOpen() override;

protected:
    void BeginWork(bool isOpening) override;
    Routine UniqueActionRoutine(Tourist tourist, int32_t index, float actionTime) override;

private:
    Routine LetFiguresGo() const;

    List<HostAction> HostActionList = List<HostAction>::Empty();
    Text MewkinSushiEating = "sushi_eat";
    DESCRIBED(Facility0015Controller);
};
