#pragma once

#include "core/Prelude.h"
#include "core/define/Common.h"

#include <memory>

// Repeats a sound as long as this object exists. A key below 0 means silence.
class SoundLoop {
public:
    SoundLoop(int32_t key, Define::Common::Port port, float volume = 100);
    ~SoundLoop() { *m_IsOver = true; }
    SoundLoop(const SoundLoop&) = delete;

private:
    const std::shared_ptr<bool> m_IsOver = std::make_shared<bool>(false);
};
