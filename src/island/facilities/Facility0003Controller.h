#pragma once

#include "island/facilities/FacilityBaseController.h"

// A dance floor. Who stands beside somebody dances with them, in step; others dance alone.
class Facility0003Controller : public FacilityBaseController {
public:
    struct Pair {
        List<int32_t> elementNums = List<int32_t>::Empty(); // the places; the first one is on the right
        int32_t num = 0;                                    // how many dance there
        DESCRIBED(Pair);
    };

    void Init() override;
    void SetOpen() override;

protected:
    Routine UniqueActionRoutine(Tourist tourist, int32_t index, float actionTime) override;

private:
    void Begin(const Pair& pair) const;
    void Join(int32_t index, int32_t count);

    List<Pair> PairList = List<Pair>::Empty();
    DESCRIBED(Facility0003Controller);
};
