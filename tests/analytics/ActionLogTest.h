#pragma once

#include "analytics/ConnectAnalytics.h"
#include "engine/describe/Json.h"
#include "engine/testing/GameTest.h"
#include "save/UserData.h"
#include "save/analytics/ActiionLogSaves.h"

// Gives access to the records that wait to be sent.
struct ActionLogTest : GameTest {
    ActionLogTest() { ConnectAnalytics(); }

    static Data::User::ActiionLogSaves& Queue() { return *Data::UserData::Instance()->mActionLogSaves; }
    // Removes the first record from the low-priority queue, and returns its kind.
    static Text Take(JsonValue* fields = nullptr) {
        if (Queue().mActionLogList.IsEmpty()) return "";
        const auto entry = Queue().mActionLogList.First();
        Queue().mActionLogList.RemoveAt(0);
        if (fields) *fields = Json::Parse(entry->flag_body);
        return entry->flag_name;
    }
};
