#pragma once

#include "core/Prelude.h"
#include "engine/async/Routine.h"
#include "engine/describe/Enum.h"

class TutorialTarget;
namespace Define::IslandTutorialData {
enum class Id : int32_t;
}
namespace Define::TutorialFlag {
enum class Id : int32_t;
}

// The queue of the island's tutorials, and the progress of the current one. They are played as soon as the island is
// free.
class TutorialRequests {
public:
    using IslandId = Define::IslandTutorialData::Id;
    using Ids = List<IslandId>;

    bool IsRequestWait = false;       // true until the first tutorial can start
    bool IsRequestProcessing = false; // true while tutorials are played
    IslandId RequestFunction{};       // the tutorial that waits or is playing
    Ids RequestFunctionList = Ids::Empty();
    // Tutorials that were due when the game started; the next CheckTutorialRequest queues them.
    Ids RequestFunctionBackupList = Ids::Empty();
    // Tutorials that could not be played, and wait for the next start of the game.
    Ids Untaught = Ids::Empty();

    void RequestTutorial(IslandId id);
    void RequestTutorialBackup(IslandId id);
    bool FindRequest(IslandId id) const { return RequestFunctionList.Contains(id); }
    bool IsRequested() { return !RequestFunctionList.IsEmpty() || CheckTutorialRequest(true); }
    // Queues the tutorials that are due, and returns false. With isCheck it only returns whether there are any. May
    // also unlock the cashbox.
    bool CheckTutorialRequest(bool isCheck);
    void ClearTutorialRequest();

    // --- The steps of a tutorial. Each waits for the player to use a widget.
    int32_t IndexPhase = 0;
    struct TutorialPhase {
        Dict<int32_t, Ref<TutorialTarget>> TargetDic = Dict<int32_t, Ref<TutorialTarget>>::Empty();
    };
    Dict<IslandId, TutorialPhase> TutorialPhaseDic = Dict<IslandId, TutorialPhase>::Empty();
    bool IsDoingTutorial(IslandId id, int32_t index) const {
        return IsRequestProcessing && RequestFunction == id && IndexPhase == index;
    }
    void GoNextPhase() { m_IsNextPhase = m_IsNextPhase || IsRequestProcessing; } // the player has used the widget
    Routine WaitTutorialPhase();

protected:
    bool m_IsNextPhase = false;
};
