/*
 * Maps an item id, or the number of a companion or creature, to the names of an atlas and a
 * sprite. GetIconSpriteKeyAndName tries the fixed icons, the event icons, the boosters and the id
 * ranges in turn, then the design tables; the first match wins, and IconUnknown is left for the
 * rest. The result can change between calls, because it depends on the clothes atlas set here, on
 * the running events and on which tables are loaded.
 */
#include "assets/AddressableKeyEnum.h"
#include "assets/AddressableKeyHelper.h"
#include "core/define/Stage.h"
#include "design/DesignTables.h"
#include "design/companions/PartnerDatas.h"
#include "design/island/IslandSelectBuildingData.h"
#include "design/items/ItemHelper.h"
#include "design/player/PlayerIconDatas.h"
#include "engine/text/Format.h"
#include "events/RunningEvents.h"

namespace ItemHelper {

using Define::Item::BoosterId;
using Define::Item::Id;
using Define::Stage::EventType;

namespace {

// Ties one item to one sprite. A row that names no atlas takes its sprite from HudAtlas.
struct FixedIcon {
    Id Item;
    const char* Sprite;
    int32_t Atlas = AddressableKeyEnum::HudAtlas;
};
// These rows are searched before the boosters and the id ranges, so a row here overrides the rules
// for them.
constexpr FixedIcon FixedIcons[] = {
    {Id::VipCard, "icon_vip_card"},
    {Id::PaidJewel, "JewelLarge"},
    {Id::FreeJewel, "JewelLarge"},
    {Id::Life, "HeartBig"},
    {Id::Acorn, "CustomLarge"},
    {Id::MasterCup, "icon_master_point"},
    {Id::CrystalShard, "memory_crystal_1"},
    {Id::Ticket, "TicketSubQuestBig"},
    {Id::VipTicket, "TicketVipBig"},
    {Id::FreeVipTicket, "TicketVipBig"},
    {Id::FriendPresent, "reward_box_02"},
    {Id::DeilyChallengeKey, "dc_key"},
    {Id::PomvelVoteTicket, "IconPomvelRankingTicket", AddressableKeyEnum::PomvelRankingUIAtlas},
    {Id::AddMoveItem, "IconAddMoveItem"},
    {Id::MaterialBag, "reward_material_bag"},
    {Id::Immediately_Homing, "IconBoosterBoomerang"},
    {Id::Immediately_Missile, "IconBoosterMissileBomb"},
    {Id::Immediately_Bomb, "IconBoosterBirchNestDouble"},
    {Id::Immediately_MillorBall, "IconBoosterMillorBall"},
    {Id::EventLimitedItem_MasterRank_001, "icon_reward_avatarframe_rank1", AddressableKeyEnum::IconPlayerAtlas},
    {Id::EventLimitedItem_MasterRank_002, "icon_reward_avatarframe_rank2", AddressableKeyEnum::IconPlayerAtlas},
    {Id::EventLimitedItem_MasterRank_003, "icon_reward_avatarframe_rank3", AddressableKeyEnum::IconPlayerAtlas},
};

// The events' own atlases. Some events have a new atlas each time that they take place.
struct EventIcon {
    Id Item;
    // With an Event this is a pattern that takes the event's data id, padded to five digits: 12
    // turns SeasonPass_{0:D5}Atlas into SeasonPass_00012Atlas. Without one it is the complete
    // name.
    const char* Atlas;
    const char* Sprite;
    EventType Event = EventType::None;
};
// A row with a placeholder in its atlas must also name its event, or the braces would stay in the
// key.
constexpr EventIcon EventIcons[] = {
    {Id::SeasonPassESEventToken, "SeasonPass_{0:D5}Atlas", "Token", EventType::SeasonPassES},
    {Id::EventSeasonPassES, "SeasonPass_{0:D5}Atlas", "Ticket", EventType::SeasonPassES},
    {Id::SeasonPassNSEventToken, "SeasonPassNS_{0:D5}Atlas", "Token", EventType::SeasonPassNS},
    {Id::EventSeasonPassNS, "SeasonPassNS_{0:D5}Atlas", "Ticket", EventType::SeasonPassNS},
    {Id::BingoEventTicket, "Bingo_{0:D5}Atlas", "Ticket", EventType::Bingo},
    {Id::CoopMonsterBattleESEventToken, "CoopMonsterBattle_00000Atlas", "Token"},
    {Id::CoopMonsterBattleNSEventToken, "CoopMonsterBattle_00000Atlas", "Token"},
    {Id::SearchEventFreePickaxe, "SearchEvent_00000Atlas", "Icon_SearchItem01"},
    {Id::FashionFortunePoint, "FashionFortune_00000Atlas", "ItemIconFortunePoint"},
    {Id::FashionFortuneKey, "FashionFortune_00000Atlas", "ItemIconKey"},
    {Id::FashionFortuneLoupe, "FashionFortune_00000Atlas", "ItemIconLoupe"},
    {Id::LogTrialPoint, "LogTrial_00001Atlas", "JumpTicket"},
};

// Icons by booster id. Some boosters have another icon if they are only valid for a limited time.
struct BoosterIcon {
    const char* Sprite;
    // Both defaults copy Sprite, so a row with a single name uses it in all three cases. A row
    // with its own Endless icon has to repeat the name for Limited, as the fields are filled in
    // order.
    const char* Limited = Sprite;
    const char* Endless = Sprite;
};
// Ordered by booster id from 1, as SpriteOfBooster takes the id less 1 as the index. A row in the
// wrong place would shift the icons of those after it.
constexpr BoosterIcon BoosterIcons[] = {
    {"IconBoosterMissileBomb"},
    {"IconBoosterBirchNestDouble"},
    {"IconBoosterMillorBall", "IconBoosterMillorBall", "IconBoosterMillorBall_infinit"},
    {"IconBoosterScoreUp", "IconBoosterScoreUpLimit"},
    {"IconBoosterBirchNestCharge", "IconBoosterBirchNestChargeLimit"},
    {"IconBoosterMovePlus", "IconBoosterMovePlusLimit"},
    {"IconBoosterPoint"},
    {"IconBoosterHorizontal"},
    {"IconBoosterVertical"},
    {"IconBoosterColor"},
    {"IconBoosterShuffle", "IconBoosterShuffleLimit"},
    {"IconBoosterAllCrash", "IconBoosterAllCrashLimit"},
    {"IconBoosterHollebyBoomerang", "IconBoosterHollebyBoomerang", "IconBoosterHollebyBoomerang_infinit"},
    {"IconBoosterMissilexBomb", "IconBoosterMissilexBomb", "IconBoosterMissilexBomb_infinit"},
};

// Read anew for each clothes icon, so a change affects the keys made afterwards but not those
// already returned.
Static<int32_t> s_ClothesIconAtlas = AddressableKeyEnum::BLTIN_ClothesIconAtlas;

IconKey In(int32_t atlas, const Text& sprite) { return {AddressableKeyHelper::GetAddress(atlas), sprite}; }
// Expects the companion's own number, not its item id: 42 gives resident_000042.
IconKey OfMewkin(int32_t id) { return In(AddressableKeyEnum::IconResidentAtlas, Format("resident_{0:D6}", id)); }
IconKey OfBiology(int32_t id) {
    return In(AddressableKeyEnum::IconEnvironmentBiologyAtlas, Format("environmentbiology_{0:D6}", id));
}

const char* SpriteOfBooster(Id id, BoosterId booster) {
    // The booster must lie between 1 and the number of rows, because the index isn't checked here.
    const BoosterIcon& icon = BoosterIcons[static_cast<int32_t>(booster) - 1];
    if (IsInfinityItem(static_cast<int32_t>(id))) return icon.Endless;
    return id >= Id::FreeLimitedBoosterMissile && id < Id::FreeLimitedBooster_Max ? icon.Limited : icon.Sprite;
}

} // namespace

int32_t ClothesIconAtlasAddress() { return s_ClothesIconAtlas; }
void SetClothesIconAtlasAddress(int32_t key) { s_ClothesIconAtlas = key; }
void SetDownloadedAtlasAddress() { s_ClothesIconAtlas = AddressableKeyEnum::ClothesIconAtlas; }

IconKey GetIconSpriteKeyAndName(int32_t _itemid, bool _forlistdisplay, ItemType aItemType) {
    // These two types carry a bare number that could also be the id of some item, so they must be
    // settled before the id is compared with anything.
    if (aItemType == ItemType::Mewkin) return OfMewkin(_itemid);
    if (aItemType == ItemType::Biology) return OfBiology(_itemid);

    const auto id = static_cast<Id>(_itemid);
    const bool isJewel = id == Id::PaidJewel || id == Id::FreeJewel;
    // Must come before the search in FixedIcons, which has a row for both jewels and would return
    // JewelLarge for lists too.
    if (isJewel && _forlistdisplay) return In(AddressableKeyEnum::HudAtlas, "NB_JewelLarge");
    for (const FixedIcon& icon : FixedIcons) {
        if (icon.Item == id) return In(icon.Atlas, icon.Sprite);
    }
    for (const EventIcon& icon : EventIcons) {
        if (icon.Item != id) continue;
        if (icon.Event == EventType::None) return {icon.Atlas, icon.Sprite};
        const Nullable<int32_t> dataId = RunningEvents::DataIdOf(icon.Event);
        // Without a data id the atlas name can't be completed. The search then goes on, and the
        // item ends with IconUnknown if no later rule fits.
        if (dataId.HasValue()) return {Format(icon.Atlas, dataId.Value()), icon.Sprite};
    }
    if (IsInfinityHeart(_itemid)) return In(AddressableKeyEnum::HudAtlas, "HeartInfinitySmall");
    // Find gives a pointer that is null for ids outside the booster table, so those go on to the
    // ranges below.
    if (const BoosterId* booster = Define::Item::ItemIdToBoosterIdTbl.Find(id)) {
        return In(AddressableKeyEnum::HudAtlas, SpriteOfBooster(id, *booster));
    }
    if (IsHonorRewardItem(_itemid)) return In(AddressableKeyEnum::HonorAtlas, Format("IconHonor_{0:D3}", _itemid));
    if (IsIslandMaterialItem(_itemid)) {
        return In(AddressableKeyEnum::IconMaterialAtlas, Format("IconMaterial_{0:D4}", _itemid));
    }
    if (IsDressUpItem(_itemid)) return In(s_ClothesIconAtlas, Format("IconClothes_{0:D6}", _itemid));
    // The sprites are named by the companion's own number, so the start of the item range is taken
    // off: ShopMewkin + 42 also gives resident_000042.
    if (IsMewkin(_itemid)) return OfMewkin(_itemid - static_cast<int32_t>(Id::ShopMewkin));
    if (IsEnvironmentBiology(_itemid)) return OfBiology(_itemid - static_cast<int32_t>(Id::ShopEnvironmentBiology));

    const DesignTables& tables = GetTables();
    // Being in the range isn't enough for partners and player icons: the table must be loaded and
    // have a row. Otherwise the id falls through, and no key is made up for an icon that may not
    // exist.
    if (IsPartner(_itemid) && tables.mPartnerDatas && tables.mPartnerDatas->datas.Contains(_itemid)) {
        return {Format("IconPartner{0:D5}Atlas", _itemid), Format("IconPartner{0:D5}", _itemid)};
    }
    if (IsPlayerIcon(_itemid) && tables.mPlayerIconDatas && tables.mPlayerIconDatas->datas.Contains(_itemid)) {
        // The sprites are numbered from 1, so the first id, PlayerIcon itself, must give 1 and
        // with it player_000001.
        constexpr auto BeforeFirst = static_cast<int32_t>(Id::PlayerIcon) - 1;
        return In(AddressableKeyEnum::IconPlayerAtlas, Format("player_{0:D6}", _itemid - BeforeFirst));
    }
    if ((IsIslandSelectBuilding(_itemid) || IsMirelSelectBuilding(_itemid)) && tables.IslandSelectBuildingMasterData) {
        const auto building = tables.IslandSelectBuildingMasterData->GetInfoFromMasterId(_itemid);
        if (building) return {"", building->imagekey};
    }
    return In(AddressableKeyEnum::HudAtlas, "IconUnknown");
}

} // namespace ItemHelper
