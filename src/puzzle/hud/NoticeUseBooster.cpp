/*
 * Spreads a list of boosters over a fixed row of icons and shows the cat's picture if one is
 * given.
 */
#include "puzzle/hud/NoticeUseBooster.h"

#include "design/items/ItemHelper.h"
#include "engine/draw/Sprite.h"
#include "engine/ui/Image.h"
#include "engine/ui/RawImage.h"

COMPONENT(NoticeUseBooster, FIELD(m_Icons), FIELD(m_Cat));

void NoticeUseBooster::Show(const List<Define::Item::Id>& boosters, const Shared<Texture>& cat) {
    if (m_Cat && cat) {
        m_Cat->SetTexture(cat);
        m_Cat->GetSceneObject()->SetActive(true);
    }
    // With three icons and two boosters, the third icon is hidden. Boosters beyond the last icon
    // aren't shown.
    for (int32_t i = 0; i < m_Icons.Count(); ++i) {
        const Ref<Image>& icon = m_Icons[i];
        if (!icon) continue;
        icon->GetSceneObject()->SetActive(i < boosters.Count());
        // The lambda keeps its own reference to the icon, in case the sprite arrives after the
        // loop.
        if (i < boosters.Count())
            ItemHelper::GetIconSprite(static_cast<int32_t>(boosters[i]),
                                      {icon, [icon](const Shared<Sprite>& sprite) { icon->SetSprite(sprite); }});
    }
}
