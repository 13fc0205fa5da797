#pragma once

#include "core/Prelude.h"
#include "engine/describe/Describe.h"

// Up to 320 saved flags, accessed by number: player.TutorialFlag.IsOn(TutorialId::FirstStage). Numbers out of range are
// always off.
class BigBitFlag {
public:
    static constexpr int MAX_LENGTH = 10; // words of 32 bits

    // N is an enumeration or an integer, of which the low 32 bits count.
    template <class N>
    void On(N n) {
        Write(static_cast<int32_t>(n), true);
    }
    template <class N>
    void Off(N n) {
        Write(static_cast<int32_t>(n), false);
    }
    template <class N>
    void Set(N n, bool flg) {
        Write(static_cast<int32_t>(n), flg);
    }
    template <class N>
    bool IsOn(N n) const {
        return Read(static_cast<int32_t>(n));
    }
    void Clear() { mFlags = List<uint32_t>::Empty(); }

private:
    void Write(int32_t n, bool flg);
    bool Read(int32_t n) const;

    mutable List<uint32_t> mFlags; // created on first use
    DESCRIBED(BigBitFlag);
};
