#pragma once

#include "island/IslandManager.h"

// What plays on the island: pieces that it has earned with the companions who were rescued there, one after the other.
class IslandMusic : public IslandConcern {
public:
    using IslandConcern::IslandConcern;

    bool IsPlayTouristAddPerformanceAfter = false; // new visitors have come, with a music of their own

    // Goes on with what played before a stage, if that still belongs to the island.
    void PlayBGM_Progress();
    // The island has grown. What plays goes on if it may.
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
