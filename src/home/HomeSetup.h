#pragma once

#include "engine/async/Routine.h"
#include "home/HomeGame.h"
#include "session/MasterDataLoader.h"

// Updates everything whenever the home is built: after the title and after each stage. It shows nothing itself, but
// leaves requests that HomeEntry handles.
class HomeSetup : public HomeConcern {
public:
    using HomeConcern::HomeConcern;

    // Whether the island was built from downloaded tables. MasterDataLoader may load them later, but the island stays
    // as it is.
    const bool IsBuiltOfDownloads = MasterDataLoader::IsRemoteDataLoaded;

    // Runs while the screen is covered. It always finishes: errors of single steps are only logged.
    Task<> InitRoutine();
    void UpdateSchedules(); // applies the schedules that are valid now

private:
    void FollowSchedules();
    Routine PollSchedules();
    void OpenStages();

    bool m_AwaitsNotices = false; // until the schedules are known, which decide whether the news open
};
