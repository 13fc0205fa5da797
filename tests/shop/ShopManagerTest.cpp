#include "shop/ShopManager.h"

#include "engine/async/WorkerPool.h"
#include "engine/files/WriteCut.h"
#include "engine/testing/GameTest.h"
#include "save/UserData.h"
#include "save/companions/Mewkin.h"
#include "save/items/Item.h"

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
    // Jewels, boosters and companions.
    static List<int32_t> Owned() {
        return {Save().mItem->Jewel(), Save().mItem->GetItemNum(Booster), Save().mMewkin->IsPossesionMewkin(Companion)};
    }
};

TEST_F(ShopManagerTest, SellsOnlyForTheWholePrice) {
    Save().Load(true);
    Save().mItem->AddFreeJewel(3 - Save().mItem->Jewel());
    Save().mItem->AddPaidJewel(7, 1);
    int told = 0;
    const Ref<ShopManager> shop = ShopManager::Instance();
    shop->OnBuyShopItem.Append(Process, [&] { ++told; });
    const auto money = Make(5);
    money->costtype = static_cast<int32_t>(ShopManager::Product::CostType::Money);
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
    EXPECT_FALSE(shop->BuyShopItem({.Product = Make(10), .Also = [] { throw Error(ErrorKind::Io, "no room"); }}));
    EXPECT_EQ(Save().mItem->Jewel(), 10);
}

TEST_F(ShopManagerTest, NeitherLosesNorGivesAwayAnythingWhenTheProcessEnds) {
    bool isWhole = false;
    for (int32_t changes = 0; !isWhole; ++changes) {
        Save().Load(true);
        Save().mItem->AddFreeJewel(10 - Save().mItem->Jewel());
        Save().SaveAll();
        FinishWorkers();
        const List<int32_t> before = Owned();
        {
            const WriteCut cut(changes);
            ShopManager::Instance()->BuyShopItem({.Product = Make(10)});
            Frames();
            FinishWorkers();
            isWhole = !WriteCut::WasReached();
        }
        Save().Load(false);
        const List<int32_t> after = Owned();
        EXPECT_TRUE(after == before || after == (List<int32_t>{0, before[1] + 3, 1})) << "cut off after " << changes;
        if (isWhole) EXPECT_NE(after, before);
    }
    ExpectError("Interrupted system call");
}

} // namespace
