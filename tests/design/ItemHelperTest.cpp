/*
 * Checks the rules that turn an item id into its kind, name, icon, time span and shown amount.
 * Most of it follows from the number ranges of the ids, while partners, conversions and the season
 * pass token need tables or schedules that the tests put in place first. Wording is replaced by a
 * hook that returns the key, so a test sees the chosen key and not a translation. A second fixture
 * starts the built-in content, because real sprites arrive later through callbacks.
 */
#include "design/items/ItemHelper.h"

#include "assets/AddressablePseudo.h"
#include "core/DateTimeUtil.h"
#include "core/define/OtherFlag.h"
#include "core/hooks/TextHooks.h"
#include "design/DesignTables.h"
#include "design/companions/MewkinData.h"
#include "design/companions/MyMewkinClothesData.h"
#include "design/companions/PartnerDatas.h"
#include "design/events/EventSeasonPassESData.h"
#include "design/items/ItemConversion.h"
#include "design/puzzle/RirePowerData.h"
#include "engine/draw/Sprite.h"
#include "engine/files/Folders.h"
#include "engine/files/Setting.h"
#include "engine/testing/GameTest.h"
#include "events/ScheduleManager.h"
#include "save/UserData.h"
#include "save/companions/Mewkin.h"
#include "save/items/Item.h"

using namespace ItemHelper;

namespace {

using Define::Item::BoosterId;
using Define::Item::Id;

struct ItemHelperTest : GameTest {
    ItemHelperTest() {
        // Returns the key itself, so that the tests see which text was chosen.
        TextHooks::GetWording = [](const Text& key) {
            // The two abbreviations need a place for the number, or the spans below would show no
            // amount.
            if (key == "COMMON_MINUTE_ABBREVIATION") return Text("{0}m");
            if (key == "COMMON_HOUR_ABBREVIATION") return Text("{0}h");
            return key;
        };
    }
};

TEST_F(ItemHelperTest, TellsKindsByTheirIds) {
    // First and Last both belong to the kind, and the ids right beside them must not.
    const struct {
        bool (*IsKind)(int32_t);
        int32_t First, Last;
    } kinds[] = {
        {IsInfinityHeart, 100, 108},
        {IsHonorRewardItem, 200, 299},
        {IsIslandMaterialItem, 500, 999},
        {IsBoosterItem, 10001, 11809},
        {IsPartner, 20001, 29998},
        {IsPlayerIcon, 30001, 39998},
        {IsLimitedItemIcon, 60000, 69999},
        {IsIslandSelectBuilding, 70000, 79999},
        {IsMirelSelectBuilding, 80000, 89999},
        {IsDressUpItem, 100000, 199999},
        {IsMewkin, 200000, 299999},
        {IsEnvironmentBiology, 300000, 399999},
    };
    for (const auto& kind : kinds) {
        SCOPED_TRACE(kind.First);
        EXPECT_FALSE(kind.IsKind(kind.First - 1));
        EXPECT_TRUE(kind.IsKind(kind.First));
        EXPECT_TRUE(kind.IsKind(kind.Last));
        EXPECT_FALSE(kind.IsKind(kind.Last + 1));
    }
    EXPECT_TRUE(IsInfinityItem(11808));
    // The endless boosters don't fill their range: 11000, 11009 and 11100 belong to none, and
    // 11809 is still a booster but not an endless one.
    for (const int32_t gap : {11000, 11009, 11100, 11809}) EXPECT_FALSE(IsInfinityItem(gap)) << gap;
    // The type decides how a small id is read. As a Mewkin, 5 is unique, but as a plain item it
    // isn't.
    EXPECT_TRUE(IsUniqueItem(5, ItemType::Mewkin));
    EXPECT_FALSE(IsUniqueItem(5));
    EXPECT_TRUE(IsUniqueItem(20001));
    // Partners are unique items, and this variant leaves them out.
    EXPECT_FALSE(IsUniqueItemWithoutPartner(20001));
}

TEST_F(ItemHelperTest, WritesSpansShortly) {
    // The numbers are minutes: 1440 is a day, and two of item 103 are written as 48h below.
    EXPECT_EQ(InfinityHeartSecond(103), 1440);
    EXPECT_EQ(InfinityHeartSecond(104), 120);
    EXPECT_EQ(InfinityHeartSecond(11001), 0);
    const struct {
        int32_t Item, Num;
        const char* Text;
    } cases[] = {{102, 1, "60m"}, {108, 12, "60m"}, {108, 13, "1h5m"}, {103, 2, "48h"},
                 {100, 0, "0m"},  {5, 3, "0m"},     {11507, 1, "12h"}, {11703, 1, "1m"}};
    for (const auto& c : cases) EXPECT_EQ(ConvertInfinityAbbreviationText(c.Item, c.Num), c.Text) << c.Item;
    EXPECT_EQ(ConvertInfinityAbbreviationText(11001), "15m");
    // Without an amount, an item that has no span gives an empty text, whereas with an amount it
    // gives "0m".
    EXPECT_EQ(ConvertInfinityAbbreviationText(5), "");
    // The heart variant doesn't accept boosters, although 11001 has a span of 15 minutes.
    EXPECT_EQ(ConvertInfinityHeartAbbreviationText(static_cast<Id>(11001)), "");
}

TEST_F(ItemHelperTest, EndsFreeItemsWithADayOfTheGame) {
    const auto deadlineAt = [](DateTime now) {
        // The deadline is counted from the server time, which is set here to make it predictable.
        DateTimeUtil::SetServerTime(now.UnixSeconds());
        return DateTime::FromUnixSeconds(GetFreeItemDeadline());
    };
    // Days change at 18:00 UTC. One second before, the deadline is the change two days later. At
    // 18:00 the new day has begun, so it moves on by a whole day to March 4.
    EXPECT_EQ(deadlineAt({2026, 3, 1, 17, 59, 59, DateKind::Utc}), DateTime(2026, 3, 3, 18, 0, 0, DateKind::Utc));
    EXPECT_EQ(deadlineAt({2026, 3, 1, 18, 0, 0, DateKind::Utc}), DateTime(2026, 3, 4, 18, 0, 0, DateKind::Utc));
}

TEST_F(ItemHelperTest, NamesItems) {
    GetTables().mPartnerDatas = New<PartnerDatas>();
    // Partner names depend on the table: 20005 is listed and gets a name, while 20006 is in the
    // same id range but gives an empty one.
    const auto partner = GetTables().mPartnerDatas->datas.Add(20005, New<PartnerDatas::PartnerData>());
    partner->id = 20005;
    // Ids from 10101 are the free boosters, with _FREE at the end, and those from 10201 have the
    // plain name. For endless boosters the last digits choose the booster and the hundreds the
    // span, so 11607 is booster 7 for 1440 minutes and 11808 is booster 8 for 5.
    const std::pair<int32_t, const char*> names[] = {
        {2, "ITEM_JEWEL"},
        {13, "ITEM_VIPTICKET"},
        {103, "ITEM_INFINITELIFE1440"},
        {200, "MEDAL_NAME_200"},
        {10003, "SHOPITEM_3"},
        {10105, "ITEM_BOOSTERNAME_BIRCHNESTCHARGE_FREE"},
        {10114, "ITEM_BOOSTERNAME_MISSILE_X_BOMB_FREE"},
        {10201, "ITEM_BOOSTERNAME_MISSILE"},
        {11607, "ITEM_BOOSTER_HOLLEBYBOOMERANG_INFINITELIFE1440"},
        {11808, "ITEM_BOOSTER_MISSILEXBOMB_INFINITELIFE5"},
        {20005, "PARTNER_20005"},
        {20006, ""},
        {80000, ""},
        {200001, ""},
        {0, ""},
    };
    for (const auto& [item, name] : names) EXPECT_EQ(GetName(item), name) << item;

    // The free and the plain shop item share a description, so 10103 uses number 3. Ids in a gap,
    // such as 10150 and 11709, give an empty text.
    const std::pair<int32_t, const char*> uses[] = {
        {10103, "SHOPITEM_DESC_3"},
        {10150, ""},
        {10201, "ITEM_USEDESCRIPTION_MISSILE"},
        {103, "ITEM_USEDESCRIPTION_INFINITELIFE1440"},
        {11707, "ITEM_USEDESCRIPTION_BOOSTER_HOLLEBYBOOMERANG_INFINITELIFE1"},
        {11709, ""},
        {30001, "ITEM_USEDESCRIPTION_ICON"},
        {9, ""},
    };
    for (const auto& [item, use] : uses) EXPECT_EQ(GetItemUseDescription(item), use) << item;
}

TEST_F(ItemHelperTest, ShowsWhatPlayersSeeAsTheSame) {
    // Items 1 and 2 look the same to players, so 1 is shown as 2 with its amount unchanged.
    EXPECT_EQ(ConvertDispItemData(1, 50), (ItemNum{2, 50}));
    // Spans are turned into one-minute items so that they can be added up: two days are 2 * 1440 =
    // 2880 of item 107. The booster below becomes 120 of its own one-minute item.
    EXPECT_EQ(ConvertDispItemData(103, 2), (ItemNum{107, 2880}));
    EXPECT_EQ(ConvertDispItemData(11305, 1), (ItemNum{11705, 120}));
    EXPECT_EQ(ConvertDispItemData(10004, 3), (ItemNum{10004, 3}));
    // Items 10014 and 10214 are shown as one, but the free 10114 stays apart.
    EXPECT_EQ(ConvertDispItemData(10014, 3), (ItemNum{10214, 3}));
    EXPECT_EQ(ConvertDispItemData(10114, 3), (ItemNum{10114, 3}));
}

TEST_F(ItemHelperTest, FindsIcons) {
    const struct {
        int32_t Item;
        const char *Atlas, *Sprite;
    } icons[] = {
        {2, "HudAtlas", "JewelLarge"},
        {4, "HudAtlas", "IconUnknown"},
        {11, "HudAtlas", "IconUnknown"}, // an item of an event that doesn't run
        {250, "HonorAtlas", "IconHonor_250"},
        {532, "IconMaterialAtlas", "IconMaterial_0532"},
        {10105, "HudAtlas", "IconBoosterBirchNestChargeLimit"},
        {10205, "HudAtlas", "IconBoosterBirchNestCharge"},
        {11607, "HudAtlas", "IconBoosterHollebyBoomerang_infinit"},
        {11604, "HudAtlas", "IconBoosterPoint"},
        {60001, "IconPlayerAtlas", "icon_reward_avatarframe_rank1"},
        {60004, "HudAtlas", "IconUnknown"},
        {100007, "BLTIN_ClothesIconAtlas", "IconClothes_100007"},
        {200005, "IconResidentAtlas", "resident_000005"},
        {300005, "IconEnvironmentBiologyAtlas", "environmentbiology_000005"},
    };
    for (const auto& icon : icons) {
        EXPECT_EQ(GetIconSpriteKeyAndName(icon.Item), (IconKey{icon.Atlas, icon.Sprite})) << icon.Item;
    }
    // The flag chooses the sprite with the NB_ prefix. Item 1 uses the jewel picture of item 2
    // here as well.
    EXPECT_EQ(GetIconSpriteKeyAndName(1, true).Sprite, "NB_JewelLarge");
    EXPECT_EQ(GetIconSpriteKeyAndName(5, false, ItemType::Mewkin), GetIconSpriteKeyAndName(200005));
    ScheduleManager& schedules = *ScheduleManager::Instance();
    // Must come after the loop, which expects item 11 to be unknown while no season pass runs.
    // With one running, the atlas is named after its DataId, padded to five digits.
    schedules.mCurrentSchedule_SeasonPassESData = New<EventSeasonPassESData>();
    schedules.mCurrentSchedule_SeasonPassESData->SeasonPassBaseData->DataId = 7;
    EXPECT_EQ(GetIconSpriteKeyAndName(11), (IconKey{"SeasonPass_00007Atlas", "Token"}));
    // Switches the atlas names for the rest of the test, so the built-in name has to be checked
    // before.
    SetDownloadedAtlasAddress();
    EXPECT_EQ(GetIconSpriteKeyAndName(100007).Atlas, "ClothesIconAtlas");
}

TEST_F(ItemHelperTest, TurnsWhatThePlayerHasIntoSomethingElse) {
    DesignTables& tables = GetTables();
    tables.ConversionItemMasterData = New<ConversionItemData>();
    const auto into = New<ConversionItemData::ConversionItemInfo>();
    // Conversion 4 turns something into 50 of item 5. The Mewkin below refers to it by this id.
    into->id = 4;
    into->item1_id = 5;
    into->item1_num = 50;
    tables.ConversionItemMasterData->infolist = {into};
    // The rows must be in the list before this call.
    tables.ConversionItemMasterData->Initialize();
    tables.MewkinMasterData = New<MewkinData>();
    const auto mewkin = New<MewkinData::MewkinInfo>();
    // Item ids of Mewkins are their own id plus 200000, so this one is item 200007.
    mewkin->mewkinid = 7;
    mewkin->conversionitemid = 4;
    tables.MewkinMasterData->mewkininfolist = {mewkin};
    tables.MewkinMasterData->Initialize();

    EXPECT_EQ(GetConversionItem(200007, 1).Item, (ItemNum{200007, 1})) << "the player lacks it";
    Data::UserData::Instance()->mMewkin->AddPossessionMewkinIdList(7, false);
    EXPECT_TRUE(GetConversionItem(200007, 1).IsConverted);
    EXPECT_EQ(GetConversionItem(200007, 1).Item, (ItemNum{5, 50}));
    // An id of -1 means that there is nothing to convert to. The table holds the same object, so
    // the change counts without another Initialize.
    mewkin->conversionitemid = -1;
    EXPECT_FALSE(GetConversionItem(200007, 1).IsConverted);
}

TEST_F(ItemHelperTest, KnowsWhatThePlayerHas) {
    Data::User::Item& items = *Data::UserData::Instance()->mItem;
    // The last two arguments are the replacement. It is given just when the player already has the
    // partner.
    EXPECT_EQ(CalRewardValues(20001, 1, 5, 100), (ItemNum{20001, 1}));
    items.mItemInventry.Put(20001, 1);
    // An entry with an amount of 0 doesn't count as owned, so one partner is found.
    items.mItemInventry.Put(20002, 0);
    EXPECT_EQ(CalRewardValues(20001, 1, 5, 100), (ItemNum{5, 100}));
    EXPECT_EQ(PartnerCount_NotUseMaster(items), 1);
    EXPECT_EQ(GetEnableRibbonData(), Ribbon());
    items.mItemDeadlineDict.Add(60003, {500});
    items.mItemDeadlineDict.Add(60002, {700, 900});
    // Ribbon 60002 is chosen although 60003 ends earlier at 500, and the first of its two
    // deadlines is the one returned.
    EXPECT_EQ(GetEnableRibbonData(), (Ribbon{60002, 700}));
}

// Uses the built-in content.
struct ItemIconTest : GameTest {
    ItemIconTest() {
        Settings::Load(Folders::Package() + "/settings.ini");
        // The content must have started before a test asks for sprites, so the constructor waits
        // for the task to end.
        const Task<> start = StartProcessTask(AddressablePseudo::Instance()->Init());
        RunUntil([&] { return !start.IsRunning(); }, 10000);
    }
    // Waits for the sprite by running the game until the callback comes. The callback writes to
    // local variables, so this method must not return before it has run. It must come exactly
    // once, also when the sprite is already loaded.
    Shared<Sprite> Await(int32_t item) {
        Shared<Sprite> icon;
        int answers = 0;
        GetIconSprite(item, {Process, [&](const Shared<Sprite>& sprite) {
                                 icon = sprite;
                                 ++answers;
                             }});
        RunUntil([&] { return answers > 0; });
        EXPECT_EQ(answers, 1);
        return icon;
    }
    // The answer is empty until the callback sets it, which keeps a "false" apart from no answer
    // yet.
    Nullable<bool> CanLoad(const List<int32_t>& items) {
        Nullable<bool> answer;
        CheckRemoteABLoaded(items, {Process, [&](bool isLoaded) { answer = isLoaded; }});
        RunUntil([&] { return answer.HasValue(); });
        return answer;
    }
};

TEST_F(ItemIconTest, ComeWhenTheirAtlasDoes) {
    // Has to be the first request. Without a callback the sprite is returned at once or not at
    // all, and it works for the same item after Await has loaded it.
    EXPECT_FALSE(GetIconSprite(3)) << "nothing is loaded";
    const Shared<Sprite> heart = Await(3);
    ASSERT_TRUE(heart);
    EXPECT_EQ(GetIconSprite(3), heart);
    EXPECT_EQ(Await(3), heart);
    ClearSpriteCache();
    // The old sprite is still held by heart, so a new one can't have the same address and the
    // comparison shows that the cache was emptied.
    EXPECT_NE(GetIconSprite(3), heart);
    // The icon is in an atlas that isn't downloaded yet.
    EXPECT_EQ(Await(250), GetUnknownIconSprite());
}

TEST_F(ItemIconTest, AreCheckedBeforeTheyAreOffered) {
    // An empty list has nothing to wait for and counts as loaded.
    EXPECT_EQ(CanLoad({}), true);
    EXPECT_EQ(CanLoad({5, 30001}), true);
    // One item that isn't loaded makes the whole answer false. Item 5 alone can't be the reason,
    // since it passes above.
    EXPECT_EQ(CanLoad({5, 20001}), false);
}

} // namespace
