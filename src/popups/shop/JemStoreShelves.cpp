/*
 * Lays sales out in a row that scrolls sideways, and creates an item only when its place comes
 * into view. Fill computes the places through Add, sizes the content and calls OnLateUpdate, which
 * has SetUp create the visible items and later switches them on and off. Items live until the next
 * Fill destroys them. Fill also hides both notices, so ShowEmpty has to follow it.
 */
#include "popups/shop/JemStoreShelves.h"

#include "assets/LocalizeManager.h"
#include "core/StringUtils.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/RectTransform.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "session/ServiceState.h"
#include "shop/purchases/PurchaseManager.h"

COMPONENT(JemStoreShelves, FIELD(Pass), FIELD(Banner), FIELD(Large), FIELD(Small), FIELD(Boards), FIELD(Empty),
          FIELD(Away));

void JemStoreShelves::Fill(const StoreGoods& goods, const Callback<const Sale&>& buy) {
    for (const Place& place : m_Places)
        if (place.Item) Destroy(place.Item->GetSceneObject());
    m_Places.clear();
    m_Buy = buy;
    m_Width = 0;
    // Scrolled to the start, the position is 0. The differing -1 keeps OnLateUpdate from returning
    // early at the end of this method.
    m_Seen = -1;
    // The calls run from left to right: each Add starts at m_Width and moves it on.
    Add(goods.Subscriptions, Pass, 1);
    Add(goods.Banners, Banner, 1);
    Add(goods.Sets, Large, 1);
    // Marks where the small items begin, so that the boards can cover just their part of the row.
    const float singles = m_Width;
    Add(goods.Singles, Small, 2);

    const Ref<ScrollView> view = GetComponent<ScrollView>();
    // With a room of 1000 and a width of 600 the items move right by 200. With a width of 1200 the
    // shift stays 0 and the row scrolls.
    const float room = view->Viewport()->Size().x,
                shift = std::max((room - m_Width) / 2, 0.0f); // centres the items if they are few
    for (Place& place : m_Places) place.At.x += shift;
    for (const Ref<SceneObject>& board : Boards) {
        board->SetActive(m_Width > singles);
        const Ref<RectTransform> rect = board->GetRect();
        // With singles at 300, a width of 500 and a shift of 50, the board is 208 wide and its
        // middle is at 450.
        rect->SetSizeDelta({m_Width - singles + 8, rect->SizeDelta().y});
        rect->SetAnchoredPosition({shift + (singles + m_Width) / 2, rect->AnchoredPosition().y});
    }
    view->Content()->SetSize({std::max(room, m_Width), view->Content()->Size().y});
    view->StopMovement();
    view->SetHorizontalPosition(0);
    view->SetScrolls(m_Width > room, false);
    Empty->SetActive(false);
    Away->GetSceneObject()->SetActive(false);
    // Creates the visible items at once, so that Shows can find them right after Fill.
    OnLateUpdate();
}

void JemStoreShelves::Add(const List<Sale>& sales, const Ref<JemStoreItem>& like, int rows) {
    if (sales.IsEmpty()) return;
    constexpr float Gap = 4;
    const Vector2 size = like->GetSceneObject()->GetRect()->SizeDelta(), step = size + Vector2(Gap, Gap);
    for (int i = 0; i < sales.Count(); ++i) {
        // Places go down each column first: in 2 rows, the item with index 3 goes to column 1, row
        // 1.
        const Vector2 cell(static_cast<float>(i / rows), static_cast<float>(i % rows));
        m_Places.push_back(
            {sales[i], like, {m_Width + cell.x * step.x + size.x / 2, cell.y * step.y + size.y / 2}, size});
    }
    // Rounds up to whole columns: 5 sales in 2 rows take (5 + 1) / 2 = 3. The last gap counts too
    // and separates the next group.
    m_Width += static_cast<float>((sales.Count() + rows - 1) / rows) * step.x;
}

bool JemStoreShelves::Shows(int32_t product) const {
    return std::ranges::any_of(m_Places, [=](const Place& place) {
        return place.Item && place.What->mShopData()->id == product && place.Item->GetSceneObject()->IsActive();
    });
}

void JemStoreShelves::OnLateUpdate() {
    const Ref<ScrollView> view = GetComponent<ScrollView>();
    const Ref<RectTransform> window = view->Viewport(), content = view->Content();
    // Converts the left edge of the window to a distance from the left edge of the content, which
    // is how At.x is measured.
    const float start =
        content->ToLocal(window->ToWorld({window->GetRect().Min().x, 0, 0})).x - content->GetRect().Min().x;
    if (start == std::exchange(m_Seen, start)) return;
    const float end = start + window->Size().x;
    for (Place& place : m_Places) {
        // An item that merely touches the edge isn't seen: one of width 100 at 250 ends at 300,
        // and with a start of 300 the test 300 > 300 fails.
        const bool isSeen = place.At.x + place.Size.x / 2 > start && place.At.x - place.Size.x / 2 < end;
        if (isSeen && !place.Item) SetUp(place);
        else if (place.Item && place.Item->GetSceneObject()->IsActive() != isSeen)
            place.Item->GetSceneObject()->SetActive(isSeen);
    }
}

void JemStoreShelves::SetUp(Place& place) const {
    place.Item = Instantiate(place.Like, GetComponent<ScrollView>()->Content());
    const Ref<RectTransform> rect = place.Item->GetSceneObject()->GetRect();
    // Both anchors are at the top left corner. Places count downwards from there, while the
    // position counts upwards, hence the minus sign.
    rect->SetAnchorMin({0, 1});
    rect->SetAnchorMax({0, 1});
    rect->SetAnchoredPosition({place.At.x, -place.At.y});
    place.Item->GetSceneObject()->SetName(Format("Sale{0}", place.What->mSaleSetting->offerid));
    place.Item->Show(place.What, m_Buy);
}

void JemStoreShelves::ShowEmpty() {
    constexpr float BelowGift = -112; // below the daily present
    const int32_t fault = PurchaseManager::Instance()->_productListErrorCode;
    const bool isOffline = GetService().OfflineMode;
    // The two notices exclude each other. Away tolerates one item and moves below it; without
    // items it stays at 0.
    Empty->SetActive(m_Places.empty() && fault == 0 && !isOffline);
    Away->GetSceneObject()->SetActive(m_Places.size() < 2 && (fault != 0 || isOffline));
    Away->GetSceneObject()->GetRect()->SetAnchoredPosition({0, m_Places.empty() ? 0 : BelowGift});
    const auto word = [](const char* key) { return LocalizeManager::GetWording(key); };
    // The code is put into its own format first, and the result then into the message. Offline,
    // the message without a code wins.
    const Text code = StringUtils::SafeFormat(word("SYSTEM_ERRORCODE_FORMAT2"), fault);
    Away->SetText(isOffline ? word("COMMON_OfflineWarningPopup_Desc")
                            : StringUtils::SafeFormat(word("PURCHASE_STORE_AWAY"), code));
}
