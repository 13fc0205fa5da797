#include "popups/shop/MarketThanks.h"

#include "assets/AddressableKeyEnum.h"
#include "assets/LocalizeManager.h"
#include "assets/SoundManager.h"
#include "core/define/Item.h"
#include "design/items/ItemHelper.h"
#include "engine/async/Wait.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/Transform.h"
#include "engine/text/Format.h"
#include "engine/tween/TransformTweens.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "popups/companions/GetPartnerPopup.h"
#include "popups/items/GetItemPopup.h"
#include "popups/items/LoginBonusVipPopup.h"
#include "popups/shop/SalePicture.h"
#include "save/UserData.h"
#include "save/shop/ShopVip.h"
#include "shop/ShopManager.h"
#include "shop/SubscriptionTickets.h"
#include "social/UserDataManager.h"
#include "ui/dialogs/PopupManager.h"
#include "ui/header/HeaderCounter.h"

COMPONENT(MarketThanks, BASE(PopupBase), FIELD(Picture), FIELD(Gem), FIELD(More), FIELD(Jewels));

namespace {

constexpr int32_t MostGems = 15;
constexpr float SecondsBetween = 0.06f, FlightSeconds = 0.6f, LastSeconds = 0.5f;

int32_t JewelsOf(const ShopItemDatas::ShopItemData& product) {
    const auto jewels = product.GetJewels();
    return jewels.Paid + jewels.Free;
}

} // namespace

// The jewel store may open while another dialog sells, and each purchase counts once.
MarketThanks::HeldBack::HeldBack() {
    if (s_Alive++ > 0) return;
    const auto hold = [](const ShopManager::Product& product) {
        UserDataManager::Instance()->AddNeedEffectJewels(JewelsOf(product), true);
    };
    m_Hears = ShopManager::Instance()->OnBuyShopItem.Append(Process, hold);
}

MarketThanks::HeldBack::~HeldBack() {
    --s_Alive;
    m_Hears.Dispose();
    UserDataManager::Instance()->mGainJewelRemainInShop = 0;
}

Task<> MarketThanks::Show(Shared<SaleItem> sale) {
    if (JewelsOf(*sale->mShopData()) == 0) co_return;
    const auto fill = [=](const Ref<MarketThanks>& popup) { popup->InitPopup(*sale); };
    co_await PopupManager::Instance()->ShowAndWait<MarketThanks>(PopupManager::CloseType::Back, fill);
}

Task<> MarketThanks::HandOver(Shared<SaleItem> sale) {
    co_await Show(sale);
    auto goods = List<WinEntry>::Empty();
    for (const auto& item : sale->mShopData()->items)
        if (item->num > 0) goods.Add({.ItemId = item->itemid, .Num = item->num, .Type = item->type});
    const bool isPass = sale->IsSubscription();
    const int32_t tickets = isPass ? SubscriptionTickets::GiveDue() : 0;
    if (isPass) goods.Add({.ItemId = static_cast<int32_t>(Define::Item::Id::VipCard), .Num = -1});
    const char* title = isPass ? "PURCHASE_VIP_BOUGHT" : "COMMON_BUY_ITEM_AT_STORE";
    co_await GetItemPopup::Show(goods, LocalizeManager::GetWording(title), PopupManager::CloseType::Back);
    for (const WinEntry& entry : goods)
        if (ItemHelper::IsPartner(entry.ItemId)) co_await GetPartnerPopup::Show(entry.ItemId);
    if (tickets > 0) co_await LoginBonusVipPopup::Show(Data::UserData::Instance()->mShop->VIP()->reward->Ticket);
}

void MarketThanks::InitPopup(const SaleItem& sale) {
    m_Jewels = JewelsOf(*sale.mShopData());
    SalePicture::Show(Picture, sale.mShopData()->image);
    More->SetText(Format("+{0}", m_Jewels));
    Gem->GetSceneObject()->SetActive(false);
    OnOpend.Append(this, [this] { StartTask(this, Celebrate()); });
}

Task<> MarketThanks::Celebrate() {
    const int32_t gems = std::min(m_Jewels, MostGems);
    for (int32_t i = 0; i < gems; ++i) {
        Leap(i, m_Jewels * (i + 1) / gems - m_Jewels * i / gems);
        co_await Seconds(SecondsBetween);
    }
    co_await Seconds(FlightSeconds + LastSeconds);
    Close();
}

void MarketThanks::Leap(int32_t index, int32_t worth) {
    const Ref<Transform> gem = Instantiate(Gem, Gem->GetTransform()->Parent())->GetTransform();
    gem->GetSceneObject()->SetActive(true);
    const Vector3 start = gem->LocalPosition(), end = gem->Parent()->ToLocal(Jewels->IconTransform()->Position());
    const float side = (static_cast<float>(index % 5) - 2) * 46;
    gem->SetLocalPosition(start + Vector3{side, 0, 0});
    const Vector3 top{(start.x + end.x) / 2 + side, std::max(start.y, end.y) + 60, 0};
    TweenLocalRotation(gem, {0, 0, 200 + 40 * static_cast<float>(index % 3)}, FlightSeconds, Turn::Full);
    TweenScale(gem, 0.55f, FlightSeconds);
    TweenLocalPath(gem, {top, end}, FlightSeconds).SetEase(Ease::InOutSine).OnComplete(this, [=] {
        Destroy(gem->GetSceneObject());
        int32_t& held = UserDataManager::Instance()->mGainJewelRemainInShop;
        held = std::max(0, held - worth);
        if (index == 0) SoundManager::Instance()->Play(AddressableKeyEnum::RC_SE_017);
    });
}
