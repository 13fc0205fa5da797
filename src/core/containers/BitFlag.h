#pragma once

#include "core/Prelude.h"
#include "engine/describe/Describe.h"

// Up to 64 saved flags. The arguments are bit masks, not numbers.
class BitFlag {
public:
    BitFlag() = default;
    explicit BitFlag(int32_t id) : useApiSave(true), SaveId(id) {}

    int64_t Flag = 0;
    bool useApiSave = false;
    int32_t SaveId = 0;

    void On(int64_t n) { Flag |= n; }
    void Off(int64_t n) { Flag &= ~n; }
    void Set(int64_t n, bool flg) { flg ? On(n) : Off(n); }
    // True if any bit of the mask is set.
    bool IsOn(int64_t n) const { return (Flag & n) != 0; }
    void Clear() { Flag = 0; }

    DESCRIBED(BitFlag);
};
