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

COMPONENT(ActionLogManager);

namespace {

Text NewId() { return engine::HexOf(engine::SecureBytes(16)); }

} // namespace

void ActionLogManager::LateAwake() {
    UpdatePuzzlePlayID();
    StartFirebaseTime(FirebaseTimeType::BootToTapToPlay);
}

Routine ActionLogManager::Start() {
    co_await Until([] { return UserDataManager::Instance()->IsInitilized; });
    Data::UserData::Instance()->mActionLogSaves->UpdatePlayTime(true);
    IsInitilized = true;
    SetPlaySessionsTime(false);
}

void ActionLogManager::OnPause(bool paused) {
    if (!IsInitilized) return;
    Data::UserData::Instance()->mActionLogSaves->UpdatePlayTime(!paused);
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
    SetPlaySessionsTime(true);
    PlaySessionLog();
}

void ActionLogManager::UpdatePuzzlePlayID() { playid = NewId(); }
void ActionLogManager::UpdateAdMediaID() { mediaid = NewId(); }

// The server forgets the id when the player has taken back the consent.
void ActionLogManager::UpdateAdvertisingId() {
    if (tavro_App_API::LoginDevicesResponse::TavroSessionId().IsEmpty()) return;
    if (!Data::UserData::Instance()->mPlayer->IsGDPRAgree(Define::Common::GDPR_CATEGORY_AD)) return;
    ZUNBridge::getAdvertisingInfoAsync({this, [this](const Text& id, bool) {
                                            if (id.IsEmpty() || id == tempIDFA) return;
                                            tavro_App_API::ApiRequest::PutMeIdfa({.IDFA = id},
                                                                                 {this, [this, id] { tempIDFA = id; }},
                                                                                 {}, {.Mute = true});
                                        }});
}

// --- Sessions

void ActionLogManager::StayTimer::Set(bool finish) {
    const int64_t now = DateTimeUtil::NowSeconds();
    if (finish) {
        if (StartTime > 0) StayTime += now - StartTime;
        StartTime = 0;
    } else if (StartTime == 0) {
        StartTime = now;
    }
}

void ActionLogManager::SetPlaySessionsTimeMap(bool finish) { m_Map.Set(finish); }
void ActionLogManager::SetPlaySessionsTimePuzzle(bool finish) { m_Puzzle.Set(finish); }

void ActionLogManager::SetPlaySessionsTime(bool finish) {
    if (finish) {
        PlayEndTime = DateTimeUtil::NowSeconds();
        m_Stopped = m_Map.StartTime > 0 ? &m_Map : m_Puzzle.StartTime > 0 ? &m_Puzzle : nullptr;
        m_Map.Set(true);
        m_Puzzle.Set(true);
    } else {
        if (PlayStartTime == 0) PlayStartTime = DateTimeUtil::NowSeconds();
        PlayEndTime = 0;
        if (m_Stopped) m_Stopped->Set(false);
    }
}

void ActionLogManager::PlaySessionLog() {
    if (PlayStartTime != 0 && PlayEndTime != 0) {
        const Shared<Data::UserData> save = Data::UserData::Instance();
        const int64_t loaded = PlayEndTime - PlayStartTime - m_Map.StayTime - m_Puzzle.StayTime;
        ActionLog::Send_play_sessions({.start_time = PlayStartTime,
                                       .end_time = PlayEndTime,
                                       .load_time = std::max<int64_t>(0, loaded),
                                       .map_time = m_Map.StayTime,
                                       .puzzle_time = m_Puzzle.StayTime,
                                       .stamina = save->mItem->LifeCount()},
                                      false);
        save->SaveActionLogs();
        ActionLog::SendStack();
    }
    PlayStartTime = PlayEndTime = 0;
    m_Map = m_Puzzle = {};
}

// --- Waiting

void ActionLogManager::StartFirebaseTime(FirebaseTimeType type) {
    if (!FirebaseTimeDic.TryAdd(type, Time::RealSeconds())) return;
    ZUNBridge::StartTraceFirebasePerformance(EnumName(type));
}

void ActionLogManager::StopFirebaseTime(FirebaseTimeType type) {
    const double* start = FirebaseTimeDic.Find(type);
    if (!start) return;
    const auto milliseconds = static_cast<int64_t>((Time::RealSeconds() - *start) * 1000);
    FirebaseTimeDic.Remove(type);
    ZUNBridge::StopTraceFirebasePerformance(EnumName(type));
    ActionLog::Send_firebase_time({.time = milliseconds, .type = type});
}
