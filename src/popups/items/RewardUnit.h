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
    void Show(const WinEntry& entry); // also supports companions
    void ShowUnknown();
    void Highlight(bool isMain); // marks the best reward in a row

private:
    void Put(const Shared<Sprite>& icon);
    void OnClick_Detail(); // called only if the template is a button

    int32_t m_Id = 0; // item id; 0 for companions and the like
    Ref<Image> Glow, Icon;
    Ref<Label> Num;
    int32_t m_Shown = 0; // counts the calls of Show, so that icons which arrive too late are ignored
    DESCRIBED(RewardUnit);
};
