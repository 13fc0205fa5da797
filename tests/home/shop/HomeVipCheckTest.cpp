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

// A month that was paid for must not end because the device's clock is ahead. This one can't be renewed any more.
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
