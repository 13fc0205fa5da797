#pragma once

#include "GameServer.h"
#include "engine/describe/Json.h"

#include <span>

// An analytics record that the server has received.
struct ArrivedRecord {
    Text Kind, Body;
    JsonValue Fields;
};

// Returns the received records in their order. The server must have been started with Remembers.
List<ArrivedRecord> ArrivedRecords(const GameServer& server);

// An expected record: its kind and the fields to compare, such as {"menu_enter enter=4"}.
struct ExpectedRecord {
    const char* Line;
    int Times = 1;
};
// Returns a list of missing and unexpected records, or an empty text if there are none. Ignores the order, since some
// records are sent before others.
Text Compare(List<ArrivedRecord> arrived, std::span<const ExpectedRecord> expected);
