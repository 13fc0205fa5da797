#pragma once

#include "engine/draw/DrawList.h"
#include "engine/draw/GlContext.h"
#include "engine/draw/GlCopier.h"
#include "engine/draw/GlGeometry.h"
#include "engine/draw/GlPlaces.h"
#include "engine/draw/GlProgram.h"
#include "engine/draw/Gpu.h"

#include <map>
#include <tuple>

namespace engine {

// Renders with OpenGL ES 3:
//     Gpu::Use<GlGpu>(std::make_unique<HiddenScreen>(1280, 720));
class GlGpu : public Gpu {
public:
    explicit GlGpu(std::unique_ptr<GlContext> context);
    ~GlGpu() override;

    bool Draws() const override { return true; }
    void Begin(const RenderTexture* into) override;
    void Clear(const Color* color) override;
    void Draw(DrawList& list) override;
    bool Copy(const RenderTexture& from) override;
    bool CopyWith(DrawList& more, const RenderTexture& from, std::span<const RectInt> parts) override;
    List<Color32> ReadPixels(const RenderTexture* from, const RectInt& area) override;
    void Present() override;

private:
    const GlProgram& ProgramFor(const DrawList::Batch& batch);
    void SetMask(const DrawList::Batch& batch);

    std::unique_ptr<GlContext> m_Context;
    bool m_HasDepths = true; // whether something solid may have been drawn into the current image
    // separate variants for masks and for meshes
    std::map<std::tuple<const ShaderSource*, bool, bool>, std::shared_ptr<GlProgram>> m_Programs;
    std::shared_ptr<GlProgram> m_Plain[2]; // for meshes and for everything else; they are mandatory
    std::unique_ptr<GlGeometry> m_Stream;  // the triangles of the current list
    std::unique_ptr<GlPlaces> m_Places;    // the matrices of its meshes
    std::unique_ptr<GlCopier> m_Copier;
};

} // namespace engine
