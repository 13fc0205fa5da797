#pragma once

#include "core/Prelude.h"

// "de-DE,de;q=0.9" asks for German.
Text LanguageOf(const Text& accepted);
