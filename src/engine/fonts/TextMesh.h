#pragma once

#include "engine/draw/Vertex.h"
#include "engine/fonts/TextLook.h"
#include "engine/values/List.h"
#include "engine/values/Rect.h"
#include "engine/values/Shared.h"

#include <vector>

namespace engine {

class AlphaTexture;
class DrawList;
class Material;
class Shader;
class ShapedText;
struct TextLine;
struct TextLines;

// The place of a character, in the coordinates of the text's area.
struct TextCharacter {
    bool IsVisible = false; // false for blanks and line ends
    int Line = -1;
    float Baseline = 0;
    float Left = 0;
    float Right = 0;
    int Link = -1;
};

// The alignment of the lines in their area.
struct TextSetting {
    Rect Area;
    float Size = 0;
    float AcrossShare = 0; // the share of the free width that is on the left
    float AboveShare = 0;  // the share of the free height that is above
    Color32 Tint;

    friend bool operator==(const TextSetting&, const TextSetting&) = default;
};

// The glyphs of a text with their places, ready to be drawn.
class TextMesh {
public:
    void Build(const ShapedText& text, const TextLines& lines, const TextSetting& setting);

    // One for each UTF-16 code unit, in reading order.
    const List<TextCharacter>& Characters() const { return m_Characters; }
    // Four for each character: upper left, upper right, lower right, lower left. They coincide if there is nothing to
    // show. If a character has several glyphs, the others follow at the end.
    const List<Vertex>& Corners() const { return m_Corners; }
    void SetCorners(List<Vertex> corners);
    // The bounding rectangle of all corners.
    const Rect& Extent() const { return m_Extent; }
    // False if some images didn't fit into the glyph store: rebuild the text in a later frame.
    bool IsComplete() const { return m_IsComplete; }

    // "materials" are those that tags refer to by number.
    void Draw(DrawList& list, const ShapedText& text, const std::vector<const Material*>& materials);

private:
    // A material and its effect. All materials with the shader "Text" are drawn by a shared one, so that they form one
    // batch.
    struct Layer {
        const Material* Source = nullptr;
        const Shader* Kind = nullptr;
        uint32_t Version = 0;
        bool IsOurs = true;
        TextLook Look;
    };
    struct Part {
        const Material* Paint;
        size_t FirstVertex;
    };

    void PlaceLine(const ShapedText& text, const TextLine& line, const TextSetting& setting, Vector2 pen);
    void PlaceGlyph(const ShapedText& text, size_t glyph, const TextSetting& setting, Vector2 pen);
    void FindExtent();
    void FindPictures(const ShapedText& text);
    void Paint(const ShapedText& text);
    void PaintQuad(uint32_t quad, float grow, float detail, bool isOutline, Vector2 offset, const Color* color);

    List<TextCharacter> m_Characters = List<TextCharacter>::Empty();
    List<Vertex> m_Corners = List<Vertex>::Empty();
    Rect m_Extent;
    std::vector<uint32_t> m_Quads; // the first quad of each glyph
    Shared<AlphaTexture> m_Picture;
    uint32_t m_PictureChanges = 0;
    bool m_IsComplete = true;

    std::vector<Layer> m_Layers; // by the number of the material
    std::vector<Vertex> m_Painted;
    std::vector<Part> m_Parts;
    bool m_IsPainted = false;
};

} // namespace engine
