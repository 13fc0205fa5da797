/*
 * Loads a texture's size and two materials from content, and paints with them on request.
 * Initialize draws the first picture, and each Update derives the next from the current one. The
 * constructor paints nothing, so Initialize has to come before the first Update.
 */
#include "engine/draw/PaintedTexture.h"

#include "engine/assets/AssetReader.h"
#include "engine/describe/Json.h"
#include "engine/draw/DrawPicture.h"
#include "engine/draw/Material.h"
#include "engine/draw/Texture2D.h"

namespace engine {

namespace {

struct PaintedTextureReader : AssetReader {
    struct Content {
        int32_t Width = 64, Height = 64;
        Text First, Step;
        DESCRIBED(Content);
    };
    Content Read;

    // Names the materials that Finish asks for. A material used for both roles is listed once.
    static List<Text> References(ByteView content) {
        const Content read = Json::Read<Content>(content.View());
        List<Text> materials = List<Text>::Empty();
        for (const Text& material : {read.First, read.Step})
            if (!material.IsEmpty() && !materials.Contains(material)) materials.Add(material);
        return materials;
    }
    void Decode(Bytes content) override { Read = Json::Read<Content>(ByteView(content).View()); }
    Shared<Asset> Finish(const AssetLinks& links) override {
        return New<PaintedTexture>(Read.Width, Read.Height, links.Get<Material>(Read.First),
                                   links.Get<Material>(Read.Step));
    }
};
DESCRIBE(PaintedTextureReader::Content, FIELD(Width), FIELD(Height), FIELD(First), FIELD(Step));
const AssetFormat<PaintedTextureReader> s_Format("PaintedTexture", ".painted");

} // namespace

PaintedTexture::PaintedTexture(int width, int height, Shared<Material> first, Shared<Material> step)
    : RenderTexture(width, height, RenderFormat::RGBA8, false), m_First(std::move(first)), m_Step(std::move(step)) {}

void PaintedTexture::Initialize() {
    // White stands in if there is no first material or it has no main texture.
    const Shared<Texture> from = m_First ? m_First->GetTexture() : nullptr;
    DrawPicture(from ? *from : *Texture2D::White(), this, m_First.Get());
}

void PaintedTexture::Update() {
    if (!m_Step) return;
    // The step reads this texture, so it can't draw into it at the same time. It draws into a
    // borrowed one, which is then copied back.
    const Shared<RenderTexture> next = Borrow(Width(), Height());
    DrawPicture(*this, next.Get(), m_Step.Get());
    DrawPicture(*next, this);
}

} // namespace engine
