/*
 * Holds one culture for the whole process, Japanese until SetCulture changes it.
 */
#include "engine/text/Culture.h"

namespace engine {

static Culture g_Culture = Culture::Japanese;

Culture CurrentCulture() { return g_Culture; }
void SetCulture(Culture culture) { g_Culture = culture; }

} // namespace engine
