#pragma once

#include "engine/async/Task.h"
#include "engine/values/Text.h"
#include "island/IslandManager.h"

class NextProgressUI3DController;

// The marks over all that the player can rebuild next.
class NextProgressMarkers : public IslandConcern {
public:
    using IslandConcern::IslandConcern;

    List<Ref<NextProgressUI3DController>> NextProgressUI3DList = List<Ref<NextProgressUI3DController>>::Empty();
    List<int32_t> ReleaseProgressList = List<int32_t>::Empty(); // the steps that are open, with or without a mark

    // Finds out which steps are open, and gives each of them a new mark.
    void UpdateProgressUI();
    void DestroyNextProgressUI(int32_t progressId);
    void DestroyNextProgressUIAll();
    bool IsOpenNextProgressUI() const;
    bool IsMarked(const Ref<Transform>& place) const;
    int32_t GetNeedAcornMin() const; // the lowest price of a marked step; the largest integer if there is none

    // Moves the camera to this mark and opens it. All others close.
    void FocusProgressUI(const Ref<NextProgressUI3DController>& marker);
    // Focuses the next mark with each call, and the first one again after the last.
    void FocusNextProgressUI();
    void BeginRound() { m_Next = 0; } // the next call focuses the first mark
    void BeginAtNext();               // places the view at the first open step, for a player who comes to the island
    void CloseNextProgressUI3D(int32_t notCloseProgressId = -1);

    // Does what the button of a mark says: makes the step, or opens its fight. With too few acorns, it offers to play a
    // stage.
    void Make(int32_t progressId);

private:
    List<int32_t> FindOpenSteps() const;
    void Mark(int32_t progressId);
    Task<> MakeOrOffer(int32_t progressId);

    int32_t m_Next = 0;
    int32_t m_Round = 0; // counts the rounds of marks, so that those that load too late are dropped
};
