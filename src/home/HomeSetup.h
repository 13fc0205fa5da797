#pragma once

#include "engine/async/Routine.h"
#include "home/HomeGame.h"
#include "session/MasterDataLoader.h"

// Brings everything up to date whenever the home is built: after the title and after each stage. It shows nothing
// itself, but leaves requests for what HomeEntry then comes to.
class HomeSetup : public HomeConcern {
public:
    using HomeConcern::HomeConcern;

    // The island stands on the tables that it was built of.
    const bool IsBuiltOfDownloads = MasterDataLoader::IsRemoteDataLoaded;

    // Behind a covered screen. It ends whatever fails.
    Task<> InitRoutine();
    void UpdateSchedules(); // puts in force what the server has planned for now

private:
    void FollowSchedules();
    Routine PollSchedules();
    void OpenStages();

    bool m_AwaitsNotices = false; // and with them whether their board opens
};
