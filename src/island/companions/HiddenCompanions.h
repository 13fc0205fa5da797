#pragma once

#include "core/Prelude.h"

class IslandManager;

// Nobody is seen on the island as long as one of these exists, also those who come meanwhile.
class HiddenCompanions {
public:
    explicit HiddenCompanions(IslandManager& island);
    ~HiddenCompanions();
    HiddenCompanions(const HiddenCompanions&) = delete;

private:
    Ref<IslandManager> m_Island;
};
