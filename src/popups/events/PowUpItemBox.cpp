/*
 * Fills a row of images with the icons of one level's boosters, taken from the current event.
 */
#include "popups/events/PowUpItemBox.h"

#include "design/events/EventPowerUpData.h"
#include "design/items/ItemHelper.h"
#include "engine/ui/Image.h"
#include "events/ScheduleManager.h"

COMPONENT(PowUpItemBox, FIELD(Items));

void PowUpItemBox::SetItemBox(int32_t level) {
    const Shared<EventPowerUpData> event = ScheduleManager::Instance()->mCurrentSchedule_PowerUpData;
    // Returns before an image is touched, so the icons shown so far stay.
    if (!event || level > event->MaxLevel()) return;
    const auto info = level < 1 ? nullptr : event->GetLevelInfo(level);
    for (int32_t i = 0; i < Items.Count(); ++i) {
        const Ref<Image> image = Items[i];
        // Hidden until its sprite arrives, or the icon of the previous level would show in the
        // meantime.
        image->GetSceneObject()->SetActive(false);
        if (!info || i >= info->boosters.Count()) continue;
        const auto show = [image](const Shared<Sprite>& sprite) {
            image->SetSprite(sprite);
            image->GetSceneObject()->SetActive(true);
        };
        ItemHelper::GetIconSprite(info->boosters[i], {image, show});
    }
}
