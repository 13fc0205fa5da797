/*
 * Checks once a frame whether the clip is still playing and starts it again if not, until the
 * owner's destructor sets the shared flag.
 */
#include "island/sections/SoundLoop.h"

#include "assets/SoundManager.h"
#include "engine/async/Task.h"

// Shares the flag because the task may see it only after its owner is gone. A clip that is playing
// then is not cut off here.
static Task<> Repeat(int32_t key, Define::Common::Port port, float volume, std::shared_ptr<bool> isOver) {
    while (!*isOver) {
        if (!SoundManager::Instance()->isPlayAudioClip(key))
            SoundManager::Instance()->Play(key, {.Port = port, .Volume = volume});
        co_await Frame();
    }
}

SoundLoop::SoundLoop(int32_t key, Define::Common::Port port, float volume) {
    if (key >= 0) StartProcessTask(Repeat(key, port, volume, m_IsOver));
}
