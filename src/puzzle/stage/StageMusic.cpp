#include "puzzle/stage/StageMusic.h"

#include "assets/AddressableKeyEnum.h"
#include "assets/SoundManager.h"
#include "design/DesignTables.h"
#include "design/events/EventBeginnerEventData.h"
#include "design/events/EventBingoData.h"
#include "design/events/EventCoopMonsterBattleESData.h"
#include "design/events/EventEmergencyQuestData.h"
#include "design/events/EventSeasonPassESData.h"
#include "design/puzzle/MonsterDatas.h"
#include "design/puzzle/PuzzleStage.h"
#include "design/puzzle/PuzzleStageData.h"
#include "design/puzzle/StageDatas.h"
#include "engine/values/Random.h"
#include "engine/values/Static.h"
#include "events/ScheduleManager.h"
#include "puzzle/monsters/PuzzleRepelAdapter.h"
#include "session/MasterDataLoader.h"
#include "session/StageContext.h"

using Define::Stage::EventType;
using Define::Stage::StageType;
namespace Key = AddressableKeyEnum;

namespace {

struct Song {
    Text Address = "";
    float Volume = 90;
};

enum class Family { Custom, SubQuest, SeasonPass, Bingo, CoopMonsterBattle, BeginnerEvent, EmergencyQuest, Count };

// Another song than last time, where there are several.
Text Vary(Family family, const List<Text>& songs) {
    struct Songs {
        int32_t Last[static_cast<size_t>(Family::Count)] = {};
    };
    static Static<Songs> s_Played;
    Songs& played = s_Played;
    if (songs.IsEmpty()) return "";
    int32_t& last = played.Last[static_cast<size_t>(family)];
    constexpr int32_t Tries = 10;
    int32_t drawn = last;
    for (int32_t i = 0; i < Tries && drawn == last; ++i) drawn = Random::Range(0, songs.Count());
    last = std::min(drawn, songs.Count() - 1);
    return songs[last];
}

template <class Data>
Text OfEvent(const Data& data, Family family, auto songs) {
    return data && data->BaseData ? Vary(family, (*data->BaseData).*songs) : Text("");
}

Text OfEvent(const ScheduleManager& events) {
    const Shared<EventSeasonPassESData>& pass = events.mCurrentSchedule_SeasonPassESData;
    switch (GetStageContext().mEventType) {
        case EventType::SeasonPassES:
            return pass && pass->SeasonPassBaseData
                       ? Vary(Family::SeasonPass, pass->SeasonPassBaseData->SeasonPassPuzzleBGM)
                       : Text("");
        case EventType::Bingo:
            return OfEvent(events.mCurrentSchedule_BingoData, Family::Bingo,
                           &EventBingoData::EventBingoBaseData::BingoPuzzleBGM);
        case EventType::CoopMonsterBattleES:
            return OfEvent(events.mCurrentSchedule_CoopMonsterBattleESData, Family::CoopMonsterBattle,
                           &EventCoopMonsterBattleESData::BaseDataModel::PuzzleBGM);
        case EventType::BeginnerEvent:
            return OfEvent(events.mCurrentSchedule_BeginnerEventData, Family::BeginnerEvent,
                           &EventBeginnerEventData::EventBaseData::PuzzleBGM);
        default: return "";
    }
}

Text OfMonster(const PuzzleStageData& stage, const ScheduleManager* events) {
    const Shared<MonsterDatas> monsters = GetTables().MonsterData;
    const auto monster = monsters ? monsters->GetMonster(stage.mMonsterKind) : nullptr;
    Text song = monster && !monster->priority_bgm.IsEmpty() ? monster->priority_bgm[0] : Text("");
    const StageContext& context = GetStageContext();
    const auto pass = events && context.mStageType == StageType::Event && context.mEventType == EventType::SeasonPassES
                          ? events->mCurrentSchedule_SeasonPassESData
                          : nullptr;
    if (pass && pass->SeasonPassBaseData && !pass->SeasonPassBaseData->SeasonPassPuzzleMonsterBGM.IsEmpty())
        song = pass->SeasonPassBaseData->SeasonPassPuzzleMonsterBGM;
    return song.IsEmpty() ? SoundManager::GetKeyName(Key::RC_BGM_026) : song;
}

Song OfScenery(int32_t scenery) {
    constexpr int32_t Songs[] = {Key::RC_BGM_036, Key::RC_BGM_039, Key::RC_BGM_040, Key::RC_BGM_041, Key::RC_BGM_046,
                                 Key::RC_BGM_053, Key::RC_BGM_065, Key::RC_BGM_074, Key::RC_BGM_076};
    const bool isKnown = scenery >= 0 && static_cast<size_t>(scenery) < std::size(Songs);
    return {SoundManager::GetKeyName(Songs[isKnown ? scenery : 0]), 72};
}

Song Choose() {
    const StageContext& context = GetStageContext();
    const Shared<PuzzleStageData> stage = context.mPuzzleStageParData;
    const Ref<ScheduleManager> events = ScheduleManager::IsExist() ? ScheduleManager::Instance() : nullptr;
    const bool isMonster = stage && stage->mQuestKind == PuzzleStageData::eQuestKind::MONSTER_BATTLE;
    if (context.PuzzleEmergencyValidStage) {
        const Text song = events ? OfEvent(events->mCurrentSchedule_EmergencyQuestData, Family::EmergencyQuest,
                                           &EventEmergencyQuestData::EventBaseData::PuzzleBGM)
                                 : Text("");
        if (!song.IsEmpty() || !isMonster) return {song};
    }
    if (isMonster) return {OfMonster(*stage, events.Get())};
    if (PuzzleRepelAdapter::IsRepelStage()) return {SoundManager::GetKeyName(Key::RC_BGM_026)};
    if (stage && stage->mCustomBackgroundMusicUse && !stage->mBackgroundMusicKey.IsEmpty()) {
        List<Text> songs;
        for (const int32_t key : stage->mBackgroundMusicKey) songs.Add(SoundManager::GetKeyName(key));
        return {Vary(Family::Custom, songs)};
    }
    if (context.mStageType == StageType::Event) return {events ? OfEvent(*events) : Text("")};
    if (context.IsSubQuestStage) {
        List<Text> songs = {SoundManager::GetKeyName(Key::RC_BGM_025)};
        if (MasterDataLoader::IsRemoteDataLoaded) songs.Add(SoundManager::GetKeyName(Key::RC_BGM_024));
        return {Vary(Family::SubQuest, songs)};
    }
    if (!context.mStage || context.mStage->displayid <= 1) return {};
    return OfScenery(context.mPuzzleStage ? context.mPuzzleStage->bgid : 0);
}

} // namespace

void StageMusic::Play() {
    const Song song = Choose();
    if (!song.Address.IsEmpty()) SoundManager::Instance()->PlayBGM(song.Address, song.Volume, 1);
}
