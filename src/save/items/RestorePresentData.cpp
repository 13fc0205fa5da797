/*
 * Lists which members of the server's restore data take part in JSON conversion, and repairs
 * containers after reading. A new member needs an entry in its struct's DESCRIBE line here as well
 * as its declaration. The AfterRead methods replace dictionaries and lists that reading left
 * missing with empty ones. SubQuest and IslandBuilding also run theirs from the constructor, so
 * SubQuest::RestoreCleardInfo can walk the dictionary without testing it for null.
 */
#include "save/items/RestorePresentData.h"

#include "save/MakeMissing.h"

DESCRIBE(RestorePresentData::NormalQuest, FIELD(StageId));
DESCRIBE(RestorePresentData::MasterQuest, FIELD(StageId));
DESCRIBE(RestorePresentData::Island, FIELD(Progress), FIELD(ProgressList), FIELD(KeyList), FIELD(IslandGrowthLv),
         FIELD(PurrletCapacity));
DESCRIBE(RestorePresentData::IslandBuilding, FIELD(ChoiceInfoPerSectionDic), FIELD(BuildingItemList));
DESCRIBE(RestorePresentData::SubQuest::UnitPerIndex, FIELD(IsNew), FIELD(IsSawIntroductionStory),
         FIELD(IsSawStartStory), FIELD(StageIndex), FIELD(StagePlayCount));
DESCRIBE(RestorePresentData::SubQuest::UnitPerSection, FIELD(Index), FIELD(UnitPerIndex));
DESCRIBE(RestorePresentData::SubQuest, FIELD(ClearedInfos));
DESCRIBE(RestorePresentData::PictBookReward, FIELD(ClearNum));
DESCRIBE(RestorePresentData::Mewkin, FIELD(Id));
DESCRIBE(RestorePresentData::EnvironmentBiology, FIELD(Id));
DESCRIBE(RestorePresentData::PrivacyOption, FIELD(Category), FIELD(Version), FIELD(Agree));
DESCRIBE(RestorePresentData::Option, FIELD(UseBgm), FIELD(UseSE), FIELD(UseVibration), FIELD(UsePuzzleDirection),
         FIELD(IsEnergySaving));
DESCRIBE(RestorePresentData::Tutorial, FIELD(Type), FIELD(Id));
DESCRIBE(RestorePresentData::SeasonPassES, FIELD(ScheduleId), FIELD(EventId), FIELD(IsTicket), FIELD(TokenNum),
         FIELD(PassLevel), FIELD(StageIndex), FIELD(StageDisplayID), FIELD(TicketRewardReceiveDataList),
         FIELD(FreeRewardReceiveDataList));
DESCRIBE(RestorePresentData::Bingo, FIELD(ScheduleId), FIELD(EventId), FIELD(BingoNum), FIELD(TicketNum),
         FIELD(StageIndex), FIELD(StageDisplayID), FIELD(RewardReceiveDataList));
DESCRIBE(RestorePresentData::RirePower, FIELD(LargestEverFriendNum));
DESCRIBE(RestorePresentData, FIELD(NormalQuestData), FIELD(MasterQuestData), FIELD(IslandData),
         FIELD(IslandBuildingData), FIELD(SubQuestData), FIELD(PictBookRewardData), FIELD(MewkinData),
         FIELD(EnvironmentBiologyData), FIELD(PrivacyOptionData), FIELD(OptionData), FIELD(TutorialData),
         FIELD(SeasonPassESData), FIELD(BingoData), FIELD(RirePowerData));

namespace {

// Gives the field a new empty map only when it has none; a map that was read, even an empty one,
// stays as it is. Running it twice therefore changes nothing, which matters because AfterRead runs
// in the constructor and again after reading.
template <class Map>
void MakeMap(JsonDictionaryOf<Map>& field) {
    if (!field.Dictionary()) field = New<Map>(Map::Empty());
}

} // namespace

void RestorePresentData::Island::AfterRead() { Data::MakeMissing(ProgressList, KeyList); }

void RestorePresentData::IslandBuilding::AfterRead() {
    MakeMap(ChoiceInfoPerSectionDic);
    Data::MakeMissing(BuildingItemList);
}

void RestorePresentData::SubQuest::AfterRead() { MakeMap(ClearedInfos); }
