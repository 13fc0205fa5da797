/*
 * Creates the one shared DesignTables object on the first call.
 */
#include "design/DesignTables.h"

DesignTables& GetTables() {
    static Static<DesignTables> s_Tables;
    return s_Tables;
}
