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

// Plays a clip into a texture. It decodes no pictures: the texture keeps what it shows, while time runs and the end
// comes all the same.
class VideoPlayer : public Component {
public:
    const Shared<VideoClip>& Clip() const { return m_Clip; }
    void SetClip(Shared<VideoClip> clip);
    void SetTarget(Shared<RenderTexture> target) { m_Target = std::move(target); }

    // From the beginning; without a clip nothing happens.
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
