/*
 * Requests the icon of an item and shows it when it arrives; without a renderer nothing is
 * requested.
 */
#include "puzzle/pieces/PuzzleTokenBase.h"

#include "design/items/ItemHelper.h"
#include "engine/draw/Sprite.h"
#include "engine/draw/SpriteRenderer.h"

COMPONENT(PuzzleTokenBase, FIELD_AS(m_Icon, "Icon"));

void PuzzleTokenBase::Init(int32_t itemId) {
    if (!m_Icon) return;
    ItemHelper::GetIconSprite(itemId, {this, [this](const Shared<Sprite>& icon) { m_Icon->SetSprite(icon); }});
}
