#pragma once

#include "core/Prelude.h"

class IslandManager;

// Hides all characters on the island as long as an object of this class exists, also those that come meanwhile.
class HiddenCompanions {
public:
    explicit HiddenCompanions(IslandManager& island);
    ~HiddenCompanions();
    HiddenCompanions(const HiddenCompanions&) = delete;

private:
    Ref<IslandManager> m_Island;
};
