#pragma once

#include "core/Prelude.h"

class Store;

// Returns the preferred language of an Accept-Language header: "de" for "de-DE,de;q=0.9".
Text LanguageOf(const Text& accepted);

// Returns the candidate with the most votes in the last "Cat of the Month"; empty before the first one has ended.
Text WinnerOfVote(const Store& data, const List<Text>& candidates, int64_t now);
