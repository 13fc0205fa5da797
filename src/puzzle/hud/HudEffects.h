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

// Effects that fill the screen at some moments of a stage. Each is made when it is asked for and gone when it ends, and
// whoever waits is told, also where it can't be loaded or has no animation.
class HudEffects {
public:
    struct Effect {
        int32_t Key = 0;
        Callback<> Finished, Event{}; // at its end, and at its first event
        float SkippableAfter = -1;    // seconds until a tap ends it; below 0 for never
        std::function<void(const Ref<SceneObject>& made)> Fill{};
    };

    explicit HudEffects(PuzzleHudView& view) : m_View(view) {}

    void Play(const Effect& effect);
    void PlayStartView(const PuzzleGame& game, const Callback<>& finished);
    void PlayWinEffect(int32_t key, const Callback<>& finished);
    void PlayPowerUp(int32_t level, const Callback<>& finished); // the box of the challenge, with its boosters
    void PlayAddMoveItem(const Callback<>& arrived);             // at the counter of the moves
    void PlayCutin(Define::Item::Id booster, const Shared<engine::Texture>& cat, const Callback<>& finished);
    void PlayAtCat(int32_t key);
    void PlayRepelCutin(const Callback<>& finished); // nothing else moves meanwhile
    void PlayPreBooster(const List<Define::Item::Id>& boosterids, const Callback<>& finished);
    // They fly to their places in the bar.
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
