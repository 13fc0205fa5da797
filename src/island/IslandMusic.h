#pragma once

#include "island/IslandManager.h"

// Plays the island's music: the pieces that it has earned by its rescued companions, one after the other.
class IslandMusic : public IslandConcern {
public:
    using IslandConcern::IslandConcern;

    bool IsPlayTouristAddPerformanceAfter = false; // new visitors have come, and their piece replaces the others

    // Starts the music. Goes on with the piece from before a stage, if that still belongs to the island.
    void PlayBGM_Progress();
    // Updates the pieces after the island has grown. The present one goes on if it still belongs to them.
    void ChangeBGM_Progress();
    void UpdateBGM(); // each frame

    static List<int32_t> GetIslandBgms();
    static int32_t GetIslandPerformanceBgm();

private:
    void Fill();
    void Shuffle();
    Text Address(int32_t place) const;
    static void Play(const Text& address, float from = 0);

    List<int32_t> m_Pieces = List<int32_t>::Empty();
    int32_t m_Place = 0;
};
