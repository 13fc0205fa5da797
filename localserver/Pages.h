#pragma once

#include "core/Prelude.h"

// Returns the preferred language of an Accept-Language header: "de" for "de-DE,de;q=0.9".
Text LanguageOf(const Text& accepted);
