#pragma once

#include "home/HomeGame.h"

// Brings everything up to date whenever the home is built: after the title and after each stage. It shows nothing
// itself, but leaves requests for what HomeEntry then comes to.
class HomeSetup : public HomeConcern {
public:
    using HomeConcern::HomeConcern;

    // Behind a covered screen. It ends whatever fails.
    Task<> InitRoutine();

private:
    void OpenStages();
};
