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

// Where a character of a text lies, in the coordinates of its area.
struct TextCharacter {
    bool IsVisible = false; // blanks and line ends are not
    int Line = -1;
    float Baseline = 0;
    float Left = 0;
    float Right = 0;
    int Link = -1;
};

// How a text's lines are set in their area.
struct TextSetting {
    Rect Area;
    float Size = 0;
    float AcrossShare = 0; // what is free lies to the left by this share, and
    float AboveShare = 0;  // above
    Color32 Tint;

    friend bool operator==(const TextSetting&, const TextSetting&) = default;
};

// The shapes of a text at their places, ready to be drawn.
class TextMesh {
public:
    void Build(const ShapedText& text, const TextLines& lines, const TextSetting& setting);

    // One for each UTF-16 unit, in reading order.
    const List<TextCharacter>& Characters() const { return m_Characters; }
    // Four for each character: upper left, upper right, lower right, lower left. They coincide where nothing shows.
    const List<Vertex>& Corners() const { return m_Corners; }
    void SetCorners(List<Vertex> corners);
    // Around all corners.
    const Rect& Extent() const { return m_Extent; }
    // False when there was no room for some pictures: build it again in a later frame.
    bool IsComplete() const { return m_IsComplete; }

    // With the materials by the numbers that tags give them.
    void Draw(DrawList& list, const ShapedText& text, const std::vector<const Material*>& materials);

private:
    // A material and what it does. Our own one draws all that have the shader "Text", so that they go together.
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
    std::vector<uint32_t> m_Quads; // of each shape
    Shared<AlphaTexture> m_Picture;
    uint32_t m_PictureChanges = 0;
    bool m_IsComplete = true;

    std::vector<Layer> m_Layers; // by the number of the material
    std::vector<Vertex> m_Painted;
    std::vector<Part> m_Parts;
    bool m_IsPainted = false;
};

} // namespace engine
