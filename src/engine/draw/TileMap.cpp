/*
 * Stores tiles by cell and draws them as plain sprites, in the sorting order of the map. Changes
 * of the tiles or the cell size drop the cached extent, which GetBounds computes again when
 * needed. AreaOf places a sprite for both the bounds and the drawing, so that they agree.
 */
#include "engine/draw/TileMap.h"

#include "engine/draw/DrawList.h"
#include "engine/draw/Sprite.h"
#include "engine/draw/SpriteShapes.h"
#include "engine/draw/Tile.h"
#include "engine/objects/Transform.h"

namespace engine {

COMPONENT(TileMap, BASE(Renderer), FIELD_AS(m_CellSize, "CellSize"), FIELD_AS(m_Color, "Color"));

Shared<Tile> TileMap::GetTile(Vector3Int cell) const {
    const auto found = m_Tiles.find(cell);
    return found == m_Tiles.end() ? nullptr : found->second;
}

void TileMap::SetTile(Vector3Int cell, Shared<Tile> tile) {
    if (tile) m_Tiles[cell] = std::move(tile);
    else m_Tiles.erase(cell);
    m_HasExtent = false;
}

void TileMap::Clear() {
    m_Tiles.clear();
    m_HasExtent = false;
}

void TileMap::SetCellSize(Vector2 size) {
    m_CellSize = size;
    m_HasExtent = false;
}

// Puts the pivot at the centre of the cell and doesn't scale the sprite. In cell (2, 0) of size
// (1, 1), a sprite of 2 by 2 with pivot (0.5, 0.5) starts at (1.5, -0.5). The z of the cell
// doesn't shift it.
Rect TileMap::AreaOf(Vector3Int cell, const Sprite& sprite) const {
    const Vector2 at(static_cast<float>(cell.x) + 0.5f, static_cast<float>(cell.y) + 0.5f);
    return {at * m_CellSize - sprite.Pivot() * sprite.Size(), sprite.Size()};
}

Bounds TileMap::GetBounds() const {
    if (!std::exchange(m_HasExtent, true)) {
        m_Extent = {};
        bool isFirst = true;
        for (const auto& [cell, tile] : m_Tiles) {
            const auto include = [&](const Shared<Sprite>& picture) {
                if (!picture) return;
                const Rect area = AreaOf(cell, *picture);
                const Bounds own = Bounds::Between(area.Min(), area.Max());
                // The first sprite replaces the initial value, which must not count as part of the
                // extent.
                if (std::exchange(isFirst, false)) m_Extent = own;
                else m_Extent.Include(own);
            };
            include(tile->Picture);
            for (const Shared<Sprite>& under : tile->Under) include(under);
        }
    }
    // The extent is relative to the object, so moving the object needs no new computation.
    return m_Extent.Placed(GetTransform()->LocalToWorld());
}

void TileMap::Draw(DrawList& list) {
    const Shared<Material> look = SharedMaterial();
    list.SetOwnValues(OwnValues().Get());
    const auto add = [&](Vector3Int cell, const Shared<Sprite>& picture) {
        if (picture) AddSprite(list, *picture, look.Get(), AreaOf(cell, *picture), m_Color);
    };
    // Makes one pass for each index until a pass finds no tile with that many entries. With lists
    // of 2 and 0 entries, the third pass ends the loop.
    bool hasMore = true;
    for (int depth = 0; std::exchange(hasMore, false); ++depth)
        for (const auto& [cell, tile] : m_Tiles)
            if (depth < tile->Under.Count()) {
                add(cell, tile->Under[depth]);
                hasMore = true;
            }
    for (const auto& [cell, tile] : m_Tiles) add(cell, tile->Picture);
}

} // namespace engine
