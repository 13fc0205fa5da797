#include "PurchasesTest.h"
#include "core/DateTimeUtil.h"
#include "core/define/Item.h"
#include "core/hooks/ShopHooks.h"

namespace {

using Define::Item::Id;

constexpr int32_t Welcome = 110000610, Discount = 110000701, JewelBox = 110000405, Chest = 110000406,
                  CityChest = 110000408, Ticket = 110003001, Crown = 110006;

// When the player presses "Buy", the game first asks the server. The sale or event may end before the store's window
// opens.
struct EndedPurchasesTest : PurchasesTest {
    using Sale = Shared<SaleItem>;

    static Sale Limited(int32_t product) {
        const auto setting = SettingOf(product);
        setting->limit = 1;
        return SaleLists::CreateSaleItem(setting);
    }
    static void Fill(Id box, int32_t num) {
        Save().mItem->AddItem(box, num - Save().mItem->GetItemNum(box), DateTimeUtil::NowSeconds());
    }
    static void BeginBattle(bool isThere) {
        ShopHooks::ContentOfRewardBox = [=](int32_t) {
            return isThere ? Nullable<int32_t>(static_cast<int32_t>(Id::Acorn)) : Nullable<int32_t>();
        };
    }
    static void EndNow(const Sale& sale) { sale->mPlayerSaleInfo->endtime = DateTimeUtil::NowSeconds() - 1; }
};

TEST_F(EndedPurchasesTest, TakeNoMoneyForWhatThePlayerNoLongerGets) {
    const struct {
        const char* What;
        Sale (*Offer)();
        void (*Meanwhile)(const Sale& sale);
        bool IsSold = false;
    } cases[] = {
        {"a set whose time ends", [] { return Limited(Welcome); }, EndNow},
        {"a set that was bought on another screen", [] { return Limited(Welcome); },
         [](const Sale& sale) { sale->CountPurchase(); }},
        {"a discount whose time ends", [] { return Limited(Discount); }, EndNow},
        {"an offer in steps whose time ends", [] { return SaleLists::CreateSaleItem(SellSteps()); }, EndNow},
        {"a step of an offer that has gone on to the next", [] { return SaleLists::CreateSaleItem(SellSteps()); },
         [](const Sale& sale) {
             sale->CountPurchase();
             sale->mPlayerSaleInfo->ResetCurrentBuyCount();
         }},
        {"clothes that the player has got elsewhere",
         [] {
             const auto setting = SettingOf(Jewels55);
             setting->equipid = {Crown};
             return SaleLists::CreateSaleItem(setting);
         },
         [](const Sale&) { Save().mItem->AddItem(Crown, 1, DateTimeUtil::NowSeconds()); }},
        {"a jewel box that was emptied",
         [] {
             Fill(Id::JewelBox, 400);
             return SaleOf(JewelBox);
         },
         [](const Sale&) { Fill(Id::JewelBox, 0); }},
        {"the chest of a battle that is forgotten",
         [] {
             BeginBattle(true);
             Fill(Id::CoopMonsterBattleESRewardBox, 320);
             return SaleOf(Chest);
         },
         [](const Sale&) { BeginBattle(false); }},
        {"the chest of a battle of the city that is forgotten",
         [] {
             BeginBattle(true);
             Fill(Id::CoopMonsterBattleNSRewardBox, 320);
             return SaleOf(CityChest);
         },
         [](const Sale&) { BeginBattle(false); }},
        {"the pass of somebody who has become a member", [] { return SaleOf(Vip); },
         [](const Sale&) {
             const auto pass = Save().mShop->VIP()->purchase;
             pass->purchasetime = 1;
             pass->expiretime = DateTimeUtil::NowSeconds() + 86'400;
         }},
        // These are still sold after the end.
        {"the chest of a battle that is over and not forgotten",
         [] {
             BeginBattle(true);
             Fill(Id::CoopMonsterBattleESRewardBox, 320);
             return SaleOf(Chest);
         },
         [](const Sale&) {}, true},
        {"the ticket of a season that is over", [] { return SaleOf(Ticket); }, [](const Sale&) {}, true},
    };
    int32_t asked = 0;
    dynamic_cast<PracticeStore*>(PaymentStore::Current())->Ask = [&](auto) -> Task<Choice> {
        ++asked;
        co_return Choice::Buy;
    };
    for (const auto& row : cases) {
        SCOPED_TRACE(row.What);
        Save().mShop->mSaleInfoDict.Clear();
        const auto sale = row.Offer();
        ASSERT_TRUE(sale->IsOnSale());
        asked = 0;
        Server.Add({.Path = "/payment", .Count = 1, .Delay = 0.1f});
        auto buying = Buying().PurchaseShopItem(sale);
        Frames(2);
        row.Meanwhile(sale);
        if (!row.IsSold) {
            AnswerDialog("Close");
            EXPECT_EQ(FindObject<Label>("PurchaseErrorPopup/Title")->GetText(), "It is over");
        }
        EXPECT_EQ(Wait(buying), row.IsSold);
        EXPECT_EQ(asked, row.IsSold ? 1 : 0);
    }
}

} // namespace
