/*
 * Collects quads and mesh parts and merges them into groups that can each be drawn at once. Every
 * addition is measured in pixels, dropped if the clip area hides it, and otherwise stored as a
 * piece in a group chosen by GroupFor. m_Batches and m_Groups run in parallel, and the pieces of a
 * group are linked through m_Pieces in the order of their addition. Place, tint, clips and masks
 * apply to whatever is added after them, until they are changed or EndAll resets them. Finish must
 * follow the last addition, since it builds the indices and places from the groups.
 */
#include "engine/draw/DrawList.h"

#include "engine/draw/Material.h"
#include "engine/draw/Shader.h"
#include "engine/draw/ShaderSource.h"
#include "engine/draw/Texture.h"
#include "engine/values/Error.h"

#include <algorithm>
#include <cmath>

namespace engine {

namespace {

// How many groups a piece may skip to join an earlier one. Searching further would cost more than the saved draw calls.
constexpr int FarthestGroup = 48;

// The clip rectangle is deliberately not compared, because Clips may still reconcile two different
// ones. The index range and bones only count for meshes; for quads, Finish sets the range later.
bool Fit(const DrawList::Batch& a, const DrawList::Batch& b) {
    return a.Paint == b.Paint && a.OwnValues == b.OwnValues && a.Mask == b.Mask && a.MaskChange == b.MaskChange &&
           a.Masking == b.Masking && a.Mesh == b.Mesh &&
           (!a.Mesh || (a.FirstIndex == b.FirstIndex && a.IndexCount == b.IndexCount && a.Bones == b.Bones));
}

} // namespace

DrawList::DrawList(const Matrix4& view, int pixelWidth, int pixelHeight, bool hasDepths) {
    Restart(view, pixelWidth, pixelHeight, hasDepths);
}

void DrawList::Restart(const Matrix4& view, int pixelWidth, int pixelHeight, bool hasDepths) {
    m_View = view;
    m_HasDepths = hasDepths;
    m_HalfSize = {static_cast<float>(pixelWidth) / 2, static_cast<float>(pixelHeight) / 2};
    Lights = Lighting();
    // clear() keeps the memory of the vectors, which makes reusing a list cheaper than creating a
    // new one.
    m_Vertices.clear();
    m_Pieces.clear();
    m_Groups.clear();
    m_Grids.clear();
    m_Batches.clear();
    m_Indices.clear();
    m_AddedPlaces.clear();
    m_Places.clear();
    m_MaskPieces.clear();
    m_MaskStarts.clear();
    m_MasksLaid = 0;
    m_MakesMask = false;
    const RectInt whole(0, 0, pixelWidth, pixelHeight);
    // The first entry is the whole image and is never popped. Elsewhere m_Clips.front() therefore
    // means "not clipped".
    m_Clips.assign(1, {whole, whole});
    // The mask state must already be empty here, or EndAll would add the shapes of old masks to
    // the new list.
    EndAll();
    SetPlace(Matrix4::Identity);
}

void DrawList::SetPlace(const Matrix4& place) {
    m_Place = place;
    m_PlaceInView = m_View * place;
}

DrawList::Extent DrawList::ExtentOf(Vector3 min, Vector3 max) const {
    constexpr float Far = 1e9f;
    Extent extent{{Far, Far}, {-Far, -Far}};
    // The bits of corner choose between min and max: 5 is binary 101 and takes max.x, min.y and
    // max.z. A flat box needs only the first four corners.
    for (int corner = 0; corner < (min.z == max.z ? 4 : 8); ++corner) {
        const Vector4 point(corner & 1 ? max.x : min.x, corner & 2 ? max.y : min.y, corner & 4 ? max.z : min.z, 1);
        const Vector4 seen = m_PlaceInView * point;
        // An object that extends behind the viewer may cover any part of the image.
        if (!(seen.w > 1e-6f)) return {{-Far, -Far}, {Far, Far}};
        // Converts from -1..1 to pixels: in an image 1280 wide, x = 0.5 becomes 1.5 * 640 = 960.
        const Vector2 pixel = (Vector2(seen) / seen.w + Vector2::One) * m_HalfSize;
        extent.Min = {std::min(extent.Min.x, pixel.x), std::min(extent.Min.y, pixel.y)};
        extent.Max = {std::max(extent.Max.x, pixel.x), std::max(extent.Max.y, pixel.y)};
    }
    // Ignores overlaps that are only rounding errors between neighbours.
    const Vector2 slack = Vector2::All(0.05f);
    // Two tiles that meet at pixel 100 now end at 99.95 and begin at 100.05, so they don't count
    // as overlapping. An extent narrower than 0.1 pixels ends up with Min beyond Max.
    return {extent.Min + slack, extent.Max - slack};
}

const RectInt& DrawList::ClipFor(const Brush& brush) const {
    // Inversely masked pieces show outside the mask's shape, so they must not be cut to its
    // bounds.
    const bool isInverse = m_MasksLaid && brush.Look && brush.Look->IsInverselyMasked();
    return isInverse ? m_Clips.back().WithoutMasks : m_Clips.back().Area;
}

bool DrawList::IsHidden(const Extent& where, const Brush& brush) const {
    // A picture with a width of 0 counts as released, and whatever uses it is skipped.
    const bool isReleased = brush.Picture && brush.Picture->Width() == 0;
    return isReleased || !Touches(where, ClipFor(brush));
}

bool DrawList::Touches(const Extent& where, const RectInt& area) {
    // The comparisons are strict, so areas that only share an edge don't touch.
    return where.Min.x < static_cast<float>(area.x + area.width) && where.Max.x > static_cast<float>(area.x) &&
           where.Min.y < static_cast<float>(area.y + area.height) && where.Max.y > static_cast<float>(area.y);
}

bool DrawList::IsInside(const Extent& where, const RectInt& area) {
    const Vector2 min(area.Min()), max(area.Max());
    return where.Min.x >= min.x && where.Min.y >= min.y && where.Max.x <= max.x && where.Max.y <= max.y;
}

DrawList::Extent DrawList::Around(const Extent& a, const Extent& b) {
    return {{std::min(a.Min.x, b.Min.x), std::min(a.Min.y, b.Min.y)},
            {std::max(a.Max.x, b.Max.x), std::max(a.Max.y, b.Max.y)}};
}

bool DrawList::Shows(const Rect& area) const { return Touches(ExtentOf(area.Min(), area.Max()), m_Clips.back().Area); }

void DrawList::AddRect(const Brush& brush, const Rect& area, const Rect& part, const Color& color) {
    const Extent where = ExtentOf(area.Min(), area.Max());
    // Tested before any vertex is stored, so hidden rectangles take no memory.
    if (IsHidden(where, brush)) return;
    const Color32 tint = color * m_Tint;
    const uint32_t first = static_cast<uint32_t>(m_Vertices.size());
    const Vector2 min = area.Min(), max = area.Max(), from = part.Min(), to = part.Max();
    // The corners go lower left, upper left, upper right, lower right. Finish builds its two
    // triangles from this order.
    m_Vertices.push_back({m_Place.Point(min), from, tint});
    m_Vertices.push_back({m_Place.Point({min.x, max.y}), {from.x, to.y}, tint});
    m_Vertices.push_back({m_Place.Point(max), to, tint});
    m_Vertices.push_back({m_Place.Point({max.x, min.y}), {to.x, from.y}, tint});
    Add(brush, first, 1, where);
}

// Expects four corners per quad, in the order that AddRect uses. All quads share one extent, so
// they are hidden, clipped and grouped as a whole.
void DrawList::AddQuads(const Brush& brush, const Vertex* corners, size_t quads, const Color& color) {
    if (quads == 0) return;
    Vector3 min = corners[0].Position, max = min;
    for (const Vertex* corner = corners; corner < corners + quads * 4; ++corner) {
        const Vector3& at = corner->Position;
        min = {std::min(min.x, at.x), std::min(min.y, at.y), std::min(min.z, at.z)};
        max = {std::max(max.x, at.x), std::max(max.y, at.y), std::max(max.z, at.z)};
    }
    const Extent where = ExtentOf(min, max);
    if (IsHidden(where, brush)) return;

    const uint32_t first = static_cast<uint32_t>(m_Vertices.size());
    m_Vertices.insert(m_Vertices.end(), corners, corners + quads * 4);
    const Color32 tint = color * m_Tint;
    const bool isTinted = !(tint == Color32{255, 255, 255, 255});
    // Multiplies two bytes as fractions of 255, rounded to the nearest: 128 and 128 give 16511 /
    // 255 = 64. With 255, the other value stays exactly as it is.
    const auto mix = [](uint8_t a, uint8_t b) { return static_cast<uint8_t>((a * b + 127) / 255); };
    for (Vertex* corner = m_Vertices.data() + first; corner < m_Vertices.data() + m_Vertices.size(); ++corner) {
        // Vertices are stored in world space, so quads of objects at different places can share a
        // group.
        corner->Position = m_Place.Point(corner->Position);
        if (!isTinted) continue;
        const Color32 own = corner->Tint;
        corner->Tint = {mix(own.r, tint.r), mix(own.g, tint.g), mix(own.b, tint.b), mix(own.a, tint.a)};
    }
    Add(brush, first, static_cast<uint32_t>(quads), where);
}

void DrawList::AddGeometry(const Brush& brush, const Geometry& geometry, uint32_t firstIndex, uint32_t indexCount,
                           const Bounds& bounds, std::span<const Matrix4> bones) {
    const Extent where = ExtentOf(bounds.Min(), bounds.Max());
    if (indexCount == 0 || IsHidden(where, brush)) return;
    // A mesh without bones is treated as having one, the current place, so everything after this
    // handles a single case.
    if (bones.empty()) bones = {&m_Place, 1};
    const uint32_t first = static_cast<uint32_t>(m_AddedPlaces.size()), count = static_cast<uint32_t>(bones.size());
    for (const Matrix4& bone : bones) {
        Place& place = m_AddedPlaces.emplace_back();
        // Only three rows are kept; the last row of a placement is always 0, 0, 0, 1.
        for (int row = 0; row < 3; ++row) place[row] = {bone.m[row][0], bone.m[row][1], bone.m[row][2], bone.m[row][3]};
    }
    // The vertices stay in the geometry, and the piece's FirstVertex is an index into
    // m_AddedPlaces instead. Unlike quads, meshes keep their clip rectangle even when they lie
    // inside it.
    Add({brush, m_OwnValues, ClipFor(brush), m_MasksLaid, static_cast<int8_t>(m_MakesMask), m_Masking, firstIndex,
         indexCount, &geometry, 0, count},
        Piece{first, 0, where, -1});
}

void DrawList::Add(const Brush& brush, uint32_t firstVertex, uint32_t quads, const Extent& where) {
    Batch batch{brush, m_OwnValues, m_Clips.front().Area, m_MasksLaid, static_cast<int8_t>(m_MakesMask), m_Masking};
    // A piece that is completely inside the clip rectangle doesn't need it, and can join pieces without one.
    const RectInt& clip = ClipFor(brush);
    const Vector2 min(clip.Min()), max(clip.Max());
    const Extent seen{{std::max(where.Min.x, min.x), std::max(where.Min.y, min.y)},
                      {std::min(where.Max.x, max.x), std::min(where.Max.y, max.y)}};
    // With a clip from 0 to 100, a piece from 20 to 60 needs none, while one from 80 to 120 keeps
    // it and counts as 80 to 100.
    if (seen.Min != where.Min || seen.Max != where.Max) batch.Clip = clip;
    const Piece piece{firstVertex, quads, seen, -1};
    // Remembered because UseMask needs the extents of the shapes and EndMask adds them a second
    // time.
    if (m_MakesMask) m_MaskPieces.push_back({batch, piece});
    Add(batch, piece);
}

void DrawList::Add(const Batch& batch, const Piece& piece) {
    const Cells cells = CellsOf(piece.Where);
    // GroupFor may enlarge m_Groups, so the reference is taken only after it returns. Cover adds
    // to m_Grids alone and leaves the reference valid.
    Group& group = m_Groups[GroupFor(batch, piece.Where, cells)];
    Cover(group, cells);
    // A new group has no extent yet, so it starts with that of its first piece.
    group.Where = Around(group.First < 0 ? piece.Where : group.Where, piece.Where);
    const int index = static_cast<int>(m_Pieces.size());
    (group.First < 0 ? group.First : m_Pieces[group.Last].Next) = index;
    group.Last = index;
    m_Pieces.push_back(piece);
}

void DrawList::Cover(Group& group, const Cells& cells) {
    const auto cover = [&](const Cells& more) {
        for (int row = more.FirstRow; row < more.EndRow; ++row) m_Grids[group.Grid][row] |= more.Columns;
    };
    // Many groups hold a single piece, for which its rectangle of cells is enough. A grid is
    // created only with the second piece. Columns of 0 mark an empty group, as CellsOf returns at
    // least one column.
    if (group.Grid < 0 && !group.Only.Columns) {
        group.Only = cells;
        return;
    }
    if (group.Grid < 0) {
        // An index rather than a pointer, because m_Grids may move its elements when it grows.
        group.Grid = static_cast<int>(m_Grids.size());
        m_Grids.emplace_back();
        cover(group.Only);
    }
    cover(cells);
}

// Cells are coarse, so this may report an overlap between pieces that are merely close. That costs
// at most an extra group and never a wrong drawing order.
bool DrawList::Covers(const Group& group, const Cells& cells) const {
    if (group.Grid < 0)
        return group.Only.FirstRow < cells.EndRow && cells.FirstRow < group.Only.EndRow &&
               (group.Only.Columns & cells.Columns);
    CellRow shared = 0;
    for (int row = cells.FirstRow; row < cells.EndRow; ++row) shared |= m_Grids[group.Grid][row] & cells.Columns;
    return shared;
}

bool DrawList::IsSolid(const Brush& brush) const {
    // Solid shaders in an image with depths don't depend on the drawing order, because the depth
    // test decides what is visible.
    return m_HasDepths && brush.Look && brush.Look->GetShader() && brush.Look->GetShader()->Source().IsSolid;
}

// True if the group can use the clip rectangle of the piece. Pieces completely inside of a clip rectangle can be drawn
// with or without it.
bool DrawList::Clips(size_t group, const Batch& batch, const Extent& where) {
    RectInt& clip = m_Batches[group].Clip;
    if (clip == batch.Clip) return true;
    if (batch.Mesh) return false;
    const RectInt& whole = m_Clips.front().Area;
    // An unclipped piece may join a clipped group if the clip rectangle wouldn't cut it.
    if (batch.Clip == whole) return IsInside(where, clip);
    // The reverse case: an unclipped group from 10 to 50 can adopt a piece's clip from 0 to 100,
    // as none of its pieces is cut by it.
    if (clip != whole || !IsInside(m_Groups[group].Where, batch.Clip)) return false;
    // This changes the group, so Clips must be the last test before the piece really joins.
    clip = batch.Clip;
    return true;
}

// Returns the last group with the same batch, unless the piece overlaps something that was added later.
size_t DrawList::GroupFor(const Batch& batch, const Extent& where, const Cells& cells) {
    const int last = static_cast<int>(m_Groups.size()) - 1;
    const bool isSolid = batch.Mesh && IsSolid(batch.Paint);
    for (int i = last; i >= 0 && i > last - FarthestGroup; --i) {
        // Checked before the overlap, because a piece may cover members of its own group: it is
        // still drawn after them.
        if (Fit(m_Batches[i], batch) && Clips(i, batch, where)) return i;
        // Going further back would draw the piece beneath something it should cover. For an icon,
        // a label and a second icon, the second icon joins the first unless it overlaps the label,
        // which leaves two groups instead of three.
        if (!isSolid && Covers(m_Groups[i], cells)) break;
    }
    m_Batches.push_back(batch);
    m_Groups.emplace_back();
    return m_Groups.size() - 1;
}

DrawList::Cells DrawList::CellsOf(const Extent& where) const {
    // Returns the first cell and the one behind the last; there is always at least one.
    const auto span = [](float min, float max, float halfSize) {
        const auto cell = [&](float pixel) { return std::clamp(pixel / (2 * halfSize), 0.0f, 1.0f) * CellCount; };
        // An extent at or beyond the right or upper edge is put into the last cell, so the index
        // stays in range.
        const int first = std::min(static_cast<int>(cell(min)), CellCount - 1);
        return std::pair(first, std::max(first + 1, static_cast<int>(std::ceil(cell(max)))));
    };
    const auto [left, right] = span(where.Min.x, where.Max.x, m_HalfSize.x);
    const auto [bottom, top] = span(where.Min.y, where.Max.y, m_HalfSize.y);
    // Sets a bit for each column from left up to, but not including, right. With CellCount bits in
    // a row, left 2 and right 5 give binary 11100. As there is at least one column, the first
    // shift stays below CellCount.
    return {bottom, top, (~CellRow(0) >> (CellCount - (right - left))) << left};
}

RectInt DrawList::Cut(const RectInt& area, const Extent& by) {
    const auto edge = [](float at, int from, int size) {
        // Clamped before rounding, because an extent can be far larger than the image. An area
        // from 0 to 100 cut by 30.4 to 250 becomes 30 to 100.
        return static_cast<int>(std::lround(std::clamp(at, static_cast<float>(from), static_cast<float>(from + size))));
    };
    const int left = edge(by.Min.x, area.x, area.width), right = edge(by.Max.x, area.x, area.width);
    const int bottom = edge(by.Min.y, area.y, area.height), top = edge(by.Max.y, area.y, area.height);
    // The slack in ExtentOf can leave a narrow extent with its edges swapped, so a negative size
    // becomes 0.
    return {left, bottom, std::max(0, right - left), std::max(0, top - bottom)};
}

void DrawList::PushClip(const Rect& area) {
    const Extent where = ExtentOf(area.Min(), area.Max());
    // Cuts the current area, so nested clips can only shrink. A rotated area clips to the
    // rectangle around it. Both variants are cut, since a pushed clip also limits inversely masked
    // pieces.
    m_Clips.push_back({Cut(m_Clips.back().Area, where), Cut(m_Clips.back().WithoutMasks, where)});
}

void DrawList::PopClip() {
    if (m_Clips.size() == 1) ThrowError(ErrorKind::State, "a clip area is popped that was not pushed");
    m_Clips.pop_back();
}

void DrawList::BeginMask() {
    if (m_MakesMask) ThrowError(ErrorKind::State, "a mask begins within the shape of another one");
    m_MakesMask = true;
    // Marks where the shapes of this mask begin, so that nested masks can share m_MaskPieces like
    // a stack.
    m_MaskStarts.push_back(m_MaskPieces.size());
}

void DrawList::UseMask() {
    if (!m_MakesMask) ThrowError(ErrorKind::State, "a mask is used that did not begin");
    m_MakesMask = false;
    // Pieces added from now on carry the higher count, while the shapes themselves were added with
    // the count of the surrounding mask.
    ++m_MasksLaid;
    // Nothing is visible outside of the mask's shape, so it is used as a clip rectangle, too.
    Extent shape{{0, 0}, {0, 0}};
    for (size_t i = m_MaskStarts.back(); i < m_MaskPieces.size(); ++i) {
        const Extent& where = m_MaskPieces[i].second.Where;
        // The first shape replaces the initial extent, which would otherwise pull the corner at 0,
        // 0 into the result. Without shapes, the clip rectangle has a size of 0.
        if (i == m_MaskStarts.back()) shape = where;
        shape = Around(shape, where);
    }
    m_Clips.push_back({Cut(m_Clips.back().Area, shape), m_Clips.back().WithoutMasks});
}

void DrawList::EndMask() {
    if (m_MakesMask || m_MaskStarts.empty()) ThrowError(ErrorKind::State, "a mask ends that was not used");
    if (m_Clips.size() > 1) m_Clips.pop_back();
    // Drawing the same shapes again removes the mask.
    for (size_t i = m_MaskStarts.back(); i < m_MaskPieces.size(); ++i) {
        auto& [batch, piece] = m_MaskPieces[i];
        // The shapes are now drawn within the mask that they made, so they need its count rather
        // than the one from when they were added. Their vertices are reused.
        batch.Mask = m_MasksLaid;
        batch.MaskChange = -1;
        Add(batch, piece);
    }
    // Removes only the shapes of this mask; those of the surrounding masks are needed until they
    // end.
    m_MaskPieces.resize(m_MaskStarts.back());
    m_MaskStarts.pop_back();
    --m_MasksLaid;
}

void DrawList::EndAll() {
    // A shape still in progress must be used first, because EndMask throws while one is open.
    if (m_MakesMask) UseMask();
    while (!m_MaskStarts.empty()) EndMask();
    // Drops clips that were left pushed, so they don't affect the next object.
    m_Clips.resize(1);
    m_Tint = Color::White;
    m_Masking = SpriteMasking::None;
    m_OwnValues = nullptr;
}

void DrawList::FinishMesh(Batch& batch, const Group& group) {
    batch.FirstPlace = static_cast<uint32_t>(m_Places.size());
    batch.Copies = 0;
    // The pieces of a group may be scattered over m_AddedPlaces. Copying puts them in a row, so
    // the places of copy n begin at FirstPlace + n * Bones.
    for (int at = group.First; at >= 0; at = m_Pieces[at].Next, ++batch.Copies) {
        const auto first = m_AddedPlaces.begin() + m_Pieces[at].FirstVertex;
        m_Places.insert(m_Places.end(), first, first + batch.Bones);
    }
}

void DrawList::Finish() {
    // Starting from empty arrays lets Finish run again after further additions without duplicating
    // anything.
    m_Indices.clear();
    m_Places.clear();
    for (size_t i = 0; i < m_Groups.size(); ++i) {
        // A mesh keeps the index range of its geometry and adds nothing to m_Indices.
        if (m_Batches[i].Mesh) {
            FinishMesh(m_Batches[i], m_Groups[i]);
            continue;
        }
        m_Batches[i].FirstIndex = static_cast<uint32_t>(m_Indices.size());
        for (int at = m_Groups[i].First; at >= 0; at = m_Pieces[at].Next) {
            const Piece& piece = m_Pieces[at];
            // Each quad becomes two triangles: the corners 4 to 7 give 4, 5, 6 and 4, 6, 7.
            for (uint32_t corner = piece.FirstVertex; corner < piece.FirstVertex + piece.Quads * 4; corner += 4)
                for (const uint32_t step : {0, 1, 2, 0, 2, 3}) m_Indices.push_back(corner + step);
        }
        m_Batches[i].IndexCount = static_cast<uint32_t>(m_Indices.size()) - m_Batches[i].FirstIndex;
    }
}

} // namespace engine
