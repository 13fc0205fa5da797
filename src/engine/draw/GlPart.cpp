/*
 * Collects the numbers of OpenGL objects that are no longer needed, since any thread may release
 * them but deleting them needs the current context. Drop adds to a shared list, FreeUnused empties
 * it with the matching delete calls, and StartContext discards it, because its numbers mean
 * nothing in a new context.
 */
#include "engine/draw/GlPart.h"

#include <epoxy/gl.h>

#include <mutex>
#include <vector>

namespace engine {

namespace {

struct Unused {
    std::mutex Lock;
    std::vector<std::pair<GlPart::Kind, unsigned>> Parts;
};
Unused& s_Unused = *new Unused; // never destroyed, since GlParts may outlive all statics

void Free(GlPart::Kind kind, unsigned number) {
    switch (kind) {
        case GlPart::Kind::Texture: return glDeleteTextures(1, &number);
        case GlPart::Kind::FrameBuffer: return glDeleteFramebuffers(1, &number);
        case GlPart::Kind::Depths: return glDeleteRenderbuffers(1, &number);
        case GlPart::Kind::Buffer: return glDeleteBuffers(1, &number);
        case GlPart::Kind::Layout: return glDeleteVertexArrays(1, &number);
    }
}

} // namespace

void GlPart::Drop(Kind kind, unsigned number) const {
    const std::lock_guard lock(s_Unused.Lock);
    // Checked under the lock, so that StartContext cannot come in between and leave an old number
    // that would delete an object of the new context.
    if (number && !IsGone()) s_Unused.Parts.push_back({kind, number});
}

void GlPart::StartContext() {
    const std::lock_guard lock(s_Unused.Lock);
    ++s_Context;
    s_Unused.Parts.clear();
}

void GlPart::FreeUnused() {
    const std::lock_guard lock(s_Unused.Lock);
    for (const auto& [kind, number] : s_Unused.Parts) Free(kind, number);
    s_Unused.Parts.clear();
}

} // namespace engine
