/*
 * Loads the sprite for an address or an item and fits it into an image. Both Show functions hide
 * the image first and pass the loaded sprite to Put, which shows the image again, or leaves it
 * hidden if there is no sprite. The other functions derive a quantity text, a mark for the kind
 * and the preview ids from an item's type and id.
 */
#include "popups/shop/SalePicture.h"

#include "assets/LinkBannerManager.h"
#include "design/items/ItemHelper.h"
#include "engine/async/Task.h"
#include "engine/draw/Sprite.h"
#include "engine/objects/RectTransform.h"
#include "engine/ui/Image.h"

namespace SalePicture {
namespace {

constexpr const char* Drawings = "MarketAtlas";
constexpr int32_t FirstCompanion = 200000;

void Put(const Ref<Image>& image, const Shared<Sprite>& sprite) {
    image->GetSceneObject()->SetActive(static_cast<bool>(sprite));
    if (!sprite) return;
    image->SetSprite(sprite);
    const Ref<RectTransform> rect = image->GetSceneObject()->GetRect();
    const Vector2 room = rect->Parent()->AsRect()->Size(), size = sprite->Area().Size();
    // The smaller ratio is used, so the whole picture fits undistorted: 200 x 100 in a parent of
    // 100 x 100 gives min(0.5, 1) = 0.5, so 100 x 50. The check avoids a division by zero.
    if (size.x > 0 && size.y > 0) rect->SetSizeDelta(size * std::min(room.x / size.x, room.y / size.y));
}

Task<> Fetch(Ref<Image> image, Text address) {
    const Shared<Sprite> sprite = co_await LinkBannerManager::Instance()->GetSprite(address);
    Put(image, sprite);
}

// The marks, each with a function that tells whether an item is of this kind.
constexpr struct {
    const char* Sprite;
    bool (*Has)(const Item& item);
} Marks[] = {
    {"IconClothes", [](const Item& item) { return ItemHelper::IsDressUpItem(item.itemid); }},
    {"Paw", [](const Item& item) { return item.type == Item::ItemType::Mewkin; }},
    {"icon_progress_building",
     [](const Item& item) {
         return ItemHelper::IsIslandSelectBuilding(item.itemid) || ItemHelper::IsMirelSelectBuilding(item.itemid);
     }},
};

} // namespace

void Show(const Ref<Image>& image, const Text& address) {
    image->GetSceneObject()->SetActive(false); // until the picture is loaded
    if (address.IsEmpty()) return;
    if (address.View().starts_with("http")) StartTask(image, Fetch(image, address));
    else
        ItemHelper::GetIconSprite(ItemHelper::IconKey{Drawings, address},
                                  {image, [image](auto sprite) { Put(image, sprite); }});
}

void Show(const Ref<Image>& image, const Item& item) {
    image->GetSceneObject()->SetActive(false);
    ItemHelper::GetIconSprite(item.itemid, {image, [image](auto sprite) { Put(image, sprite); }}, false, item.type);
}

// The id counts only together with the type Normal, so an item of another type with the same
// number is no jewel.
bool IsJewel(const Item& item) {
    const auto id = static_cast<Define::Item::Id>(item.itemid);
    return item.type == Item::ItemType::Normal &&
           (id == Define::Item::Id::PaidJewel || id == Define::Item::Id::FreeJewel);
}

Text CountOf(const Item& item, const char* times) {
    if (item.IsUniqueItem()) return "";
    const Text time =
        item.type == Item::ItemType::Normal ? ItemHelper::ConvertInfinityAbbreviationText(item.itemid) : Text("");
    // A duration is returned without "times". If NumString gives "3" and "times" is "×", a jewel
    // gets "3" and other items get "×3".
    return !time.IsEmpty() ? time : (IsJewel(item) ? "" : times) + item.NumString();
}

void ShowMark(const Ref<Image>& mark, const Item* item) {
    // The first matching row wins, so the order of Marks decides if an item fits several. A null
    // item gives the same result as no match, which hides the mark.
    const auto* kind =
        item ? std::ranges::find_if(Marks, [&](const auto& row) { return row.Has(*item); }) : std::end(Marks);
    mark->GetSceneObject()->SetActive(kind != std::end(Marks));
    if (kind == std::end(Marks)) return;
    ItemHelper::GetIconSprite(ItemHelper::IconKey{"HudAtlas", kind->Sprite},
                              {mark, [mark](auto sprite) { mark->SetSprite(sprite); }});
}

List<int32_t> PreviewOf(const List<Shared<Item>>& items) {
    auto shown = List<int32_t>::Empty();
    for (const auto& item : items) {
        // The type is tested first, so a companion's id is never checked as a clothes id.
        // Companion 12 is added as 200012.
        if (item->type == Item::ItemType::Mewkin) shown.Add(FirstCompanion + item->itemid);
        else if (ItemHelper::IsDressUpItem(item->itemid)) shown.Add(item->itemid);
    }
    return shown;
}

} // namespace SalePicture
