#pragma once

#include "engine/draw/Renderer.h"
#include "engine/values/Color.h"
#include "engine/values/Rect.h"
#include "engine/values/Vector3Int.h"

#include <map>

namespace engine {

class Sprite;
struct Tile;

// An unlimited grid of tiles. Cell (0, 0) starts at the object and extends to the right and up.
class TileMap : public Renderer {
public:
    // Returns null for an empty cell.
    Shared<Tile> GetTile(Vector3Int cell) const;
    void SetTile(Vector3Int cell, Shared<Tile> tile); // null removes the tile
    void Clear();

    void SetCellSize(Vector2 size);
    // The colour of all tiles.
    Color GetColor() const { return m_Color; }
    void SetColor(Color color) { m_Color = color; }

    Bounds GetBounds() const override;
    void Draw(DrawList& list) override;

private:
    // Sorts by layer, and then from the highest row to the lowest.
    struct BackToFront {
        bool operator()(Vector3Int a, Vector3Int b) const {
            return a.z != b.z ? a.z < b.z : a.y != b.y ? a.y > b.y : a.x < b.x;
        }
    };
    Rect AreaOf(Vector3Int cell, const Sprite& sprite) const;

    std::map<Vector3Int, Shared<Tile>, BackToFront> m_Tiles;
    Vector2 m_CellSize{1, 1};
    Color m_Color = Color::White;
    mutable Bounds m_Extent; // the bounds of all tiles, computed on request
    mutable bool m_HasExtent = false;

    DESCRIBED(TileMap);
};

} // namespace engine
