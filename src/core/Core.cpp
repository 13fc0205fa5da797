#include "core/Prelude.h"
