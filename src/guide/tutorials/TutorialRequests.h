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

// The island's tutorials that are due, in their order, and how far the one that runs has come. The island plays them as
// soon as it is free.
class TutorialRequests {
public:
    using IslandId = Define::IslandTutorialData::Id;
    using Ids = List<IslandId>;

    bool IsRequestWait = false;       // until the first one may begin
    bool IsRequestProcessing = false; // they are played
    IslandId RequestFunction{};       // that waits or is played
    Ids RequestFunctionList = Ids::Empty();
    Ids RequestFunctionBackupList = Ids::Empty(); // due since the start, for the next look at the queue
    Ids Untaught = Ids::Empty();                  // that could not be played: they wait for the next start of the game

    void RequestTutorial(IslandId id);
    void RequestTutorialBackup(IslandId id);
    bool FindRequest(IslandId id) const { return RequestFunctionList.Contains(id); }
    bool IsRequested() { return !RequestFunctionList.IsEmpty() || CheckTutorialRequest(true); }
    // Queues what has become due, or only tells whether anything is.
    bool CheckTutorialRequest(bool isCheck);
    void ClearTutorialRequest();

    // --- Steps of a tutorial, each with the widget that it waits for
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
