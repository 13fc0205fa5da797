/*
 * Compares the lookup tables for asset keys, layers, scenes, tags, schedule words and animator ids
 * with fixed samples. The helpers are called as plain functions, so no fixture or order of calls
 * is needed. Many samples probe input that matches nothing, since the helpers answer it in
 * different ways: an empty address, -1, an absent text or a default enumerator. The animator part
 * works differently: it walks through whole enumerations and recomputes the values from the names.
 */
#include "assets/AddressableKeyEnum.h"
#include "assets/AddressableKeyHelper.h"
#include "assets/AnimatorParameter.h"
#include "assets/LayerNameHelper.h"
#include "assets/SceneNameHelper.h"
#include "assets/ScheduleHelper.h"
#include "assets/TagNameHelper.h"
#include "core/define/Schedule.h"
#include "engine/anim/AnimationId.h"

#include <gtest/gtest.h>

using AddressableKeyHelper::GetAddress;
using AddressableKeyHelper::GetSameGroup;

TEST(AssetKeys, StandForTheirAddresses) {
    // An enumerator can't spell this address, because its name has to drop the hyphens. The text
    // must therefore come from the table and not from the enumerator.
    EXPECT_EQ(GetAddress(AddressableKeyEnum::FOTUDMarugo_SmallPr6NDB), "FOT-UDMarugo_Small-Pr6N-DB");
    // The samples are spread over the table, so that a missing or extra entry shows up as a shift.
    // The sounds show this best: 1286, 1292 and 1303 are 17, 23 and 34 plus 1269. Keys outside the
    // table, such as -1 and 1 << 20, must give an empty address.
    const std::pair<int, const char*> keys[] = {{-1, ""},
                                                {0, "FOT-Slump-Std"},
                                                {551, "BaseGameFont"},
                                                {934, "CommonPopupMini"},
                                                {1274, "TitleSceneRoot"},
                                                {1286, "RC_SE_017"},
                                                {1292, "RC_SE_023"},
                                                {1303, "RC_SE_034"},
                                                {4822, "ComingSoonPopup"},
                                                {4992, "MedalDescriptionPopup"},
                                                {8234, "HonorAtlas"},
                                                {1 << 20, ""},
                                                {2709, "WordingSpriteEN_BLTIN_SPRITE"}};
    for (const auto& [key, address] : keys) EXPECT_EQ(GetAddress(key), address) << key;
}

TEST(AssetKeys, GroupTheWordingsOfALanguage) {
    // Head is the key that stands for the group, and First and Last are the ends of its run of
    // keys. Head lies inside the run and not at its start, for example 1452 in 1435 to 1614.
    const struct {
        int Head, First, Last;
        const char* Address;
    } groups[] = {{1452, 1435, 1614, "WordingDE_BLTIN_COMMON"},   {1632, 1615, 1794, "WordingES_BLTIN_COMMON"},
                  {1812, 1795, 1974, "WordingFR_BLTIN_COMMON"},   {1992, 1975, 2154, "WordingIT_BLTIN_COMMON"},
                  {2175, 2155, 2347, "WordingJP_BLTIN_COMMON"},   {2365, 2348, 2527, "WordingKO_BLTIN_COMMON"},
                  {2545, 2528, 2707, "WordingPTBR_BLTIN_COMMON"}, {2735, 2718, 2897, "WordingZHCN_BLTIN_COMMON"},
                  {5930, 5910, 6102, "WordingEN_COMMON"},         {6120, 6103, 6282, "WordingES_COMMON"},
                  {6300, 6283, 6462, "WordingFR_COMMON"},         {6480, 6463, 6642, "WordingIT_COMMON"},
                  {6660, 6643, 6822, "WordingKO_COMMON"},         {6840, 6823, 7002, "WordingPTBR_COMMON"},
                  {7030, 7013, 7192, "WordingZHCN_COMMON"},       {7210, 7193, 7372, "WordingZHTW_COMMON"},
                  {7393, 7373, 7565, "WordingEN_BLTIN_COMMON"},   {7586, 7566, 7758, "WordingJP_COMMON"},
                  {7776, 7759, 7938, "WordingDE_COMMON"},         {7956, 7939, 8118, "WordingZHTW_BLTIN_COMMON"}};
    for (const auto& group : groups) {
        const List<int32_t> keys = GetSameGroup(group.Head);
        EXPECT_EQ(GetAddress(group.Head), group.Address);
        EXPECT_EQ(keys.First(), group.First) << group.Address;
        // The run from 1435 to 1614 has 180 keys, so index 179 must hold 1614. A gap or a
        // duplicate before it would put another key there. The list may go on after that, which is
        // why its last element isn't compared.
        const int count = group.Last - group.First + 1;
        EXPECT_EQ(keys[count - 1], group.Last) << group.Address;
        // Tables that were added later are at the end of the list.
        for (const char* table : {"EMERGENCYQUEST", "OPTIONSETTING", "PLAYERICON"})
            EXPECT_TRUE(keys.Find([&](int32_t key) { return GetAddress(key).EndsWith(Text("_") + table); }))
                << group.Address << ' ' << table;
    }
    // A key that heads no group comes back alone. This holds even for 1453, the neighbour of the
    // head 1452, and for keys without an address, so callers get a list of one and not an empty
    // one.
    for (const int key : {1453, 934, -1, 1 << 20}) EXPECT_EQ(GetSameGroup(key), List<int32_t>{key});
}

TEST(LayerNames, TurnIntoMasksAndBack) {
    using namespace LayerNameHelper;
    EXPECT_EQ(LayerNames().Last(), "UI3D");
    // No layer is reported as -1: as the index for a default value, and as the mask for 13.
    EXPECT_EQ(GetLayer({}), -1);
    EXPECT_EQ(GetLayerMask(static_cast<LayerNameEnum>(13)), -1);
    EXPECT_EQ(GetLayer(LayerNameEnum::GameEffect), 8);
    // Default is bit 0 and UI3D is bit 14, so the sum is 1 + 16384. The default value in the list
    // must add nothing.
    EXPECT_EQ(CreateLayerMask({LayerNameEnum::Default, LayerNameEnum::UI3D, {}}), 16385);
    // The first number is a mask over positions in the game's own list, the second one a mask over
    // the engine's layers. Position 3 is layer 4, so 8 becomes 16, and position 11 is layer 14, so
    // 2048 becomes 16384. The extremes are special: no position turns into -1, and all positions
    // turn into LAYER_MASK_ALL, which has to differ from -1 for the way back to work.
    const std::pair<int, int> masks[] = {{-1, LAYER_MASK_ALL}, {0, -1}, {3, 3}, {8, 16}, {1 << 11, 16384}};
    for (const auto& [mask, layerMask] : masks) {
        EXPECT_EQ(ConvertMaskToLayerMask(mask), layerMask);
        EXPECT_EQ(ConvertLayerMaskToMask(layerMask), mask);
    }
    EXPECT_EQ(ConvertLayerMaskToMask(8), 0); // a layer that the game doesn't use
}

TEST(SceneAndTagNames, AreExact) {
    EXPECT_EQ(SceneNameHelper::ConvertFromPath("Assets/Scenes/TitleScene.scene"), SceneNameEnum::TitleScene);
    // A digit must not be taken for the number of a scene.
    EXPECT_EQ(SceneNameHelper::ConvertFromFull("3"), SceneNameEnum());
    EXPECT_TRUE(SceneNameHelper::GetFullName({}).IsAbsent());
    EXPECT_EQ(TagNameHelper::Convert("Landmark"), TagNameEnum::Landmark);
    // Case matters, so this matches no tag.
    EXPECT_EQ(TagNameHelper::Convert("untagged"), TagNameEnum());
    EXPECT_TRUE(TagNameHelper::GetTagName(static_cast<TagNameEnum>(3)).IsAbsent());
}

TEST(ScheduleWords, FallBackToTheFirstValue) {
    using namespace Define::Schedule;
    EXPECT_EQ(ScheduleHelper::GetTypeFromScheduleCategory("Control"), CATEGORY::CONTROL);
    // Null and unknown words are allowed. They end in NOTICE, POWERUP and OTHER, so a caller can't
    // tell "bingo" from a real POWERUP by the result.
    EXPECT_EQ(ScheduleHelper::GetTypeFromScheduleCategory(nullptr), CATEGORY::NOTICE);
    EXPECT_EQ(ScheduleHelper::GetEventTypeFromScheduleType("SeasonPass"), EVENTTYPE::SEASONPASS_ES);
    EXPECT_EQ(ScheduleHelper::GetEventTypeFromScheduleType("bingo"), EVENTTYPE::POWERUP);
    EXPECT_EQ(ScheduleHelper::GetNoticeTypeFromScheduleType("important"), NOTICETYPE::OTHER);
    EXPECT_EQ(ScheduleHelper::GetNoticeTypeFromScheduleType("Emergency"), NOTICETYPE::EMERGENCY);
}

// Each controller has to offer a nested State enumeration. The fold runs the check once per
// controller, and a failure prints the name of the state but not that of its controller.
template <class... Controllers>
void ExpectIdsOfNames() {
    const auto check = [](const EnumInfo& states) {
        // The id is made from the full path of a state, so the same name without the layer would
        // give another value.
        for (const EnumEntry& state : states.Entries())
            EXPECT_EQ(AnimationId("Base Layer." + state.Name).Value, state.Value) << state.Name.View();
    };
    (check(EnumOf<typename Controllers::State>), ...);
}

TEST(AnimatorParameters, AreTheIdsOfTheirNames) {
    using namespace AnimatorParameter;
    ExpectIdsOfNames<mewkin_island_normal_deformer, EF_Clear, GimmickBlindfoldUnit, POGOEffectAnimator,
                     PuzzleObjectGOAnimator, PuzzleObjectGOAnimator_CarryBag, PuzzleObjectGOAnimator_Cleaner,
                     PuzzleObjectGOAnimator_CookiePot, PuzzleObjectGOAnimator_DollA2x2,
                     PuzzleObjectGOBerryBush_AniCon>();
    // Parameters belong to no layer, so their ids come from the bare name.
    EXPECT_EQ(AnimationId("AnimIdx").Value, EF_Clear::AnimIdxHash);
    EXPECT_EQ(AnimationId("AnimRequest").Value, EF_Clear::AnimRequestHash);
    EXPECT_EQ(EF_Clear::GetFullStateName(EF_Clear::State::EF_Open), "Base Layer.EF_Open");
    // A number that is no state gives an empty name.
    EXPECT_EQ(EF_Clear::GetFullStateName(0), "");
}
