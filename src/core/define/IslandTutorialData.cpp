/*
 * Turns the number of a released feature into the tutorial that introduces it. The two numberings
 * differ: feature 3 gives Shop, which is 4 as an Id. Numbers without a case, such as 2, give None.
 */
#include "core/define/IslandTutorialData.h"

namespace Define::IslandTutorialData {

Id ConvertFunctionReleaseIdToId(int32_t func) {
    switch (func) {
        case 1: return Id::PlayPuzzle;
        case 3: return Id::Shop;
        case 6: return Id::Cashbox;
        case 7: return Id::FriendIsland;
        case 11: return Id::DressUp;
        case 14: return Id::SurveyMewkin;
        case 15: return Id::AttackToMonster;
        case 16: return Id::InAppAchievement;
        default: return Id::None;
    }
}

} // namespace Define::IslandTutorialData
