#pragma once

#include "core/Prelude.h"
#include "engine/async/Task.h"

// What a simple web page says, for places that can't show the page itself.

// Its paragraphs, each in a line of its own.
Text TextOfPage(std::string_view html);
// In the player's language, if the server has it; empty when the page can't be read.
Task<Text> FetchPageText(Text address);
