#pragma once

#include "GameServer.h"
#include "engine/describe/Json.h"

#include <span>

// A record of the analytics that has come to the server.
struct ArrivedRecord {
    Text Kind, Body;
    JsonValue Fields;
};

// In the order in which they came, of a server that remembers.
List<ArrivedRecord> ArrivedRecords(const GameServer& server);

// A kind with those of its fields that count: {"menu_enter enter=4"}
struct ExpectedRecord {
    const char* Line;
    int Times = 1;
};
// Tells what has not arrived, and what has besides. Empty when it is as expected, in any order: some records travel
// before others.
Text Compare(List<ArrivedRecord> arrived, std::span<const ExpectedRecord> expected);
