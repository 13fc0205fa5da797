/*
 * Measures how long the player stays in the game and how long loading takes, and reports both as
 * records. A session begins at the start or on a resume, and ends on a pause or when the game
 * quits. Ending it stops the timers for map and puzzle, and PlaySessionLog then turns them into a
 * record and clears them. It also makes the ids for puzzles and ads, and passes on the advertising
 * id.
 */
#include "analytics/ActionLogManager.h"

#include "analytics/SessionLogs.h"
#include "core/DateTimeUtil.h"
#include "core/define/Common.h"
#include "core/device/ZUNBridge.h"
#include "engine/crypto/TextForms.h"
#include "engine/frame/Time.h"
#include "engine/values/Random.h"
#include "save/UserData.h"
#include "save/analytics/ActiionLogSaves.h"
#include "save/items/Item.h"
#include "save/player/Player.h"
#include "server/ApiRequest.h"
#include "server/records/ProfileRecords.h"
#include "server/records/SessionRecords.h"
#include "social/UserDataManager.h"

#include <cmath>

COMPONENT(ActionLogManager);

namespace {

// Gives 32 hexadecimal digits, two for each of the 16 random bytes.
Text NewId() { return engine::HexOf(engine::SecureBytes(16)); }

} // namespace

// Neither step touches the save, so they needn't wait for it as Start does.
void ActionLogManager::LateAwake() {
    UpdatePuzzlePlayID();
    StartFirebaseTime(FirebaseTimeType::BootToTapToPlay);
}

Routine ActionLogManager::Start() {
    co_await Until([] { return UserDataManager::Instance()->IsInitilized; });
    Data::UserData::Instance()->mActionLogSaves->UpdatePlayTime(true);
    // Until this is set, OnPause and OnQuit do nothing, since they use the save.
    IsInitilized = true;
    SetPlaySessionsTime(false);
}

void ActionLogManager::OnPause(bool paused) {
    if (!IsInitilized) return;
    Data::UserData::Instance()->mActionLogSaves->UpdatePlayTime(!paused);
    // Must come before PlaySessionLog, which sends nothing unless the end of the session is set.
    SetPlaySessionsTime(paused);
    if (paused) {
        PlaySessionLog();
    } else {
        ActionLog::Send_resume();
        UpdateAdvertisingId();
    }
    ActionLog::LogDeviceOfDay();
}

void ActionLogManager::OnQuit() {
    if (!IsInitilized) return;
    // If the game was paused before, that session is already reported and its beginning cleared,
    // so no second record follows.
    SetPlaySessionsTime(true);
    PlaySessionLog();
}

void ActionLogManager::UpdatePuzzlePlayID() { playid = NewId(); }
void ActionLogManager::UpdateAdMediaID() { mediaid = NewId(); }

// Sends the advertising id, if the player agrees to it. If they withdraw their consent, the server deletes the id.
void ActionLogManager::UpdateAdvertisingId() {
    if (tavro_App_API::LoginDevicesResponse::TavroSessionId().IsEmpty()) return;
    if (!Data::UserData::Instance()->mPlayer->IsGDPRAgree(Define::Common::GDPR_CATEGORY_AD)) return;
    ZUNBridge::getAdvertisingInfoAsync({this, [this](const Text& id, bool) {
                                            // tempIDFA is set only in the request's callback, so
                                            // an id is offered again on later resumes until that
                                            // has run, and not after.
                                            if (id.IsEmpty() || id == tempIDFA) return;
                                            tavro_App_API::ApiRequest::PutMeIdfa({.IDFA = id},
                                                                                 {this, [this, id] { tempIDFA = id; }},
                                                                                 {}, {.Mute = true});
                                        }});
}

// --- Sessions

void ActionLogManager::StayTimer::Set(bool finish) {
    // Adds up separate stays. Started at 10, finished at 25, started at 40 and finished at 45, it
    // holds 15 + 5 = 20 seconds. A second start keeps the first time, and a finish without a start
    // adds 0.
    const double now = Time::RealSeconds();
    if (finish) {
        Seconds += now - Since.ValueOr(now);
        Since.Reset();
    } else if (!Since.HasValue()) {
        Since = now;
    }
}

void ActionLogManager::SetPlaySessionsTimeMap(bool finish) { m_Map.Set(finish); }
void ActionLogManager::SetPlaySessionsTimePuzzle(bool finish) { m_Puzzle.Set(finish); }

void ActionLogManager::SetPlaySessionsTime(bool finish) {
    if (finish) {
        m_Ended = Time::RealSeconds();
        // Remembers which timer was running, so that it can go on after a resume. This must be
        // read before the timers are stopped, since that clears Since. If both run, the map's is
        // chosen.
        m_Stopped = m_Map.Since.HasValue() ? &m_Map : m_Puzzle.Since.HasValue() ? &m_Puzzle : nullptr;
        m_Map.Set(true);
        m_Puzzle.Set(true);
    } else {
        // Keeps the beginning of a session that is already under way.
        if (!m_Begun.HasValue()) m_Begun = Time::RealSeconds();
        m_Ended.Reset();
        if (m_Stopped) m_Stopped->Set(false);
    }
}

void ActionLogManager::PlaySessionLog() {
    if (m_Begun.HasValue() && m_Ended.HasValue()) {
        const Shared<Data::UserData> save = Data::UserData::Instance();
        const double played = m_Ended.Value() - m_Begun.Value();
        // Converts the end to clock time by going back the seconds that have passed since. If the
        // clock shows 1000 and the session ended 2.4 seconds ago, the end is 998.
        const int64_t end = DateTimeUtil::NowSeconds() - std::llround(Time::RealSeconds() - m_Ended.Value());
        // What was spent on neither map nor puzzle counts as loading: of 100 seconds with 60 on
        // the map and 30 in puzzles, 10 remain. The record is only queued here, so that it can be
        // saved before it is sent.
        ActionLog::Send_play_sessions(
            {.start_time = end - static_cast<int64_t>(played),
             .end_time = end,
             .load_time = static_cast<int64_t>(std::max(0.0, played - m_Map.Seconds - m_Puzzle.Seconds)),
             .map_time = static_cast<int64_t>(m_Map.Seconds),
             .puzzle_time = static_cast<int64_t>(m_Puzzle.Seconds),
             .stamina = save->mItem->LifeCount()},
            false);
        save->SaveActionLogs();
        ActionLog::SendStack();
    }
    // Lets the next start open a new session with empty timers. m_Stopped stays, because a resume
    // after this still needs it.
    m_Begun = m_Ended = {};
    m_Map = m_Puzzle = {};
}

// --- Loading times

void ActionLogManager::StartFirebaseTime(FirebaseTimeType type) {
    // If this type is already being measured, the first start counts and no second trace begins.
    if (!FirebaseTimeDic.TryAdd(type, Time::RealSeconds())) return;
    ZUNBridge::StartTraceFirebasePerformance(EnumName(type));
}

void ActionLogManager::StopFirebaseTime(FirebaseTimeType type) {
    const double* start = FirebaseTimeDic.Find(type);
    if (!start) return;
    // Reads the start before the entry is removed, since the pointer leads into the dictionary.
    // Fractions of a millisecond are dropped.
    const auto milliseconds = static_cast<int64_t>((Time::RealSeconds() - *start) * 1000);
    FirebaseTimeDic.Remove(type);
    ZUNBridge::StopTraceFirebasePerformance(EnumName(type));
    ActionLog::Send_firebase_time({.time = milliseconds, .type = type});
}
