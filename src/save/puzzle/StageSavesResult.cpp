/*
 * Answers how a stage went from one of two sources: the flags and counter stored with the result,
 * or the player's progress and the current stage context. The kind of stage, found from m_StageId,
 * picks the source, so that id must be set before the status or play count is asked for. A setter
 * that changes something also raises NeedServerSaves, and none here lowers it.
 */
#include "core/define/Stage.h"
#include "events/RunningEvents.h"
#include "save/UserData.h"
#include "save/missions/SubQuest.h"
#include "save/player/Player.h"
#include "save/player/PlayerMasterQuestData.h"
#include "save/puzzle/StageKind.h"
#include "save/puzzle/StageSaves.h"
#include "session/StageContext.h"

// The result of one stage.
namespace Data::User {

using Result = StageSaves::StageSave::PuzzleStageSave;

namespace {

constexpr int FirstStarBit = 4;
constexpr uint8_t StarBits = 3 << FirstStarBit;
constexpr uint8_t Played = static_cast<uint8_t>(Result::FlagBit::StatusPlayed);
constexpr uint8_t Clear = static_cast<uint8_t>(Result::FlagBit::StatusClear);

// The section comes from the stage context, not from m_StageId. The result can be null, which both
// callers check.
Shared<SubQuest::UnitPerSection> PlayedSubQuest() {
    return UserData::Instance()->mSubQuest->GetUnitPerSection(GetStageContext().SubQuestSectionId);
}

} // namespace

// m_Star is not stored; after a load it is -1 and Star reads the flag bits.
DESCRIBE(Result, POSITIONAL, FIELD(m_Score), FIELD(m_PlayNum), FIELD(m_Flags));

void Result::SetScore(int32_t value) {
    if (m_Score == value) return;
    m_Score = value;
    m_Flags |= static_cast<uint8_t>(FlagBit::NeedServerSaves);
}

void Result::SetFlags(uint8_t value) {
    if (m_Flags != value) m_Flags = value | static_cast<uint8_t>(FlagBit::NeedServerSaves);
}

int32_t Result::Star() const { return m_Star >= 0 ? m_Star : (m_Flags & StarBits) >> FirstStarBit; }

// m_Star starts at -1, so the first call in a run always writes the bits, even if they don't
// change. For 2 stars, bits 16 and 32 are cleared and 2 << 4 = 32 is set.
void Result::SetStar(int32_t value) {
    const int32_t star = std::min<int32_t>(static_cast<uint8_t>(value), 3);
    if (star == m_Star) return;
    m_Star = star;
    m_Flags = (m_Flags & ~StarBits) | star << FirstStarBit | static_cast<uint8_t>(FlagBit::NeedServerSaves);
}

Result::PUZZLESTAGESTATUS Result::Status() const {
    if (IsClear()) return PUZZLESTAGESTATUS::CLEAR;
    return !IsStageKept(m_StageId) && PlayNum() > 0 ? PUZZLESTAGESTATUS::PLAYED : PUZZLESTAGESTATUS::NOTPLAY;
}

void Result::SetStatus(PUZZLESTAGESTATUS status) {
    if (!IsStageKept(m_StageId)) return;
    uint8_t flags = m_Flags & ~(Played | Clear);
    // CLEAR sets both bits, 2 | 4 = 6; the star bits pass through untouched.
    if (status != PUZZLESTAGESTATUS::NOTPLAY) flags |= Played;
    if (status == PUZZLESTAGESTATUS::CLEAR) flags |= Clear;
    SetFlags(flags);
}

bool Result::IsClear() const {
    switch (KindOfStage(m_StageId)) {
        case StageKind::Main: {
            const int32_t number = StageIDHelper::StageIDToDisplayID(m_StageId);
            const int32_t latest = UserData::Instance()->mPlayer->mLatestClearStageID;
            // The latest cleared stage stands for all lower numbers: if it displays as 40, stage
            // 35 is clear and 41 is not.
            return number > 0 && latest > 0 && StageIDHelper::StageIDToDisplayID(latest) >= number;
        }
        case StageKind::SubQuest: {
            const Shared<SubQuest::UnitPerSection> quest = PlayedSubQuest();
            return quest && quest->UnitPerIndex->StageClear;
        }
        case StageKind::MaterialTour: return false;
        default: return Has(FlagBit::StatusClear);
    }
}

int32_t Result::PlayNum() const {
    using Define::Stage::EventType;
    const Shared<Player> player = UserData::Instance()->mPlayer;
    switch (KindOfStage(m_StageId)) {
        case StageKind::Main:
            return GetStageContext().IsMasterQuestStage ? player->MasterQuestSaveData->StatsPlayCount
                                                        : player->mStatsPlayCnt;
        case StageKind::SubQuest: {
            const Shared<SubQuest::UnitPerSection> quest = PlayedSubQuest();
            return quest ? quest->UnitPerIndex->StagePlayCount : -1;
        }
        default: break;
    }
    // Outside events the result's own counter is used. Within them it is ignored, and event types
    // not listed below take the player's count.
    if (GetStageContext().mStageType != Define::Stage::StageType::Event) return m_PlayNum;
    switch (const EventType event = GetStageContext().mEventType) {
        case EventType::SeasonPassES:
        case EventType::Bingo:
        case EventType::CoopMonsterBattleES:
        case EventType::BeginnerEvent: return RunningEvents::PlayCountOf(event);
        default: return player->mStatsPlayCnt;
    }
}

} // namespace Data::User
