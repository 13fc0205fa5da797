#include "popups/shop/JemBoxPopup.h"

#include "../shop/MarketTest.h"
#include "core/DateTimeUtil.h"
#include "core/define/Item.h"
#include "design/DesignTables.h"
#include "session/ServiceState.h"
#include "ui/dialogs/CommonPopup.h"
#include "ui/dialogs/PopupManager.h"

namespace {

constexpr int32_t Box = 110000405, Enough = 400, Most = 600;

struct JemBoxPopupTest : MarketTest {
    static Data::User::Item& Items() { return *Data::UserData::Instance()->mItem; }
    static void Save(int32_t jewels) {
        Items().AddItem(Define::Item::Id::JewelBox, jewels - Items().JewelBox(), DateTimeUtil::NowSeconds());
    }
    StartedTask<JemBoxPopup::Visit> Enter(int32_t saved, JemBoxPopup::Help help = JemBoxPopup::Help::WithStage) {
        Plan({{.Offer = 50, .Product = Box}});
        Save(saved);
        const auto visit = StartProcessTask(JemBoxPopup::Show({}, help));
        AwaitDialog(help == JemBoxPopup::Help::AtOnce ? "JemBoxHelpPopup" : "JemBoxPopup");
        return visit;
    }
};

TEST_F(JemBoxPopupTest, SellsAllThatItHoldsOnceThatIsEnough) {
    const auto early = Enter(Enough - 1);
    EXPECT_ANY_THROW(Press("JemBoxPopup/Buy")) << "it is grey";
    Press("JemBoxPopup/Close");
    Await([&] { return !early.IsRunning(); });
    EXPECT_EQ(early.Result()->Jewels, 0);

    const int32_t before = Jewels();
    const auto full = Enter(Most);
    Press("JemBoxPopup/Buy");
    Await([&] { return !full.IsRunning(); });
    EXPECT_EQ(full.Result()->Jewels, Most);
    EXPECT_EQ(Jewels(), before + Most);
    EXPECT_EQ(Items().JewelBox(), 0);
}

TEST_F(JemBoxPopupTest, ExplainsItselfOnce) {
    const auto visit = Enter(Most, JemBoxPopup::Help::AtOnce);
    Press("JemBoxHelpPopup/Close");
    AwaitDialog("JemBoxPopup");
    StartProcessTask(CommonPopup::Ask("CommonPopupMini", CommonPopup::ButtonType::Ok, "Sorry", "Not now",
                                      PopupManager::CloseType::Hide)); // as if nothing could be sold at the moment
    AwaitDialog("CommonPopupMini");
    Press("CommonPopupMini/OK");
    AwaitDialog("JemBoxPopup");
    Frames(30);
    EXPECT_EQ(PopupManager::Instance()->CurrentPopup()->Id(), "JemBoxPopup");
}

TEST_F(JemBoxPopupTest, StaysWhereNothingCanBeBoughtOffline) {
    const auto visit = Enter(Most);
    GetService().OfflineMode = true;
    Press("JemBoxPopup/Buy");
    AwaitDialog("OfflineWarningPopup");
    PressBack();
    AwaitDialog("JemBoxPopup");
    EXPECT_TRUE(visit.IsRunning());
}

// A player who has filled the box must not pay more for the jewels than in the shop.
TEST_F(JemBoxPopupTest, IsWorthItsPriceAsSoonAsItCanBeBought) {
    const auto box = ShopManager::Find(Box);
    int32_t compared = 0;
    for (const auto& [id, product] : GetTables().mShopItemDatas->datas) {
        const bool isAtStall = product->tab == static_cast<int32_t>(SaleItem::Product::Tab::Purchase) &&
                               product->GetJewels().Paid > 0 && product->doller <= box->doller;
        if (!isAtStall) continue;
        EXPECT_GT(Enough, product->GetJewels().Paid) << id;
        ++compared;
    }
    EXPECT_GT(compared, 0);
}

TEST_F(JemBoxPopupTest, ShowsHowFullItIs) {
    constexpr std::pair<int32_t, const char*> Pictures[] = {{0, "Empty"}, {1, "Low"}, {Enough, "Half"}, {Most, "Full"}};
    for (const auto& [saved, shown] : Pictures) {
        const auto visit = Enter(saved);
        for (const auto& [count, picture] : Pictures)
            EXPECT_EQ(FindObject(Format("JemBoxPopup/Rack/{0}", picture))->IsActive(), picture == Text(shown)) << saved;
        Press("JemBoxPopup/Close");
        Await([&] { return !visit.IsRunning(); });
    }
}

TEST_F(JemBoxPopupTest, LeadsFromItsHelpToAStage) {
    const auto visit = Enter(4);
    Press("JemBoxPopup/Help");
    AwaitDialog("JemBoxHelpPopup");
    Press("JemBoxHelpPopup/PlayPuzzle");
    Await([&] { return !visit.IsRunning(); });
    EXPECT_TRUE(visit.Result()->Plays);
}

TEST_F(JemBoxPopupTest, ExplainsItselfInItsLesson) {
    const auto visit = Enter(4, JemBoxPopup::Help::AtOnce);
    EXPECT_ANY_THROW(Press("JemBoxHelpPopup/PlayPuzzle"));
    Press("JemBoxHelpPopup/Close");
    AwaitDialog("JemBoxPopup");
}

} // namespace
