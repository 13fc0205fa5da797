/*
 * Advances a clip's clock by the frame time, never past the clip's length, and calls OnEnd once
 * when it gets there.
 */
#include "engine/platform/VideoPlayer.h"

#include "engine/assets/DataAsset.h"
#include "engine/frame/Time.h"

namespace engine {

DESCRIBE(VideoClip, FIELD(Length));
static const AssetFormat<DataReader<VideoClip>> s_Clips("VideoClip", ".video");
COMPONENT(VideoPlayer);

void VideoPlayer::SetClip(Shared<VideoClip> clip) {
    m_Clip = std::move(clip);
    m_Seconds = 0;
    Stop();
}

void VideoPlayer::Play() {
    m_Seconds = 0;
    m_Playing = static_cast<bool>(m_Clip);
}

void VideoPlayer::OnUpdate() {
    if (!m_Playing) return;
    m_Seconds = std::min(m_Seconds + Time::WholeDelta(), m_Clip->Length);
    if (m_Seconds < m_Clip->Length) return;
    // Cleared before the callback, so that a handler of OnEnd can call Play again.
    m_Playing = false;
    OnEnd();
}

} // namespace engine
