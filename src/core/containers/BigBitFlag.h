#pragma once

#include "core/Prelude.h"
#include "engine/describe/Describe.h"

// Up to 320 saved flags, known by their numbers: player.TutorialFlag.IsOn(TutorialId::FirstStage).
// Numbers outside are always off.
class BigBitFlag {
public:
    static constexpr int MAX_LENGTH = 10; // words of 32 bits

    // A flag's number is an integer, of which the low 32 bits count, or an enumeration.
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

    mutable List<uint32_t> mFlags; // any use makes it present
    DESCRIBED(BigBitFlag);
};
