#pragma once

#include "core/Prelude.h"
#include "design/shop/ShopItemDatas.h"
#include "engine/objects/Component.h"

namespace engine {
class Image;
class Label;
class Sprite;
} // namespace engine
struct WinEntry;

// An item in a row of rewards, with its number or another text.
class RewardUnit : public Component {
public:
    using ItemType = ShopItemDatas::Item::ItemType;

    void Show(int32_t itemId, int32_t num);
    void Show(int32_t itemId, const Text& text, ItemType type = {});
    void Show(const WinEntry& entry); // which may be a companion, too
    void ShowUnknown();
    void Highlight(bool isMain); // in a row of several

private:
    void Put(const Shared<Sprite>& icon);
    void OnClick_Detail(); // where its template is a button

    int32_t m_Id = 0; // of an item
    Ref<Image> Glow, Icon;
    Ref<Label> Num;
    int32_t m_Shown = 0; // so many things before this one; their pictures may still come
    DESCRIBED(RewardUnit);
};
