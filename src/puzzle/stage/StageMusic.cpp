/*
 * Chooses the possible songs for the current stage, draws one and hands it to SoundManager. Choose
 * tests the special cases from the most specific to the plain scenery, and the first that applies
 * wins. Vary then remembers the drawn index for each source of songs, so that repeated calls bring
 * some variety. An empty list means that Start doesn't call PlayBGM.
 */
#include "puzzle/stage/StageMusic.h"

#include "assets/AddressableKeyEnum.h"
#include "assets/SoundManager.h"
#include "core/StringUtils.h"
#include "design/DesignTables.h"
#include "design/events/EventEmergencyQuestData.h"
#include "design/events/EventSeasonPassESData.h"
#include "design/puzzle/MonsterDatas.h"
#include "design/puzzle/PuzzleStage.h"
#include "design/puzzle/PuzzleStageData.h"
#include "design/puzzle/StageDatas.h"
#include "engine/values/Random.h"
#include "engine/values/Static.h"
#include "events/ScheduleManager.h"
#include "events/StageEvent.h"
#include "puzzle/monsters/PuzzleRepelAdapter.h"
#include "session/MasterDataLoader.h"
#include "session/StageContext.h"

using Define::Stage::EventType;
using Define::Stage::StageType;
namespace Key = AddressableKeyEnum;

namespace {

// The source of the songs. Each event has its own number, from OfEvents on.
enum Family : int32_t { None, Custom, SubQuest, OfEvents, Most = OfEvents + 16 };

// From is the index into the memory of Vary, so it must stay below Most. For events this means an
// EventType from 0 to 15.
struct Choice {
    List<Text> Songs = List<Text>::Empty();
    int32_t From = None;
    float Volume = 90;
};

List<Text> Only(int32_t key) { return {SoundManager::GetKeyName(key)}; }

// Returns a random song, if possible another one than last time.
Text Vary(const Choice& choice) {
    struct Played {
        int32_t Last[Most] = {};
    };
    static Static<Played> s_Played;
    Played& played = s_Played;
    if (choice.Songs.IsEmpty()) return "";
    // What is remembered is the position in the list, not the song. If the list of a source
    // changes, the same number can mean another song.
    int32_t& last = played.Last[choice.From];
    constexpr int32_t Tries = 10;
    int32_t drawn = last;
    // The limit on tries ends the loop for a list with a single song, where index 0 is drawn each
    // time. As the memory starts at 0, the first draw from a longer list already tends to avoid
    // its first song.
    for (int32_t i = 0; i < Tries && drawn == last; ++i) drawn = Random::Range(0, choice.Songs.Count());
    last = std::min(drawn, choice.Songs.Count() - 1);
    return choice.Songs[last];
}

Choice OfEvent(EventType type) {
    const StageEvent* event = StageEvent::Find(type);
    return event ? Choice{event->Songs(), OfEvents + static_cast<int32_t>(type)} : Choice();
}

Text OfMonster(const PuzzleStageData& stage, const ScheduleManager* events) {
    const Shared<MonsterDatas> monsters = GetTables().MonsterData;
    const auto monster = monsters ? monsters->GetMonster(stage.mMonsterKind) : nullptr;
    // The monster's first song is only the start: a season pass with its own monster song replaces
    // it, and RC_BGM_026 fills in if both are empty.
    Text song = monster && !monster->priority_bgm.IsEmpty() ? monster->priority_bgm[0] : Text("");
    const StageContext& context = GetStageContext();
    const auto pass = events && context.mStageType == StageType::Event && context.mEventType == EventType::SeasonPassES
                          ? events->mCurrentSchedule_SeasonPassESData
                          : nullptr;
    if (pass && pass->SeasonPassBaseData && !pass->SeasonPassBaseData->SeasonPassPuzzleMonsterBGM.IsEmpty())
        song = pass->SeasonPassBaseData->SeasonPassPuzzleMonsterBGM;
    return song.IsEmpty() ? SoundManager::GetKeyName(Key::RC_BGM_026) : song;
}

Choice OfScenery() {
    constexpr int32_t Songs[] = {Key::RC_BGM_036, Key::RC_BGM_039, Key::RC_BGM_040, Key::RC_BGM_041, Key::RC_BGM_046,
                                 Key::RC_BGM_053, Key::RC_BGM_065, Key::RC_BGM_074, Key::RC_BGM_076};
    const Shared<PuzzleStage> stage = GetStageContext().mPuzzleStage;
    // Only a bgid from 0 to 8 has a song here. Others, and a missing stage, use the first one. The
    // sign is checked before the cast, which would turn -1 into a huge number.
    const bool isKnown = stage && stage->bgid >= 0 && static_cast<size_t>(stage->bgid) < std::size(Songs);
    return {Only(Songs[isKnown ? stage->bgid : 0]), None, 72};
}

Choice Choose() {
    const StageContext& context = GetStageContext();
    const Shared<PuzzleStageData> stage = context.mPuzzleStageParData;
    const Ref<ScheduleManager> events = ScheduleManager::IsExist() ? ScheduleManager::Instance() : nullptr;
    const bool isMonster = stage && stage->mQuestKind == PuzzleStageData::eQuestKind::MONSTER_BATTLE;
    if (context.PuzzleEmergencyValidStage) {
        const Choice choice = OfEvent(EventType::EmergencyQuest);
        // A monster battle goes on to the monster's song if the event has none. For other stages
        // the empty choice is returned.
        if (!choice.Songs.IsEmpty() || !isMonster) return choice;
    }
    if (isMonster) return {{OfMonster(*stage, events.Get())}};
    if (PuzzleRepelAdapter::IsRepelStage()) return {Only(Key::RC_BGM_026)};
    if (stage && stage->mCustomBackgroundMusicUse && !stage->mBackgroundMusicKey.IsEmpty()) {
        Choice choice{.From = Custom};
        for (const int32_t song : stage->mBackgroundMusicKey) choice.Songs.Add(StringUtils::GetBgmKeyAsString(song));
        return choice;
    }
    if (context.mStageType == StageType::Event) return OfEvent(context.mEventType);
    if (context.IsSubQuestStage) {
        Choice choice{Only(Key::RC_BGM_025), SubQuest};
        // The second song joins the draw only once the remote data is loaded; until then the list
        // has one entry.
        if (MasterDataLoader::IsRemoteDataLoaded) choice.Songs.AddAll(Only(Key::RC_BGM_024));
        return choice;
    }
    if (!context.mStage || context.mStage->displayid <= 1) return {};
    return OfScenery();
}

void Start(const Choice& choice) {
    const Text song = Vary(choice);
    if (!song.IsEmpty()) SoundManager::Instance()->PlayBGM(song, choice.Volume, 1);
}

} // namespace

// Lists the songs without drawing, so asking for them doesn't affect what Play picks next.
List<Text> StageMusic::Songs() { return Choose().Songs; }

void StageMusic::Play() { Start(Choose()); }
void StageMusic::PlayScenery() { Start(OfScenery()); }

void StageMusic::PlayBattle() {
    const auto event =
        ScheduleManager::IsExist() ? ScheduleManager::Instance()->mCurrentSchedule_EmergencyQuestData : nullptr;
    const bool isOfEvent = GetStageContext().PuzzleEmergencyValidStage && event && event->BaseData;
    // Needs both a valid emergency stage and loaded event data; an empty text leads to RC_BGM_019
    // below.
    const Text song = isOfEvent ? event->BaseData->PuzzleStartBGM : Text("");
    SoundManager::Instance()->PlayBGM(song.IsEmpty() ? SoundManager::GetKeyName(Key::RC_BGM_019) : song);
}

void StageMusic::HoldBattle() {
    const Ref<SoundManager> sound = SoundManager::Instance();
    // An earlier hold may still be active and would keep the battle music from starting, so it is
    // released first and set again afterwards.
    sound->SetFixBgm(false);
    PlayBattle();
    sound->SetFixBgm(true);
}
