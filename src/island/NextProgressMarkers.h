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
    int32_t GetNeedAcornMin() const; // the largest number when there is none

    // The camera goes there, and its mark is the one that is open.
    void FocusProgressUI(const Ref<NextProgressUI3DController>& marker);
    // To one after another.
    void FocusNextProgressUI();
    void BeginRound() { m_Next = 0; } // the first one is the next
    void BeginAtNext(); // the home shows what is to be done when the player comes
    void CloseNextProgressUI3D(int32_t notCloseProgressId = -1);

    // What the button of a mark does. Too few acorns lead to the stages.
    void Make(int32_t progressId);

private:
    List<int32_t> FindOpenSteps() const;
    void Mark(int32_t progressId);
    Task<> MakeOrOffer(int32_t progressId);

    int32_t m_Next = 0;
    int32_t m_Round = 0; // a mark that loads while the next ones are made comes too late
};
