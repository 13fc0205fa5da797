/*
 * Defines and registers one controller class for each number listed below, with the behaviour of
 * the base class and no members of its own.
 */
#include "island/IslandSectionBaseController.h"

// Sections that have nothing of their own. Scenes name all of them by their number.
#define PLAIN_SECTION(Number)                                                            \
    class IslandSection##Number##Controller final : public IslandSectionBaseController { \
        DESCRIBED(IslandSection##Number##Controller);                                    \
    };                                                                                   \
    COMPONENT(IslandSection##Number##Controller, BASE(IslandSectionBaseController))

// The digits become part of the class name as they are written, so the leading zeros count: 0001
// gives IslandSection0001Controller, and 1 would give a name that no longer matches.
PLAIN_SECTION(0001);
PLAIN_SECTION(0004);
PLAIN_SECTION(0005);
PLAIN_SECTION(0012);
PLAIN_SECTION(0016);
PLAIN_SECTION(0018);
PLAIN_SECTION(0019);
PLAIN_SECTION(0020);
PLAIN_SECTION(0022);
PLAIN_SECTION(0023);
PLAIN_SECTION(0024);
PLAIN_SECTION(0025);
PLAIN_SECTION(9900);
