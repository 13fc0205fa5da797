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

// A model whose animator takes requests by number, and that tells when an animation has ended:
//     partner->ChangeAnime(static_cast<int32_t>(PATNER_ANIMIDX::C_RUN), {this, &Popup::Rest}, false);
class PartnerBase : public Component {
public:
    // What a layer plays. The whole part of the time counts the passes that are over.
    struct AnimatorInfo {
        int32_t Hash = 0, Layer = 0;
        float NormalizeTime = 0;
    };

    // With the name of each clip that comes to its end, of a looping one in every pass.
    Callback<Text> OnFinishAnimation;

    // One that plays already is asked for again only by force; until then the old callback stays.
    void ChangeAnime(int32_t animidx, const Callback<Text>& cb, bool force);
    int32_t GetNowAnime() const;
    Define::Anime::PATNER_ANIMMODE GetNowAnimeMode() const;
    Nullable<AnimatorInfo> GetAnimatorInfo(int32_t layer) const;

    void PauseAnime();
    void ResumeAnime();
    // Shows a moment of a state, and stays there.
    Task<> StepAnimeAsync(int32_t hash, int32_t layer, float normalize_time, CancelToken ct);

    // How everything below it lies and looks, to be put back later.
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

    float mPrePauseAnimSpeed = -1; // below 0 while it plays
    std::vector<InitialSRStatus> mInitialSRStatus;
    std::vector<InitialGOStatus> mInitialGOStatus;

    DESCRIBED(PartnerBase);
};
