/*
 * Keeps the graphics card's side of textures and the framebuffers of render textures. Of is the
 * entry: it creates the OpenGL object if there is none or its context is gone, then either uploads
 * changed pixels or prepares a render target and resolves its multisampled image. Bind selects the
 * result and its sampling. EndFrame now and then drops uploaded textures that have gone unused,
 * and the next Of uploads them again. The set of textures has a lock, since their destructors may
 * run on any thread.
 */
#include "engine/draw/GlTexture.h"

#include "engine/describe/Lz4.h"
#include "engine/draw/PictureFile.h"
#include "engine/draw/RenderTexture.h"
#include "engine/frame/Time.h"

#include <epoxy/gl.h>

#include <bit>
#include <mutex>
#include <unordered_set>

namespace engine {

namespace {

// Returns the pixels of an area with premultiplied alpha.
std::vector<Color32> Multiplied(const Color32* from, int rowLength, const RectInt& area) {
    std::vector<Color32> pixels(static_cast<size_t>(area.width) * area.height);
    // The source moves on by a whole row of the picture, while the result has no gaps between its
    // rows and is therefore uploaded with a row length of 0.
    for (int row = 0; row < area.height; ++row, from += rowLength)
        Multiply(from, area.width, pixels.data() + static_cast<size_t>(row) * area.width);
    return pixels;
}

// Switches to other framebuffers while it exists, without clipping and masks, and then restores the state.
struct OtherBuffers {
    GLint Draw, Read;

    OtherBuffers() {
        glGetIntegerv(GL_DRAW_FRAMEBUFFER_BINDING, &Draw);
        glGetIntegerv(GL_READ_FRAMEBUFFER_BINDING, &Read);
        // Clears and blits obey the scissor rectangle, and clears also obey the write masks, so
        // either could leave parts of the image untouched.
        glDisable(GL_SCISSOR_TEST);
        glColorMask(true, true, true, true);
        glDepthMask(true);
        glStencilMask(0xFF);
    }
    ~OtherBuffers() {
        glEnable(GL_SCISSOR_TEST);
        glBindFramebuffer(GL_DRAW_FRAMEBUFFER, static_cast<unsigned>(Draw));
        glBindFramebuffer(GL_READ_FRAMEBUFFER, static_cast<unsigned>(Read));
    }
};

// All textures on the graphics card. Any thread may release one.
struct Kept {
    std::mutex Lock;
    std::unordered_set<GlTexture*> Textures;
};
Kept& s_Kept = *new Kept; // never destroyed, since textures may outlive all statics

constexpr double SecondsUnused = 20, SecondsBetweenLooks = 2;

} // namespace

GlTexture::GlTexture() {
    glGenTextures(1, &m_Texture);
    const std::lock_guard lock(s_Kept.Lock);
    s_Kept.Textures.insert(this);
}

GlTexture::~GlTexture() {
    {
        // The texture leaves the set first, so that DropUnused on the main thread cannot meet it
        // while its numbers are being dropped.
        const std::lock_guard lock(s_Kept.Lock);
        s_Kept.Textures.erase(this);
    }
    // Drop ignores the numbers that are 0, so parts that were not created need no check.
    Drop(Kind::Texture, m_Texture);
    Drop(Kind::FrameBuffer, m_FrameBuffer);
    Drop(Kind::FrameBuffer, m_FineBuffer);
    Drop(Kind::Depths, m_Depths);
    Drop(Kind::Depths, m_FineColors);
    Drop(Kind::Texture, m_SettledDepths);
}

void GlTexture::EndFrame() {
    static double lastLook = 0;
    s_Now += Time::RealDelta(); // doesn't advance while the game is paused
    // With a look every 2 seconds, a texture goes after about 20 to 22 seconds without use.
    if (s_Now - lastLook < SecondsBetweenLooks) return;
    lastLook = s_Now;
    DropUnused(SecondsUnused);
}

void GlTexture::DropUnused(double seconds) {
    // Drop takes the lock of GlPart inside this one, so code that holds that lock must not wait
    // for this one.
    const std::lock_guard lock(s_Kept.Lock);
    for (GlTexture* each : s_Kept.Textures) {
        const bool isDrawnInto = each->m_FrameBuffer != 0; // rendered content exists only on the graphics card
        // A width of 0 marks a texture that has no content yet or was dropped before.
        if (isDrawnInto || !each->m_Width || s_Now - each->m_LastUsed < seconds) continue;
        // With the number 0, Upload generates a new texture and the destructor has nothing left to
        // drop. The size 0 makes Upload send the whole picture, and the sampling -1 makes Bind set
        // the filters again.
        each->Drop(Kind::Texture, std::exchange(each->m_Texture, 0));
        each->m_Width = each->m_Height = 0;
        each->m_Sampling = -1;
    }
}

GlTexture& GlTexture::Of(const Texture& texture, bool isRead) {
    auto* own = static_cast<GlTexture*>(texture.OnGpu().get());
    // An object from an earlier context has lost its OpenGL parts and is replaced. Its own Drop
    // calls then add nothing, since IsGone is true for it.
    if (!own || own->IsGone()) {
        texture.OnGpu() = std::make_shared<GlTexture>();
        own = static_cast<GlTexture*>(texture.OnGpu().get());
    }
    own->m_LastUsed = s_Now;
    if (const auto* picture = dynamic_cast<const RenderTexture*>(&texture)) {
        own->MakeTarget(*picture);
        // A caller that only draws into the image passes false and saves the resolve.
        if (isRead) own->Settle();
    } else {
        own->Upload(texture);
    }
    return *own;
}

void GlTexture::Upload(const Texture& texture) {
    RectInt changed = texture.TakeChanges();
    const bool isNew = m_Width != texture.Width() || m_Height != texture.Height();
    // After DropUnused the stored size is 0, so this also covers a texture that comes back
    // unchanged.
    if (isNew) changed = {0, 0, texture.Width(), texture.Height()};
    if (changed.width == 0) return;
    const TextureContent content = texture.Content();
    const bool hasColors = content.Channels == 4;
    // The size of an OpenGL texture is fixed, so a new one is created.
    if (isNew && m_Width) Drop(Kind::Texture, std::exchange(m_Texture, 0));
    if (!m_Texture) glGenTextures(1, &m_Texture);
    glBindTexture(GL_TEXTURE_2D, m_Texture);
    if (isNew) {
        m_Sampling = -1;
        m_Width = texture.Width();
        m_Height = texture.Height();
        m_HasSmallerCopies = content.HasSmallerCopies;
        // Counts the copies down to a single pixel: 640 x 480 gives 10, with the widths 640, 320,
        // 160, 80, 40, 20, 10, 5, 2 and 1.
        const int copies = m_HasSmallerCopies ? std::bit_width(static_cast<unsigned>(std::max(m_Width, m_Height))) : 1;
        glTexStorage2D(GL_TEXTURE_2D, copies, hasColors ? GL_RGBA8 : GL_R8, m_Width, m_Height);
        // All four channels read the stored byte, so 255 gives opaque white and 0 gives nothing,
        // which fits the premultiplied alpha of the coloured textures.
        if (!hasColors) // white with this alpha
            for (const GLenum part : {GL_TEXTURE_SWIZZLE_G, GL_TEXTURE_SWIZZLE_B, GL_TEXTURE_SWIZZLE_A})
                glTexParameteri(GL_TEXTURE_2D, part, GL_RED);
    }

    // The index of the first changed pixel: in a picture 100 wide, x = 10 and y = 3 give 310.
    const size_t first = static_cast<size_t>(changed.y) * m_Width + changed.x;
    const auto upload = [&](const void* pixels, int rowLength) {
        glPixelStorei(GL_UNPACK_ROW_LENGTH, rowLength);
        glTexSubImage2D(GL_TEXTURE_2D, 0, changed.x, changed.y, changed.width, changed.height,
                        hasColors ? GL_RGBA : GL_RED, GL_UNSIGNED_BYTE, pixels);
        // A row length of 0 means rows without gaps. The upload of prepared rows relies on it.
        glPixelStorei(GL_UNPACK_ROW_LENGTH, 0);
    };
    // Rows of single bytes can have any length, but by default OpenGL expects each row to begin at
    // a multiple of 4 bytes.
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    if (!hasColors) upload(static_cast<const uint8_t*>(content.Pixels) + first, m_Width);
    else if (content.Prepared) Upload(*content.Prepared);
    else upload(Multiplied(static_cast<const Color32*>(content.Pixels) + first, m_Width, changed).data(), 0);
    // Prepared content brings its smaller copies along, and generating them would overwrite those.
    if (m_HasSmallerCopies && !content.Prepared) glGenerateMipmap(GL_TEXTURE_2D);
    texture.OnUploaded();
}

void GlTexture::Upload(const List<PackedRows>& parts) const {
    for (const PackedRows& part : parts) {
        // Each copy is half as wide as the one before, but at least 1 pixel: a width of 5 gives 5,
        // 2, 1.
        const int width = std::max(m_Width >> part.Copy, 1);
        // No flag tells whether the rows are packed. It follows from their plain size, so whoever
        // prepares them must apply the same limit.
        const bool isPacked = sizeof(Color32) * width * part.Count > Lz4::LongestPlain;
        const Bytes rows = isPacked ? Lz4::Unpack(part.Content) : part.Content;
        glTexSubImage2D(GL_TEXTURE_2D, part.Copy, 0, part.First, width, part.Count, GL_RGBA, GL_UNSIGNED_BYTE,
                        rows.Data());
    }
}

void GlTexture::MakeTarget(const RenderTexture& picture) {
    // The parts are created once, and later calls end here.
    if (m_FrameBuffer) return;
    m_Width = picture.Width();
    m_Height = picture.Height();
    const bool hasTenBits = picture.Format() == RenderFormat::RGB10A2;
    const GLenum format = hasTenBits ? GL_RGB10_A2 : GL_RGBA8;
    const int samples = picture.HasSmoothEdges() ? 4 : 0;
    const OtherBuffers others;
    glBindTexture(GL_TEXTURE_2D, m_Texture);
    glTexImage2D(GL_TEXTURE_2D, 0, format, m_Width, m_Height, 0, GL_RGBA,
                 hasTenBits ? GL_UNSIGNED_INT_2_10_10_10_REV : GL_UNSIGNED_BYTE, nullptr);
    glGenFramebuffers(1, &m_FrameBuffer);
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, m_FrameBuffer);
    glFramebufferTexture2D(GL_DRAW_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, m_Texture, 0);
    // New storage has undefined contents, so colours and depths are cleared as soon as they exist.
    const float clear[4] = {};
    glClearBufferfv(GL_COLOR, 0, clear);

    const auto add = [&](unsigned& part, GLenum place, GLenum kind) {
        glGenRenderbuffers(1, &part);
        glBindRenderbuffer(GL_RENDERBUFFER, part);
        glRenderbufferStorageMultisample(GL_RENDERBUFFER, samples, kind, m_Width, m_Height);
        glFramebufferRenderbuffer(GL_DRAW_FRAMEBUFFER, place, GL_RENDERBUFFER, part);
    };
    // With smooth edges, drawing goes into a second framebuffer with 4 samples per pixel, and the
    // first one only receives the resolved image.
    if (samples) {
        glGenFramebuffers(1, &m_FineBuffer);
        glBindFramebuffer(GL_DRAW_FRAMEBUFFER, m_FineBuffer);
        add(m_FineColors, GL_COLOR_ATTACHMENT0, format);
        glClearBufferfv(GL_COLOR, 0, clear);
    }
    // The depths go to the framebuffer bound last: the multisampled one if it exists, otherwise
    // the first. They must match its colours in their number of samples.
    if (picture.HasDepth()) {
        add(m_Depths, GL_DEPTH_STENCIL_ATTACHMENT, GL_DEPTH24_STENCIL8);
        glClearBufferfi(GL_DEPTH_STENCIL, 0, 1, 0);
    }
}

unsigned GlTexture::DrawBuffer() {
    // Asking for the buffer counts as drawing, so a multisampled image is resolved again before
    // its next use.
    m_IsSettled = !m_FineBuffer;
    return m_FineBuffer ? m_FineBuffer : m_FrameBuffer;
}

void GlTexture::Settle() {
    if (std::exchange(m_IsSettled, true)) return;
    const OtherBuffers others;
    glBindFramebuffer(GL_READ_FRAMEBUFFER, m_FineBuffer);
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, m_FrameBuffer);
    // Depths are included only once ReadBufferWithDepths has made a texture for them. Blitting
    // them requires GL_NEAREST, and resolving samples requires rectangles of the same size.
    glBlitFramebuffer(0, 0, m_Width, m_Height, 0, 0, m_Width, m_Height,
                      GL_COLOR_BUFFER_BIT | (m_SettledDepths ? GL_DEPTH_BUFFER_BIT : 0), GL_NEAREST);
}

unsigned GlTexture::ReadBufferWithDepths() {
    if (m_FineBuffer && !m_SettledDepths) {
        const OtherBuffers others;
        glGenTextures(1, &m_SettledDepths);
        glBindTexture(GL_TEXTURE_2D, m_SettledDepths);
        // This must be the format of m_Depths, since depths can only be blitted between equal
        // formats.
        glTexImage2D(GL_TEXTURE_2D, 0, GL_DEPTH24_STENCIL8, m_Width, m_Height, 0, GL_DEPTH_STENCIL,
                     GL_UNSIGNED_INT_24_8, nullptr);
        for (const GLenum side : {GL_TEXTURE_MAG_FILTER, GL_TEXTURE_MIN_FILTER})
            glTexParameteri(GL_TEXTURE_2D, side, GL_NEAREST);
        glBindFramebuffer(GL_DRAW_FRAMEBUFFER, m_FrameBuffer);
        glFramebufferTexture2D(GL_DRAW_FRAMEBUFFER, GL_DEPTH_STENCIL_ATTACHMENT, GL_TEXTURE_2D, m_SettledDepths, 0);
        // The colours may be settled already, but the new texture has no depths yet, so another
        // resolve is forced.
        m_IsSettled = false;
    }
    Settle();
    return m_FrameBuffer;
}

void GlTexture::BindWithDepths(const Texture& settings) {
    // Called for its effect: it resolves the depths of a multisampled image into m_SettledDepths.
    ReadBufferWithDepths();
    glActiveTexture(GL_TEXTURE1);
    glBindTexture(GL_TEXTURE_2D, m_SettledDepths);
    glActiveTexture(GL_TEXTURE0);
    Bind(settings);
}

void GlTexture::Bind(const Texture& settings) const {
    glBindTexture(GL_TEXTURE_2D, m_Texture);
    const int sampling = settings.IsSmooth();
    // OpenGL stores filters and wrapping with the texture, so they are set only when the
    // smoothness changes. The initial -1 equals neither value and forces the first setting.
    if (sampling == m_Sampling) return;
    m_Sampling = sampling;
    const GLint larger = settings.IsSmooth() ? GL_LINEAR : GL_NEAREST;
    // A render target has no smaller copies. With a filter that reads them it would be incomplete
    // and appear black.
    const GLint smaller = !m_HasSmallerCopies   ? larger
                          : settings.IsSmooth() ? GL_LINEAR_MIPMAP_NEAREST
                                                : GL_NEAREST_MIPMAP_NEAREST;
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, larger);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, smaller);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
}

} // namespace engine
