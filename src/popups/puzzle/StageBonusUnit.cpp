#include "popups/puzzle/StageBonusUnit.h"

#include "design/items/ItemHelper.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

COMPONENT(StageBonusUnit, FIELD(Icon), FIELD(Num), FIELD(First));

void StageBonusUnit::Show(int32_t itemId, const Text& num, bool isFirst) {
    GetSceneObject()->SetActive(true);
    Num->SetText(num);
    First->SetActive(isFirst);
    ItemHelper::GetIconSprite(itemId, {this, [this](const Shared<Sprite>& icon) { Icon->SetSprite(icon); }});
}
