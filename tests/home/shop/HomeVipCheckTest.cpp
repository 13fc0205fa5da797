#include "core/DateTimeUtil.h"
#include "home/HomeGame.h"
#include "home/shop/HomeSubscription.h"
#include "save/shop/ShopVip.h"
#include "ui/PopupTest.h"

namespace {

struct HomeVipCheckTest : PopupTest {
    const Ref<HomeGame> Home = SceneObject::Create("Home")->AddComponent<HomeGame>();
    void Check() {
        StartProcessTask(Home->Subscription->OnVipCheckMode_Enter());
        Frames(30);
    }
};

// Only the server's time ends a paid month, since the device's clock may be ahead. This subscription isn't renewed.
TEST_F(HomeVipCheckTest, OnlyTheServersClockEndsAMonth) {
    const auto vip = Data::UserData::Instance()->mShop->VIP();
    vip->purchase->purchasetime = 1;
    vip->purchase->expiretime = DateTimeUtil::NowSeconds() - 86'400;
    Check();
    EXPECT_TRUE(vip->IsValid());
    DateTimeUtil::SetServerTime(DateTimeUtil::NowSeconds());
    Check();
    EXPECT_FALSE(vip->IsValid());
}

} // namespace
