#include "island/facilities/FacilityBaseController.h"

// Facilities where visitors only look around. Scenes refer to them by the number of their section.
#define PLAIN_FACILITY(Number)                                                 \
    class Facility##Number##Controller final : public FacilityBaseController { \
        DESCRIBED(Facility##Number##Controller);                               \
    };                                                                         \
    COMPONENT(Facility##Number##Controller, BASE(FacilityBaseController))

PLAIN_FACILITY(0020);
PLAIN_FACILITY(0022);
PLAIN_FACILITY(0023);
PLAIN_FACILITY(0024);
PLAIN_FACILITY(0025);
PLAIN_FACILITY(9900);
