#pragma once

#include "core/Prelude.h"
#include "engine/async/Callback.h"
#include "engine/objects/Ref.h"

#include <functional>

namespace engine {
class SceneObject;
class Template;
class Texture;
} // namespace engine
namespace Define::Item {
enum class Id : int32_t;
}
class PuzzleGame;
class PuzzleHudView;

// Plays the full-screen effects of a stage. Each is created when it is played, and destroyed at its end. The finished
// callback is called in any case, even if the effect can't be loaded or has no animation.
class HudEffects {
public:
    struct Effect {
        int32_t Key = 0;
        Callback<> Finished, Event{}; // called at the end, and at the animation's first event
        float SkippableAfter = -1;    // seconds until a tap can end the effect; negative for never
        std::function<void(const Ref<SceneObject>& made)> Fill{};
    };

    explicit HudEffects(PuzzleHudView& view) : m_View(view) {}

    void Play(const Effect& effect);
    void PlayStartView(const PuzzleGame& game, const Callback<>& finished);
    void PlayWinEffect(int32_t key, const Callback<>& finished);
    // Opens the box of the power-up challenge, which holds boosters.
    void PlayPowerUp(int32_t level, const Callback<>& finished);
    // Calls arrived when the item has reached the counter of the moves.
    void PlayAddMoveItem(const Callback<>& arrived);
    void PlayCutin(Define::Item::Id booster, const Shared<engine::Texture>& cat, const Callback<>& finished);
    void PlayAtCat(int32_t key);
    void PlayRepelCutin(const Callback<>& finished); // almost stops the game, until the caller resets its speed
    void PlayPreBooster(const List<Define::Item::Id>& boosterids, const Callback<>& finished);
    // Lets boosters fly to their places in the bar.
    void GetBoosters(const List<Define::Item::Id>& boosterids, const List<int32_t>& counts, const Callback<>& finished);

private:
    using Use = std::function<void(const Ref<SceneObject>& made)>;
    template <class K>
    void Make(const K& key, const Use& use, const Callback<>& failed);
    template <class K>
    void Play(const K& key, const Effect& effect);
    void ShowBoosters(const Text& address, const List<Define::Item::Id>& boosterids, const Callback<>& finished,
                      const Shared<engine::Texture>& cat = nullptr);
    void Follow(const Ref<SceneObject>& made, const Effect& effect);

    PuzzleHudView& m_View;
};
