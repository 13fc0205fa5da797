#pragma once

#include "engine/async/Routine.h"
#include "island/IslandSectionBaseController.h"

namespace engine {
class Animator;
class SoundSource;
} // namespace engine

// The dance stage. One cat dances there to the music of five others, without end but never quite the same. The audience
// moves in step with them.
class IslandSection0003Controller : public IslandSectionBaseController {
public:
    ENUM(dancerState, int32_t, island_dancer_wait, island_dancer_bow, island_dancer_action, island_dancer_meeting);

    void OnDisable() override;
    void Init() override;
    // Starts the dance. Returns false until the facility is open and all of the cats are there.
    bool SetDancerAndEnsembles();
    bool IsDancing() const { return routine.IsRunning(); } // until the dancer goes

    bool NowPlaying = false; // false while they talk about what comes next

private:
    void FallSilent();
    Routine danceRoutine(Ref<engine::Animator> dancer);
    dancerState Next(int32_t& count, bool& hasMeeting) const;
    void Join(int32_t slot, const char* instrument, const Ref<engine::Animator>& player) const;
    void SetBotMewkinAnimatorSynchroGroupSetter() const;

    dancerState state = dancerState::island_dancer_action;
    Routine routine;
    Ref<engine::SoundSource> Music;
    DESCRIBED(IslandSection0003Controller);
};
