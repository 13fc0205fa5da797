#pragma once

#include "engine/draw/Lighting.h"
#include "engine/draw/SpriteMasking.h"
#include "engine/draw/Vertex.h"
#include "engine/values/Bounds.h"
#include "engine/values/Color.h"
#include "engine/values/Matrix4.h"
#include "engine/values/Rect.h"
#include "engine/values/RectInt.h"

#include <array>
#include <span>
#include <vector>

namespace engine {

class Geometry;
class Material;
class MaterialValues;
class Texture;

// How something is painted: with a texture, or white without one; with a material, or plainly without one.
struct Brush {
    const Texture* Picture = nullptr;
    const Material* Look = nullptr;

    friend bool operator==(const Brush& a, const Brush& b) = default;
};

// What one picture consists of, from back to front. Sprites, texts, widgets and particles add themselves. The graphics
// card gets it in few parts: what has the same brush is drawn together wherever that does not show.
//     list.SetPlace(placeOfMyObject);
//     list.AddRect({sprite->GetTexture().Get()}, area, sprite->TexturePart(), color);
//     list.AddQuads({glyphs.Get(), GetMaterial().Get()}, m_Corners.data(), m_Corners.size() / 4, color);
class DrawList {
public:
    // The view leads from the world to the picture, whose edges lie at -1 and 1. With depths, what is solid hides what
    // lies behind it, whatever the order.
    DrawList(const Matrix4& view, int pixelWidth, int pixelHeight, bool hasDepths = false);
    // A new picture in the memory of the last one.
    void Restart(const Matrix4& view, int pixelWidth, int pixelHeight, bool hasDepths = false);

    // Where the coordinates of all that follows lie in the world.
    void SetPlace(const Matrix4& place);
    // Multiplied with the colours of all that follows.
    void SetTint(const Color& tint) { m_Tint = tint; }

    // A rectangle with a part of the texture; the whole texture is 1 wide and high.
    void AddRect(const Brush& brush, const Rect& area, const Rect& part, const Color& color = Color::White);
    // Four corners for each quad, going round it. Their tints are multiplied with the colour.
    void AddQuads(const Brush& brush, const Vertex* corners, size_t quads, const Color& color = Color::White);
    // A part of a mesh, which must live until the picture is drawn. The bounds are its own, without its place. What
    // bends gives the places to which its bones bring the mesh; the list's own place then counts for the bounds alone.
    void AddGeometry(const Brush& brush, const Geometry& geometry, uint32_t firstIndex, uint32_t indexCount,
                     const Bounds& bounds, std::span<const Matrix4> bones = {});

    // What follows shows only within this rectangle and within those that were pushed before.
    void PushClip(const Rect& area);
    void PopClip();
    // Whether anything there can be seen. What can't be is left out in any case; asking first saves making it.
    bool Shows(const Rect& area) const;

    // What is added behind BeginMask does not show itself; what follows UseMask shows only where that would have.
    // Masks can lie in each other.
    void BeginMask();
    void UseMask();
    void EndMask();
    // How the masks of the scene bear on what follows. They have nothing to do with the ones above.
    void SetMasking(SpriteMasking masking) { m_Masking = masking; }
    // Values that take the place of those that the materials of what follows have, or none.
    void SetOwnValues(const MaterialValues* values) { m_OwnValues = values; }
    // Ends all of this, the tint too, also what an error left open.
    void EndAll();

    // For the device that draws it.
    struct Batch {
        Brush Paint;
        const MaterialValues* OwnValues = nullptr;
        RectInt Clip;          // in pixels from the lower left corner
        uint8_t Mask = 0;      // it shows where so many masks lie on each other
        int8_t MaskChange = 0; // it is a mask: 1 lays it, -1 takes it away
        SpriteMasking Masking = SpriteMasking::None;
        uint32_t FirstIndex = 0; // of the list's own triangles, or of the mesh
        uint32_t IndexCount = 0;
        const Geometry* Mesh = nullptr;
        uint32_t Copies = 0, Bones = 0; // each copy has so many places
        uint32_t FirstPlace = 0;

        bool IsMask() const { return MaskChange != 0 || Masking == SpriteMasking::IsMask; }
    };
    const Matrix4& View() const { return m_View; }
    bool HasDepths() const { return m_HasDepths; }
    // The light of lit materials.
    Lighting Lights;
    const std::vector<Vertex>& Vertices() const { return m_Vertices; }
    const std::vector<Batch>& Batches() const { return m_Batches; }
    // Triangles in the order of the batches, once the list is finished.
    const std::vector<uint32_t>& Indices() const { return m_Indices; }
    // Where the copies of the meshes lie in the world, in the same order: the upper three rows of each matrix.
    using Place = std::array<Vector4, 3>;
    const std::vector<Place>& Places() const { return m_Places; }
    void Finish();

private:
    // Where something lies in the picture, in pixels.
    struct Extent {
        Vector2 Min, Max;
    };
    // The same by the cells of a grid, to see quickly what lies over what.
    using CellRow = unsigned __int128;
    static constexpr int CellCount = 128; // in both directions
    struct Cells {
        int FirstRow = 0, EndRow = 0;
        CellRow Columns = 0;
    };
    using Grid = std::array<CellRow, CellCount>;
    // What was added in one call: quads, or a copy of a mesh.
    struct Piece {
        uint32_t FirstVertex; // or its first place
        uint32_t Quads;
        Extent Where;
        int Next; // of the same batch, or -1
    };
    // The pieces of one batch and the cells that they cover: those of the only one, or else a grid.
    struct Group {
        int First = -1, Last = -1;
        int Grid = -1;
        Cells Only;
        Extent Where; // of all its pieces
    };

    Extent ExtentOf(Vector3 min, Vector3 max) const;
    const RectInt& ClipFor(const Brush& brush) const;
    bool IsHidden(const Extent& where, const Brush& brush) const;
    static bool Touches(const Extent& where, const RectInt& area);
    static bool IsInside(const Extent& where, const RectInt& area);
    static Extent Around(const Extent& a, const Extent& b);
    Cells CellsOf(const Extent& where) const;
    static RectInt Cut(const RectInt& area, const Extent& by);
    void Add(const Brush& brush, uint32_t firstVertex, uint32_t quads, const Extent& where);
    void Add(const Batch& batch, const Piece& piece);
    void Cover(Group& group, const Cells& cells);
    bool Covers(const Group& group, const Cells& cells) const;
    void FinishMesh(Batch& batch, const Group& group);
    bool IsSolid(const Brush& brush) const; // hides what lies behind it, so that the order does not matter
    size_t GroupFor(const Batch& batch, const Extent& where, const Cells& cells);
    bool Clips(size_t group, const Batch& batch, const Extent& where);

    Matrix4 m_View;
    Matrix4 m_Place;
    Matrix4 m_PlaceInView;
    bool m_HasDepths;
    Vector2 m_HalfSize; // of the picture, in pixels
    Color m_Tint = Color::White;
    struct Clip {
        RectInt Area;
        RectInt WithoutMasks; // for what shows beyond them
    };
    std::vector<Clip> m_Clips;                         // the whole picture first
    std::vector<std::pair<Batch, Piece>> m_MaskPieces; // of all masks that are open
    std::vector<size_t> m_MaskStarts;
    uint8_t m_MasksLaid = 0;
    bool m_MakesMask = false;
    SpriteMasking m_Masking = SpriteMasking::None;
    const MaterialValues* m_OwnValues = nullptr;

    std::vector<Vertex> m_Vertices;
    std::vector<Piece> m_Pieces;
    std::vector<Group> m_Groups; // one for each batch
    std::vector<Grid> m_Grids;
    std::vector<Batch> m_Batches;
    std::vector<uint32_t> m_Indices;
    std::vector<Place> m_AddedPlaces, m_Places;
};

} // namespace engine
