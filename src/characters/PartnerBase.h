#pragma once

#include "core/Prelude.h"
#include "engine/async/Callback.h"
#include "engine/async/CancelToken.h"
#include "engine/async/Task.h"
#include "engine/objects/Component.h"
#include "engine/values/Color.h"
#include "engine/values/Vector3.h"

namespace engine {
class Animator;
class SpriteRenderer;
} // namespace engine
namespace Define::Anime {
enum class PATNER_ANIMMODE : int32_t;
}

// A model whose animations are requested by number, with a callback for their end:
//     partner->ChangeAnime(static_cast<int32_t>(PATNER_ANIMIDX::C_RUN), {this, &Popup::Rest}, false);
class PartnerBase : public Component {
public:
    // The state that a layer plays. The integer part of the time counts the finished loops.
    struct AnimatorInfo {
        int32_t Hash = 0, Layer = 0;
        float NormalizeTime = 0;
    };

    // Called with the clip's name when a clip ends, and after each pass of a looping one.
    Callback<Text> OnFinishAnimation;

    // Requests an animation. If it is playing already, nothing changes and the old callback stays, unless force is set.
    void ChangeAnime(int32_t animidx, const Callback<Text>& cb, bool force);
    int32_t GetNowAnime() const;
    Define::Anime::PATNER_ANIMMODE GetNowAnimeMode() const;
    Nullable<AnimatorInfo> GetAnimatorInfo(int32_t layer) const;

    void PauseAnime();
    void ResumeAnime();
    // Shows one moment of a state, and pauses there.
    Task<> StepAnimeAsync(int32_t hash, int32_t layer, float normalize_time, CancelToken ct);

    // Saves how everything below this object is placed and coloured, for ResetInitialSRStatuss().
    void SaveInitialSRStatuss();
    void ResetInitialSRStatuss();

    void OnStart() override;

protected:
    Ref<Animator> mAnimator;

private:
    struct InitialSRStatus {
        Ref<SpriteRenderer> Of;
        Color color, matcolor;
        bool enabled;
    };
    struct InitialGOStatus {
        Ref<SceneObject> Of;
        bool active;
        Vector3 pos, scl, rot;
    };

    void OnFinishAnimationTrigger(const Text& name) { OnFinishAnimation(name); }

    float mPrePauseAnimSpeed = -1; // the speed before the pause; below 0 if not paused
    std::vector<InitialSRStatus> mInitialSRStatus;
    std::vector<InitialGOStatus> mInitialGOStatus;

    DESCRIBED(PartnerBase);
};
