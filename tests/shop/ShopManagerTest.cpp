/*
 * Runs purchases against the shared save and compares what the player owns before and after. Make
 * builds a product, BuyShopItem takes the price and hands out the items, and Owned reads the
 * outcome back from the save. The tests work on one UserData instance, so Load(true) comes before
 * each setup, while Load(false) reads back what was stored.
 */
#include "shop/ShopManager.h"

#include "core/hooks/ShopHooks.h"
#include "engine/async/WorkerPool.h"
#include "engine/files/WriteCut.h"
#include "engine/testing/GameTest.h"
#include "save/UserData.h"
#include "save/companions/Mewkin.h"
#include "save/items/Item.h"
#include "shop/ItemSale.h"
#include "ui/dialogs/UiHooks.h"

namespace {

using ItemType = ShopItemDatas::Item::ItemType;

constexpr int32_t Booster = 10007, Companion = 12;

struct ShopManagerTest : GameTest {
    static Data::UserData& Save() { return *Data::UserData::Instance(); }
    static Shared<ShopManager::Product> Make(int32_t cost) {
        const auto product = New<ShopManager::Product>();
        product->costtype = static_cast<int32_t>(ShopManager::Product::CostType::Jewels);
        product->cost = cost;
        product->items = {New<ShopItemDatas::Item>(Booster, 3), New<ShopItemDatas::Item>(Companion, 1)};
        product->items[1]->type = ItemType::Mewkin;
        return product;
    }
    // Returns the player's jewels, boosters and whether they own the companion.
    static List<int32_t> Owned() {
        return {Save().mItem->Jewel(), Save().mItem->GetItemNum(Booster), Save().mMewkin->IsPossesionMewkin(Companion)};
    }
};

TEST_F(ShopManagerTest, SellsOnlyForTheWholePrice) {
    Save().Load(true);
    // Adding the difference brings the balance to 3 whatever it was before. With the 7 paid jewels
    // that makes 10, so a price of 10 needs both kinds.
    Save().mItem->AddFreeJewel(3 - Save().mItem->Jewel());
    Save().mItem->AddPaidJewel(7, 1);
    int told = 0;
    const Ref<ShopManager> shop = ShopManager::Instance();
    shop->OnBuyShopItem.Append(Process, [&] { ++told; });
    const auto money = Make(5);
    money->costtype = static_cast<int32_t>(ShopManager::Product::CostType::Money);
    // Four refusals: 11 is more than the 10 jewels held, a negative price would hand jewels out,
    // the money product is not marked as paid for, and the last request has no product.
    EXPECT_FALSE(shop->BuyShopItem({.Product = Make(11)}));
    EXPECT_FALSE(shop->BuyShopItem({.Product = Make(-1)}));
    EXPECT_FALSE(shop->BuyShopItem({.Product = money}));
    EXPECT_FALSE(shop->BuyShopItem({}));
    EXPECT_EQ(Owned(), (List<int32_t>{10, 0, 0}));
    EXPECT_TRUE(shop->BuyShopItem({.Product = Make(10)}));
    EXPECT_EQ(Owned(), (List<int32_t>{0, 3, 1}));
    EXPECT_EQ(told, 1);

    ExpectError("no room");
    Save().mItem->AddFreeJewel(10);
    const auto fail = [] { throw Error(ErrorKind::Io, "no room"); };
    // Also runs as part of the sale, so its error has to undo both price and goods. Loading again
    // shows that storage agrees with memory.
    EXPECT_FALSE(shop->BuyShopItem({.Product = Make(10), .Also = fail}));
    EXPECT_EQ(Owned(), (List<int32_t>{10, 3, 1})) << "nothing of it";
    Save().Load(false);
    EXPECT_EQ(Owned(), (List<int32_t>{10, 3, 1}));
}

TEST_F(ShopManagerTest, CountsNoDesignThatCouldNotBeSold) {
    constexpr int32_t Design = 80001, FreeJewels = 2;
    Save().Load(true);
    Save().mItem->AddFreeJewel(10);
    UiHooks::SpendingSegments = []() -> std::pair<int32_t, int32_t> { throw Error(ErrorKind::Io, "no room"); };
    ExpectError("no room");
    // The 10 jewels added above cover the cost, so it is the throwing hook that makes the sale
    // fail.
    EXPECT_FALSE((ItemSale{.Item = Design, .Cost = 10, .CostType = FreeJewels}.Buy()));
    EXPECT_FALSE(Save().mItem->HasMirelSelectBuilding(Design));
    EXPECT_EQ(Save().mItem->GetHasMirelSelectBuildingItemNum(), 0) << "it would add to the cat power";
}

TEST_F(ShopManagerTest, SellsWhatWasSavedInABox) {
    Save().Load(true);
    constexpr int32_t Battle = 110000406, Medal = 50123;
    const auto box = Make(5);
    // What is handed out has to come from the boxes in the save, so the product itself lists
    // nothing.
    box->items.Clear();
    const auto buy = [&](int32_t product) {
        box->id = product;
        return ShopManager::Instance()->BuyShopItem({.Product = box, .IsPaidFor = true});
    };
    using Define::Item::Id;
    Save().mItem->AddItem(Id::JewelBox, 40, 1);
    Save().mItem->AddItem(Id::CoopMonsterBattleESRewardBox, 7, 1);
    const int32_t jewels = Save().mItem->PaidJewel();
    EXPECT_TRUE(buy(110000405));
    EXPECT_EQ(Save().mItem->PaidJewel(), jewels + 40);
    EXPECT_EQ(Save().mItem->GetItemNum(Id::JewelBox), 0);

    // The refusal must leave the 7 boxes alone, because the same purchase turns them into 7 medals
    // once the hook names the content.
    EXPECT_FALSE(buy(Battle)) << "nobody knows what is in it while the battle is not there";
    ShopHooks::ContentOfRewardBox = [](int32_t) -> Nullable<int32_t> { return Medal; };
    EXPECT_TRUE(buy(Battle));
    EXPECT_EQ(Save().mItem->GetItemNum(Medal), 7);
    EXPECT_EQ(Save().mItem->GetItemNum(Id::CoopMonsterBattleESRewardBox), 0);
}

TEST_F(ShopManagerTest, NeitherLosesNorGivesAwayAnythingWhenTheProcessEnds) {
    bool isWhole = false;
    // Each round lets one more file change through than the round before. The loop ends with the
    // first round that did not reach the cut, so the sale has been broken off at every point by
    // then.
    for (int32_t changes = 0; !isWhole; ++changes) {
        Save().Load(true);
        Save().mItem->AddFreeJewel(10 - Save().mItem->Jewel());
        Save().SaveAll();
        FinishWorkers();
        const List<int32_t> before = Owned();
        {
            // The cut has to cover the frames and the workers, where writing may still go on, and
            // must be gone before the save is loaded.
            const WriteCut cut(changes);
            ShopManager::Instance()->BuyShopItem({.Product = Make(10)});
            Frames();
            FinishWorkers();
            isWhole = !WriteCut::WasReached();
        }
        Save().Load(false);
        const List<int32_t> after = Owned();
        EXPECT_TRUE(after == before || after == (List<int32_t>{0, before[1] + 3, 1})) << "cut off after " << changes;
        // Without this check, a purchase that does nothing would pass the whole loop.
        if (isWhole) EXPECT_NE(after, before);
    }
    ExpectError("Interrupted system call");
}

} // namespace
