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

// How something is painted: with a texture or plain white, and with a material or the standard one.
struct Brush {
    const Texture* Picture = nullptr;
    const Material* Look = nullptr;

    friend bool operator==(const Brush& a, const Brush& b) = default;
};

// The content of an image, from back to front, to which sprites, texts, widgets and particles add themselves. Pieces
// with the same brush are combined into one draw call if the result looks the same.
//     list.SetPlace(placeOfMyObject);
//     list.AddRect({sprite->GetTexture().Get()}, area, sprite->TexturePart(), color);
//     list.AddQuads({glyphs.Get(), GetMaterial().Get()}, m_Corners.data(), m_Corners.size() / 4, color);
class DrawList {
public:
    // "view" is the matrix from the world to the image, whose edges are at -1 and 1. With hasDepths, solid objects hide
    // those behind them, whatever the order.
    DrawList(const Matrix4& view, int pixelWidth, int pixelHeight, bool hasDepths = false);
    // Starts a new image, and reuses the memory of the last one.
    void Restart(const Matrix4& view, int pixelWidth, int pixelHeight, bool hasDepths = false);

    // Sets the matrix from the coordinates of the following pieces to the world.
    void SetPlace(const Matrix4& place);
    // Sets the colour with which those of the following pieces are multiplied.
    void SetTint(const Color& tint) { m_Tint = tint; }

    // Adds a rectangle with a part of the texture; the whole texture is 1 wide and high.
    void AddRect(const Brush& brush, const Rect& area, const Rect& part, const Color& color = Color::White);
    // Adds quads with four corners each, in circular order. Their colours are multiplied with "color".
    void AddQuads(const Brush& brush, const Vertex* corners, size_t quads, const Color& color = Color::White);
    // Adds a part of a mesh, which must exist until the image is drawn. The bounds are in the mesh's coordinates. For a
    // skinned mesh, "bones" are the matrices of its bones; the matrix of the list then only applies to the bounds.
    void AddGeometry(const Brush& brush, const Geometry& geometry, uint32_t firstIndex, uint32_t indexCount,
                     const Bounds& bounds, std::span<const Matrix4> bones = {});

    // Clips the following pieces to this rectangle, in addition to those pushed before.
    void PushClip(const Rect& area);
    void PopClip();
    // False if nothing in this area can be visible. Such pieces are skipped anyway; this call saves creating them.
    bool Shows(const Rect& area) const;

    // Pieces added after BeginMask aren't drawn, but define a mask. Pieces added after UseMask are only visible inside
    // of it. Masks can be nested.
    void BeginMask();
    void UseMask();
    void EndMask();
    // How sprite masks of the scene affect the following pieces. They are independent of BeginMask.
    void SetMasking(SpriteMasking masking) { m_Masking = masking; }
    // Values that override those of the following pieces' materials, or null.
    void SetOwnValues(const MaterialValues* values) { m_OwnValues = values; }
    // Resets all of these settings, including the tint, also after an error.
    void EndAll();

    // The draw calls for the device.
    struct Batch {
        Brush Paint;
        const MaterialValues* OwnValues = nullptr;
        RectInt Clip;          // in pixels, from the lower left corner
        uint8_t Mask = 0;      // how many masks must overlap at a visible pixel
        int8_t MaskChange = 0; // for the shape of a mask: 1 adds it, -1 removes it
        SpriteMasking Masking = SpriteMasking::None;
        uint32_t FirstIndex = 0; // of the list's own triangles, or of the mesh
        uint32_t IndexCount = 0;
        const Geometry* Mesh = nullptr;
        uint32_t Copies = 0, Bones = 0; // the number of copies of a mesh, and of bones per copy
        uint32_t FirstPlace = 0;

        bool IsMask() const { return MaskChange != 0 || Masking == SpriteMasking::IsMask; }
    };
    const Matrix4& View() const { return m_View; }
    bool HasDepths() const { return m_HasDepths; }
    // The light for lit materials.
    Lighting Lights;
    const std::vector<Vertex>& Vertices() const { return m_Vertices; }
    const std::vector<Batch>& Batches() const { return m_Batches; }
    // The triangles in the order of the batches, once the list is complete.
    const std::vector<uint32_t>& Indices() const { return m_Indices; }
    // The matrices of the copies of meshes, in the same order. Only the upper three rows are stored.
    using Place = std::array<Vector4, 3>;
    const std::vector<Place>& Places() const { return m_Places; }
    void Finish();

private:
    // The area that something covers, in pixels.
    struct Extent {
        Vector2 Min, Max;
    };
    // The same as cells of a grid, for fast overlap tests.
    using CellRow = unsigned __int128;
    static constexpr int CellCount = 128; // in both directions
    struct Cells {
        int FirstRow = 0, EndRow = 0;
        CellRow Columns = 0;
    };
    using Grid = std::array<CellRow, CellCount>;
    // The result of a single call: quads, or a copy of a mesh.
    struct Piece {
        uint32_t FirstVertex; // for a copy of a mesh, the index of its first matrix
        uint32_t Quads;
        Extent Where;
        int Next; // the next piece of the same batch, or -1
    };
    // The chain of a batch's pieces, and the cells of the overlap grid that they cover.
    struct Group {
        int First = -1, Last = -1;
        int Grid = -1;
        Cells Only;
        Extent Where; // the area of all its pieces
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
    bool IsSolid(const Brush& brush) const; // true if it hides what is behind it, so that the order doesn't matter
    size_t GroupFor(const Batch& batch, const Extent& where, const Cells& cells);
    bool Clips(size_t group, const Batch& batch, const Extent& where);

    Matrix4 m_View;
    Matrix4 m_Place;
    Matrix4 m_PlaceInView;
    bool m_HasDepths;
    Vector2 m_HalfSize; // half the size of the image, in pixels
    Color m_Tint = Color::White;
    struct Clip {
        RectInt Area;
        // The clip rectangle without the shapes of masks, for pieces that are visible outside of them.
        RectInt WithoutMasks;
    };
    std::vector<Clip> m_Clips;                         // beginning with the whole image
    std::vector<std::pair<Batch, Piece>> m_MaskPieces; // the shapes of all open masks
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
