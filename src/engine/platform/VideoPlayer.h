#pragma once

#include "engine/assets/Asset.h"
#include "engine/async/Callback.h"
#include "engine/describe/Describe.h"
#include "engine/objects/Component.h"
#include "engine/values/Shared.h"

namespace engine {

class RenderTexture;

struct VideoClip : Asset {
    float Length = 0; // in seconds
    DESCRIBED(VideoClip);
};

// Plays a video into a texture. This implementation doesn't decode images: the texture stays as it is, but the time
// advances and the end is reported.
class VideoPlayer : public Component {
public:
    const Shared<VideoClip>& Clip() const { return m_Clip; }
    void SetClip(Shared<VideoClip> clip);
    void SetTarget(Shared<RenderTexture> target) { m_Target = std::move(target); }

    // Plays from the beginning. Does nothing without a clip.
    void Play();
    void Stop() { m_Playing = false; }
    bool IsPlaying() const { return m_Playing; }
    float Seconds() const { return m_Seconds; }
    Callback<> OnEnd;

    void OnUpdate() override;

private:
    Shared<VideoClip> m_Clip;
    Shared<RenderTexture> m_Target;
    float m_Seconds = 0;
    bool m_Playing = false;

    DESCRIBED(VideoPlayer);
};

} // namespace engine
