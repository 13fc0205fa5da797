#pragma once

#include "analytics/ConnectAnalytics.h"
#include "engine/describe/Json.h"
#include "engine/testing/GameTest.h"
#include "save/UserData.h"
#include "save/analytics/ActiionLogSaves.h"

// Looks at the records that wait to be sent.
struct ActionLogTest : GameTest {
    ActionLogTest() { ConnectAnalytics(); }

    static Data::User::ActiionLogSaves& Queue() { return *Data::UserData::Instance()->mActionLogSaves; }
    // Takes the first of those that may get lost: its kind and a text of its fields.
    static Text Take(JsonValue* fields = nullptr) {
        if (Queue().mActionLogList.IsEmpty()) return "";
        const auto entry = Queue().mActionLogList.First();
        Queue().mActionLogList.RemoveAt(0);
        if (fields) *fields = Json::Parse(entry->flag_body);
        return entry->flag_name;
    }
};
