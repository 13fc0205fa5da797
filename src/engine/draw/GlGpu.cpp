/*
 * Executes draw lists with OpenGL. Begin selects the target, Clear optionally empties it, and Draw
 * uploads a list's data and then issues one call per batch, with the program, stencil test and
 * clipping that it needs. The copying methods take over images that were rendered before,
 * including their depths. Much OpenGL state is set once and expected to stay, so methods that
 * change it for a moment restore it. Present shows the frame and resets the work counters.
 */
#include "engine/draw/GlGpu.h"

#include "engine/draw/GlTexture.h"
#include "engine/draw/Material.h"
#include "engine/draw/RenderTexture.h"
#include "engine/draw/Shader.h"
#include "engine/draw/ShaderSource.h"
#include "engine/files/Log.h"
#include "engine/platform/Screen.h"

#include <epoxy/gl.h>

namespace engine {

GlGpu::GlGpu(std::unique_ptr<GlContext> context) : m_Context(std::move(context)) {
    GlPart::StartContext();
    m_Stream = std::make_unique<GlGeometry>();
    m_Places = std::make_unique<GlPlaces>();
    glEnable(GL_BLEND);
    // Colours are premultiplied with their alpha, so the source is added as it is, and only the
    // target is scaled.
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    glEnable(GL_SCISSOR_TEST);
    glDepthFunc(GL_LEQUAL);
    glFrontFace(GL_CW);
    // The standard programs, one for the list's own triangles and one for meshes, which ProgramFor
    // uses when another one can't be built.
    for (const bool isMesh : {false, true})
        m_Plain[isMesh] = std::make_shared<GlProgram>(ShaderSource::Find("Sprite"), false, isMesh);
    Begin(nullptr);
}

GlGpu::~GlGpu() = default;

void GlGpu::Begin(const RenderTexture* into) {
    GlPart::FreeUnused();
    unsigned buffer = m_Context->FrameBuffer();
    if (into) buffer = GlTexture::Of(*into, false).DrawBuffer();
    const int width = into ? into->Width() : Screen::Get().Width, height = into ? into->Height() : Screen::Get().Height;
    glBindFramebuffer(GL_FRAMEBUFFER, buffer);
    glViewport(0, 0, width, height);
    // The target may still contain depths from earlier drawing, so they count until Clear removes
    // them.
    m_HasDepths = true;
    ++m_Work.Pictures;
}

void GlGpu::Clear(const Color* color) {
    // The scissor test and the write masks also restrict glClear, so leftovers from the last batch
    // would leave parts of the image uncleared.
    glDisable(GL_SCISSOR_TEST);
    glDepthMask(true);
    glStencilMask(0xFF);
    glClearDepthf(1);
    glClearStencil(0);
    // Premultiplied like all rendered colours: red 1 with alpha 0.5 is stored as 0.5. Without a
    // colour, only depths and stencil are cleared.
    if (color) glClearColor(color->r * color->a, color->g * color->a, color->b * color->a, color->a);
    glClear(GL_DEPTH_BUFFER_BIT | GL_STENCIL_BUFFER_BIT | (color ? GL_COLOR_BUFFER_BIT : 0));
    glEnable(GL_SCISSOR_TEST);
    m_HasDepths = false;
}

const GlProgram& GlGpu::ProgramFor(const DrawList::Batch& batch) {
    const Shader* shader = batch.Paint.Look ? batch.Paint.Look->GetShader().Get() : nullptr;
    const ShaderSource& source = shader ? shader->Source() : ShaderSource::Find("Sprite");
    std::shared_ptr<GlProgram>& program = m_Programs[{&source, batch.IsMask(), batch.Mesh != nullptr}];
    if (program) return *program;
    try {
        program = std::make_shared<GlProgram>(source, batch.IsMask(), batch.Mesh != nullptr);
    } catch (const Error& error) { // the driver doesn't support it
        Log::Error(error.what());
        // The replacement is stored under the same key, so a failing shader is built and reported
        // only once for this kind of batch.
        program = m_Plain[batch.Mesh != nullptr];
    }
    return *program;
}

// Sprite masks of the scene use the highest bit of the stencil buffer, and the nested masks count in the other bits.
void GlGpu::SetMask(const DrawList::Batch& batch) {
    constexpr unsigned Scene = 0x80, Counts = 0x7F;
    // The shape of a scene mask sets the highest bit wherever it is drawn, and leaves the counts
    // alone.
    if (batch.Masking == SpriteMasking::IsMask) {
        glEnable(GL_STENCIL_TEST);
        glStencilMask(Scene);
        glStencilFunc(GL_ALWAYS, Scene, Scene);
        glStencilOp(GL_KEEP, GL_KEEP, GL_REPLACE);
        return;
    }
    const bool isInverse = batch.Paint.Look && batch.Paint.Look->IsInverselyMasked();
    // For example, a sprite within two nested masks and inside the scene's masks has tested = 0xFF
    // and wanted = 0x82. If neither kind of mask matters, tested stays 0 and the stencil test is
    // turned off.
    unsigned tested = batch.Mask || batch.MaskChange || isInverse ? Counts : 0, wanted = batch.Mask;
    if (batch.Masking != SpriteMasking::None) tested |= Scene;
    if (batch.Masking == SpriteMasking::InsideMasks) wanted |= Scene;
    (tested ? glEnable : glDisable)(GL_STENCIL_TEST);
    glStencilMask(Counts);
    glStencilFunc(isInverse ? GL_NOTEQUAL : GL_EQUAL, static_cast<int>(wanted), tested);
    // A shape with Mask 1 and MaskChange 1 raises the count from 1 to 2, but only where it already
    // was 1, so a nested mask can't reach beyond the outer one.
    glStencilOp(GL_KEEP, GL_KEEP, batch.MaskChange > 0 ? GL_INCR : batch.MaskChange < 0 ? GL_DECR : GL_KEEP);
}

void GlGpu::Draw(DrawList& list) {
    // Completes the indices and places, which are read from here on.
    list.Finish();
    if (!list.Indices().empty()) m_Stream->Upload(list.Vertices(), list.Indices(), false);
    if (!list.Places().empty()) m_Places->Upload(list.Places());
    // Uploads everything first, because changing a texture makes drivers finish all draw calls that use it.
    for (const DrawList::Batch& batch : list.Batches())
        if (const Texture* picture = batch.Paint.Picture; picture && picture->Width() > 0) GlTexture::Of(*picture);

    for (const DrawList::Batch& batch : list.Batches()) {
        const GlProgram& program = ProgramFor(batch);
        // Depth testing stays off until something solid was drawn. Software drivers compile separate code for each kind
        // of test, which would delay the first stage.
        m_HasDepths = m_HasDepths || (list.HasDepths() && program.IsSolid());
        (list.HasDepths() && m_HasDepths ? glEnable : glDisable)(GL_DEPTH_TEST);
        program.Use();
        program.Set(batch.Paint, batch.OwnValues);
        program.Set(list, batch);
        SetMask(batch);
        // Transparent pieces are tested against depths but don't write any, so they never hide
        // what is drawn after them.
        glDepthMask(program.IsSolid());
        (batch.Paint.Look && batch.Paint.Look->HidesBacks() ? glEnable : glDisable)(GL_CULL_FACE);
        const bool isSeen = !batch.IsMask();
        // Shapes of masks only change the stencil buffer.
        glColorMask(isSeen, isSeen, isSeen, isSeen);
        glScissor(batch.Clip.x, batch.Clip.y, batch.Clip.width, batch.Clip.height);
        (batch.Mesh ? GlGeometry::Of(*batch.Mesh) : *m_Stream).Bind();
        const int copies = batch.Mesh ? static_cast<int>(batch.Copies) : 1;
        // OpenGL expects the start in bytes: index 6 is at byte 24.
        glDrawElementsInstanced(GL_TRIANGLES, static_cast<GLsizei>(batch.IndexCount), GL_UNSIGNED_INT,
                                reinterpret_cast<const void*>(batch.FirstIndex * sizeof(uint32_t)), copies);
        ++m_Work.Calls;
        m_Work.Triangles += static_cast<int>(batch.IndexCount / 3) * copies;
    }
    // Otherwise a mask as the last batch would keep a following Clear from changing colours.
    glColorMask(true, true, true, true);
}

bool GlGpu::Copy(const RenderTexture& from) {
    const int width = from.Width(), height = from.Height();
    glBindFramebuffer(GL_READ_FRAMEBUFFER, GlTexture::Of(from).ReadBufferWithDepths());
    glDisable(GL_SCISSOR_TEST);
    glDepthMask(true);
    // Discards older errors, so that the check at the end only reports on this copy.
    while (glGetError() != GL_NO_ERROR) {
    }
    glBlitFramebuffer(0, 0, width, height, 0, 0, width, height, GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT, GL_NEAREST);
    glEnable(GL_SCISSOR_TEST);
    return glGetError() == GL_NO_ERROR; // depth buffers of different formats can't be copied
}

// Composes the image in the multisampled buffer of "from": first its finished content, then the
// new pieces with smooth edges. The result then goes to the image that was bound at the call.
// False means that nothing was done.
bool GlGpu::CopyWith(DrawList& more, const RenderTexture& from, std::span<const RectInt> parts) {
    if (!from.HasSmoothEdges()) return false;
    GLint into;
    glGetIntegerv(GL_DRAW_FRAMEBUFFER_BINDING, &into);
    // The other image doesn't need its multisampled buffer until it is rendered again, so this composes the result there.
    GlTexture& picture = GlTexture::Of(from);
    picture.BindWithDepths(from);
    glBindFramebuffer(GL_FRAMEBUFFER, picture.FineBuffer());
    if (!m_Copier) m_Copier = std::make_unique<GlCopier>();
    m_Copier->Copy(parts);
    // The copier has just filled in depths, so even the first batch must be tested against them.
    m_HasDepths = true;
    Draw(more);

    const Shared<RenderTexture> plain = RenderTexture::Borrow(from.Width(), from.Height(), true);
    const unsigned settled = GlTexture::Of(*plain, false).DrawBuffer();
    // The scissor rectangle of the last batch would also cut the copies below.
    glDisable(GL_SCISSOR_TEST);
    glDepthMask(true);
    const auto copy = [&](unsigned source, unsigned target) {
        glBindFramebuffer(GL_READ_FRAMEBUFFER, source);
        glBindFramebuffer(GL_DRAW_FRAMEBUFFER, target);
        for (const RectInt& part : parts) {
            const int right = part.x + part.width, top = part.y + part.height;
            glBlitFramebuffer(part.x, part.y, right, top, part.x, part.y, right, top,
                              GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT, GL_NEAREST);
        }
    };
    // The first copy merges the samples of each pixel, and the second one transfers the plain
    // result to the target.
    copy(picture.FineBuffer(), settled);
    copy(settled, static_cast<unsigned>(into));
    glEnable(GL_SCISSOR_TEST);
    glBindFramebuffer(GL_FRAMEBUFFER, static_cast<unsigned>(into));
    return true;
}

List<Color32> GlGpu::ReadPixels(const RenderTexture* from, const RectInt& area) {
    List<Color32> pixels = List<Color32>::OfSize(static_cast<size_t>(area.width) * area.height);
    GLint before;
    glGetIntegerv(GL_READ_FRAMEBUFFER_BINDING, &before);
    glBindFramebuffer(GL_READ_FRAMEBUFFER, from ? GlTexture::Of(*from).ReadBuffer() : m_Context->FrameBuffer());
    glPixelStorei(GL_PACK_ALIGNMENT, 1);
    glReadPixels(area.x, area.y, area.width, area.height, GL_RGBA, GL_UNSIGNED_BYTE, pixels.Data());
    glBindFramebuffer(GL_READ_FRAMEBUFFER, static_cast<unsigned>(before));
    for (Color32& pixel : pixels) {
        // The screen's alpha has no meaning for the caller, so its pixels are returned as opaque.
        if (!from) pixel.a = 255;
        // Rendered colours are premultiplied, which is undone here.
        if (pixel.a == 0 || pixel.a == 255) continue;
        const auto undo = [&](uint8_t part) {
            // Half the alpha is added to round to the nearest value: 64 with alpha 128 gives 16384
            // / 128 = 128. A part greater than its alpha would exceed a byte and is limited to
            // 255.
            return static_cast<uint8_t>(std::min(255, (part * 255 + pixel.a / 2) / pixel.a));
        };
        pixel = {undo(pixel.r), undo(pixel.g), undo(pixel.b), pixel.a};
    }
    return pixels;
}

void GlGpu::Present() {
    m_Context->Present();
    GlTexture::EndFrame();
    m_Work = {};
}

} // namespace engine
