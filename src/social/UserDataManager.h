#pragma once

#include "core/SceneSingleton.h"
#include "engine/async/Routine.h"

// Loads the player's save when the game starts, keeps what changes with time going, and saves all of it at once:
//     UserDataManager::Instance()->Save();
class UserDataManager : public SceneSingleton<UserDataManager> {
public:
    bool IsInitilized = false;

    // Writes nothing before the start is over. Without force it writes nothing either while a section is damaged.
    void Save(bool force = false);
    bool IsCrush() const;

    void OnStart() override { StartRoutine(Start()); }

private:
    Routine Start();
    DESCRIBED(UserDataManager);
};
