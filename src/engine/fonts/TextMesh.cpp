/*
 * Turns shaped and divided text into textured quads and hands them to a draw list. Build places
 * one quad per glyph, without the margin that images have for outlines, and records where each
 * character is. Draw first looks up the images again if the glyph store has moved them, then
 * compares the materials with those of the last call. Only if something has changed does it paint
 * anew: every visible quad is copied once for its shadow, outline and letter as its material
 * demands, widened by the room these need. The painted vertices are kept between frames, so
 * whatever changes the corners must clear m_IsPainted.
 */
#include "engine/fonts/TextMesh.h"

#include "engine/draw/DrawList.h"
#include "engine/draw/Material.h"
#include "engine/draw/Shader.h"
#include "engine/fonts/GlyphPicture.h"
#include "engine/fonts/GlyphStore.h"
#include "engine/fonts/ShapedText.h"
#include "engine/fonts/TextLines.h"

namespace engine {

namespace {

// How far italic letters lean, per unit of their height.
constexpr float ItalicLean = 0.2f;
// The additional weight of <b> for fonts without a bold face.
constexpr float BoldWeight = 0.02f;

constexpr std::string_view TextShader = "Text";
// Created at the first call and shared by all meshes. The looks of the single materials travel in
// the vertices instead, see PaintQuad.
const Material* OurMaterial() {
    static const Shared<Material> material = New<Material>(Shader::Find(TextShader));
    return material.Get();
}

// Converts the glyphs of a line from reading order to visual order, by reversing right-to-left runs, innermost first.
void SortForEyes(const std::vector<ShapedGlyph>& glyphs, std::vector<uint32_t>& order) {
    uint8_t highest = 0;
    for (const uint32_t glyph : order) highest = std::max(highest, glyphs[glyph].Level);
    // For the levels 0 1 1 2 2 1, the order 0 1 2 3 4 5 first becomes 0 1 2 4 3 5 and then 0 5 3 4
    // 2 1: glyphs 3 and 4 are reversed twice and read from left to right again.
    for (uint8_t level = highest; level > 0; --level) {
        const auto runs = [&](uint32_t glyph) { return glyphs[glyph].Level >= level; };
        for (auto start = order.begin(); (start = std::find_if(start, order.end(), runs)) != order.end();) {
            const auto end = std::find_if_not(start, order.end(), runs);
            std::reverse(start, end);
            start = end;
        }
    }
}

} // namespace

void TextMesh::Build(const ShapedText& text, const TextLines& lines, const TextSetting& setting) {
    const size_t count = text.Units().size();
    const std::vector<ShapedGlyph>& glyphs = text.Glyphs();
    m_Characters = List<TextCharacter>::OfSize(count);
    m_Corners = List<Vertex>::OfSize(count * 4);
    m_Quads.assign(glyphs.size(), 0);
    m_IsComplete = true;
    m_IsPainted = false;
    const GlyphStore& store = GlyphStore::Get();
    // Must be read before any glyph is placed. Finding an image can move others, and the
    // comparison at the end of Build notices that only against the earlier number.
    m_PictureChanges = store.Changes();

    // If a character has several glyphs, the additional ones are stored after all characters.
    uint32_t more = static_cast<uint32_t>(count);
    // This relies on glyphs of the same character being neighbours. With 2 characters and glyphs
    // of the units 0, 0, 1 the quads are 0, 2, 1, and there are 12 corners.
    for (size_t i = 0; i < glyphs.size(); ++i)
        m_Quads[i] = i > 0 && glyphs[i].Unit == glyphs[i - 1].Unit ? more++ : glyphs[i].Unit;
    if (more > count) m_Corners = List<Vertex>::OfSize(static_cast<size_t>(more) * 4);

    const Rect& area = setting.Area;
    // The y axis points up, so lines are placed downwards from here. In an area 100 high that ends
    // at y = 100, a text 50 high with a share of 0.5 starts at 75. If the text is higher than the
    // area, the free height is negative and it extends beyond both edges.
    const float top = area.Max().y - (area.height - lines.TotalHeight * setting.Size) * setting.AboveShare;
    for (const TextLine& line : lines.Lines) {
        const float left = area.x + (area.width - line.Width * setting.Size) * setting.AcrossShare;
        PlaceLine(text, line, setting, {left, top - line.Baseline * setting.Size});
        // Characters without a glyph of their own are placed at the end of the one before them.
        const uint32_t endUnit = line.End < glyphs.size() ? glyphs[line.End].Unit : static_cast<uint32_t>(count);
        // The first unit of this range has a glyph and is already placed, so there is a character
        // before each one that needs a copy. If one glyph shows three letters, the first letter
        // gets the whole width and the others get none, at its right edge.
        for (uint32_t unit = line.First < line.End ? glyphs[line.First].Unit : endUnit; unit < endUnit; ++unit) {
            TextCharacter& character = m_Characters.Data()[unit];
            if (character.Line < 0) {
                character = m_Characters[static_cast<int>(unit) - 1];
                character.Left = character.Right;
                character.IsVisible = false;
            }
            // PlaceGlyph has only marked the character with 0; this is the real number of the
            // line.
            character.Line = static_cast<int>(&line - lines.Lines.data());
        }
    }
    // The glyph store may have moved images while rendering others.
    if (store.Changes() != m_PictureChanges) FindPictures(text);
    m_Picture = store.Picture();
    FindExtent();
}

void TextMesh::FindExtent() {
    // Without corners there is no first point for the comparison to start from.
    if (m_Corners.IsEmpty()) {
        m_Extent = {};
        return;
    }
    Vector2 min(m_Corners[0].Position), max = min;
    for (const Vertex* corner = m_Corners.Data(); corner != m_Corners.Data() + m_Corners.Count(); ++corner) {
        min = {std::min(min.x, corner->Position.x), std::min(min.y, corner->Position.y)};
        max = {std::max(max.x, corner->Position.x), std::max(max.y, corner->Position.y)};
    }
    m_Extent = Rect::Between(min, max);
}

// Moves its own copy of the pen along the baseline, from left to right, also for right-to-left
// text: there the glyphs are sorted into visual order first.
void TextMesh::PlaceLine(const ShapedText& text, const TextLine& line, const TextSetting& setting, Vector2 pen) {
    const std::vector<ShapedGlyph>& glyphs = text.Glyphs();
    const auto place = [&](uint32_t i) {
        PlaceGlyph(text, i, setting, pen);
        pen.x += glyphs[i].Advance * setting.Size;
    };
    if (!text.RunsBothWays()) {
        for (uint32_t i = line.First; i < line.End; ++i) place(i);
        return;
    }
    // Trailing blanks extend beyond the edge in both directions.
    uint32_t end = line.End;
    while (end > line.First && !glyphs[end - 1].IsShown) --end;
    // Trailing blanks stay out of the sorting. In a right-to-left run they would come first and
    // push the letters to the right, although the line was aligned by a width that omits them.
    std::vector<uint32_t> order;
    for (uint32_t i = line.First; i < end; ++i) order.push_back(i);
    SortForEyes(glyphs, order);
    for (const uint32_t i : order) place(i);
    for (uint32_t i = end; i < line.End; ++i) place(i);
}

// Writes the four corners of one glyph and enters its place in the character's record. The quad
// number must already be set, since it decides where the corners are stored.
void TextMesh::PlaceGlyph(const ShapedText& text, size_t index, const TextSetting& setting, Vector2 pen) {
    const ShapedGlyph& glyph = text.Glyphs()[index];
    const TextStyle& style = text.Spans()[glyph.Span].Style;
    const GlyphStore::Entry* picture = glyph.IsShown ? GlyphStore::Get().Find(glyph.Face, glyph.Glyph) : nullptr;
    m_IsComplete &= picture || !glyph.IsShown;

    const float size = setting.Size * style.Scale;
    const Vector2 start = pen + glyph.Offset * setting.Size;
    // Starts as a single point. Blanks and glyphs without an image keep it, so that their corners
    // coincide and PaintQuad skips them.
    Rect area(start, {0, 0}), part;
    if (picture && picture->Area.width > 0) {
        // The size of the letter without the room for outlines.
        constexpr float Around = static_cast<float>(GlyphPicture::Outside) / GlyphPicture::PixelsPerEm;
        const Vector2 around = Vector2::All(Around);
        area =
            Rect::Between(start + (picture->Area.Min() + around) * size, start + (picture->Area.Max() - around) * size);
        // Cuts the same margin off the part of the texture, in proportion: if the image area is
        // 0.8 wide with a margin of 0.1, an eighth of the part is removed on each side.
        const Vector2 inPart = picture->Part.Size() * around / picture->Area.Size();
        part = Rect::Between(picture->Part.Min() + inPart, picture->Part.Max() - inPart);
    }
    Color32 tint = style.Tint.value_or(setting.Tint);
    // A colour from a tag replaces the text's colour, but its opacity is multiplied, so that
    // fading the text fades these letters too: 128 and 128 give 64, 255 and 255 stay 255.
    if (style.Tint) tint.a = static_cast<uint8_t>((tint.a * setting.Tint.a + 127) / 255);
    // Leans around the baseline: a point 10 above it moves 2 to the right, one 5 below it moves 1
    // to the left.
    const auto lean = [&](float y) { return style.IsItalic ? (y - pen.y) * ItalicLean : 0; };
    const float above = lean(area.Max().y), below = lean(area.y);
    Vertex* corners = m_Corners.Data() + static_cast<size_t>(m_Quads[index]) * 4;
    corners[0] = {{area.x + above, area.Max().y}, {part.x, part.Max().y}, tint};
    corners[1] = {{area.Max().x + above, area.Max().y}, part.Max(), tint};
    corners[2] = {{area.Max().x + below, area.y}, {part.Max().x, part.y}, tint};
    corners[3] = {{area.x + below, area.y}, part.Min(), tint};

    TextCharacter& character = m_Characters.Data()[glyph.Unit];
    const float end = pen.x + glyph.Advance * setting.Size;
    const bool isFirst = m_Quads[index] == glyph.Unit;
    character.Left = isFirst ? pen.x : std::min(character.Left, pen.x);
    character.Right = isFirst ? end : std::max(character.Right, end);
    character.Baseline = pen.y;
    character.IsVisible |= area.width > 0;
    character.Line = 0;
    character.Link = style.Link;
}

// Renews only the texture points. Positions and tints stay, including those from SetCorners.
void TextMesh::FindPictures(const ShapedText& text) {
    GlyphStore& store = GlyphStore::Get();
    m_IsPainted = false;
    // Rendering missing images may move the others once more. A second move within one frame only happens if the
    // texture grows.
    do {
        // Read before each pass, since Find may move images whose points were already written in
        // this pass. The loop ends after a pass without such a move.
        m_PictureChanges = store.Changes();
        for (size_t i = 0; i < m_Quads.size(); ++i) {
            const ShapedGlyph& glyph = text.Glyphs()[i];
            if (!glyph.IsShown) continue;
            const GlyphStore::Entry* picture = store.Find(glyph.Face, glyph.Glyph);
            m_IsComplete &= picture != nullptr;
            if (picture && picture->Area.width == 0) continue;
            // Without an image, all corners refer to the same point of the texture and nothing is drawn.
            const Vector2 around = Vector2::All(GlyphPicture::Outside) / static_cast<float>(store.Picture()->Width());
            const Vector2 min = picture ? picture->Part.Min() + around : Vector2();
            const Vector2 max = picture ? picture->Part.Max() - around : Vector2();
            Vertex* corners = m_Corners.Data() + static_cast<size_t>(m_Quads[i]) * 4;
            corners[0].TexturePoint = {min.x, max.y};
            corners[1].TexturePoint = max;
            corners[2].TexturePoint = {max.x, min.y};
            corners[3].TexturePoint = min;
        }
    } while (store.Changes() != m_PictureChanges);
    m_Picture = store.Picture();
}

void TextMesh::SetCorners(List<Vertex> corners) {
    // Painting finds corners by the quad numbers from Build, so a shorter list would be read
    // beyond its end. The check comes before any change, and a refused list leaves the mesh as it
    // was.
    if (corners.Count() != m_Corners.Count())
        ThrowError(ErrorKind::Argument, std::to_string(corners.Count()) + " corners for a text that has " +
                                            std::to_string(m_Corners.Count()));
    m_Corners = std::move(corners);
    m_IsPainted = false;
    FindExtent();
}

void TextMesh::Draw(DrawList& list, const ShapedText& text, const std::vector<const Material*>& materials) {
    // Other texts may have changed the glyph store since the last call, even if this one is the
    // same.
    if (m_PictureChanges != GlyphStore::Get().Changes()) FindPictures(text);
    m_Layers.resize(materials.size());
    for (size_t i = 0; i < materials.size(); ++i) {
        Layer& layer = m_Layers[i];
        const Material* material = materials[i];
        const Shader* kind = material ? material->GetShader().Get() : nullptr;
        const uint32_t version = material ? material->Version() : 0;
        // The pointer alone isn't enough: the same material may have got another shader or version
        // since its look was read.
        if (layer.Source == material && layer.Kind == kind && layer.Version == version) continue;
        const bool isOurs = !kind || kind->Name() == TextShader;
        layer = {material, kind, version, isOurs, TextLook(isOurs ? material : nullptr)};
        m_IsPainted = false;
    }
    if (!m_IsPainted) Paint(text);
    for (size_t i = 0; i < m_Parts.size(); ++i) {
        const size_t first = m_Parts[i].FirstVertex;
        // A part reaches to the beginning of the next one, and the last to the end of the list.
        const size_t end = i + 1 < m_Parts.size() ? m_Parts[i + 1].FirstVertex : m_Painted.size();
        list.AddQuads({m_Picture.Get(), m_Parts[i].Paint}, m_Painted.data() + first, (end - first) / 4);
    }
}

void TextMesh::Paint(const ShapedText& text) {
    m_IsPainted = true;
    m_Painted.clear();
    m_Parts.clear();
    const std::vector<ShapedGlyph>& glyphs = text.Glyphs();
    // Calls "paint" for each visible glyph of one layer, or of all layers with our shader if
    // "only" is null.
    const auto forEach = [&](const Layer* only, auto paint) {
        for (size_t i = 0; i < glyphs.size(); ++i) {
            if (!glyphs[i].IsShown) continue;
            const size_t material = static_cast<size_t>(text.Spans()[glyphs[i].Span].Style.Material);
            // Numbers without a material use the first one, so there must be at least one entry,
            // even a null one, if the text has visible glyphs.
            const Layer& layer = m_Layers[material < m_Layers.size() ? material : 0];
            if (only ? &layer != only : !layer.IsOurs) continue;
            paint(m_Quads[i], layer.Look, layer.Look.Weight + (glyphs[i].NeedsThickening ? BoldWeight : 0));
        }
    };
    // Draws all shadows, then all outlines, then all letters, since neighbours would overlap otherwise.
    m_Parts.push_back({OurMaterial(), 0});
    forEach(nullptr, [&](uint32_t quad, const TextLook& look, float weight) {
        if (look.Shadow.a > 0)
            PaintQuad(quad, weight + look.OutlineWidth, look.ShadowSoftness, false, look.ShadowOffset, &look.Shadow);
    });
    // The second length is the weight of the letter itself, inside the outline. For shadows it is
    // the softness, and for letters 0.
    forEach(nullptr, [&](uint32_t quad, const TextLook& look, float weight) {
        if (look.OutlineWidth > 0) PaintQuad(quad, weight + look.OutlineWidth, weight, true, {}, &look.Outline);
    });
    forEach(nullptr,
            [&](uint32_t quad, const TextLook&, float weight) { PaintQuad(quad, weight, 0, false, {}, nullptr); });
    // Materials with other shaders can't share our batch. Each gets its own part after ours, with
    // neither outline nor shadow.
    for (const Layer& layer : m_Layers) {
        if (layer.IsOurs) continue;
        m_Parts.push_back({layer.Source, m_Painted.size()});
        forEach(&layer,
                [&](uint32_t quad, const TextLook&, float weight) { PaintQuad(quad, weight, 0, false, {}, nullptr); });
    }
}

// Appends a copy of a quad, widened so that thickened, outlined or soft edges aren't cut off. A
// null colour keeps the tint of the corners.
void TextMesh::PaintQuad(uint32_t quad, float grow, float detail, bool isOutline, Vector2 offset, const Color* color) {
    const Vertex* corners = m_Corners.Data() + static_cast<size_t>(quad) * 4;
    const Vector2 part = corners[1].TexturePoint - corners[3].TexturePoint;
    if (part.x <= 0 || part.y <= 0 || corners[0].Tint.a == 0) return;
    // In pixels of the image: the edges and the outlines need some room to fade out.
    constexpr float EdgeRoom = 3;
    const auto inPicture = [](float length) {
        return std::clamp(length * GlyphPicture::PixelsPerEm, 0.0f, static_cast<float>(GlyphPicture::Outside));
    };
    // The width serves for both directions, which requires a square texture.
    const float side = static_cast<float>(m_Picture->Width());
    // More than the margin around the image would show its neighbours in the texture. For outlines
    // the second length isn't added, because "grow" already contains it.
    const float room = std::min(inPicture(grow) + (isOutline ? 0 : inPicture(detail)) + EdgeRoom,
                                static_cast<float>(GlyphPicture::Outside));
    // The vectors of one image pixel to the right and upwards, even if an effect has rotated the quad.
    const Vector3 right = (corners[2].Position - corners[3].Position) / (part.x * side);
    const Vector3 up = (corners[0].Position - corners[3].Position) / (part.y * side);
    const Vector3 moved = right * (offset.x * GlyphPicture::PixelsPerEm) + up * (offset.y * GlyphPicture::PixelsPerEm);
    // Maps 0 to Outside onto 0 to 127, rounded: half of Outside gives 64. The lengths are clamped
    // before, so the byte can't overflow.
    const auto share = [](float length) { return static_cast<int8_t>(length / GlyphPicture::Outside * 127 + 0.5f); };
    static constexpr int Directions[4][2] = {{-1, 1}, {1, 1}, {1, -1}, {-1, -1}};
    for (int i = 0; i < 4; ++i) {
        Vertex corner = corners[i];
        const float across = static_cast<float>(Directions[i][0]) * room,
                    above = static_cast<float>(Directions[i][1]) * room;
        corner.Position = corner.Position + right * across + up * above + moved;
        corner.TexturePoint = corner.TexturePoint + Vector2(across, above) / side;
        // Multiplied by the corner's opacity, so that outlines and shadows fade together with
        // their letter.
        if (color) corner.Tint = color->WithAlpha(color->a * static_cast<float>(corner.Tint.a) / 255);
        // The normal carries the lengths and the kind of the quad to the shader. Since they aren't
        // in the material, texts with different looks can share one.
        corner.Normal[0] = share(inPicture(grow));
        corner.Normal[1] = share(inPicture(detail));
        corner.Normal[2] = isOutline ? 127 : 0;
        m_Painted.push_back(corner);
    }
}

} // namespace engine
