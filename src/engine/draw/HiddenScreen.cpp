/*
 * Creates an OpenGL ES 3 context without a window, through the surfaceless platform of Mesa, and a
 * framebuffer that takes the place of the screen. The constructor goes from the display to the
 * context to the framebuffer, and reports the size to Screen only after all checks have passed. A
 * failed check throws an error that names the step.
 */
#include "engine/draw/HiddenScreen.h"

#include "engine/platform/Screen.h"
#include "engine/values/Error.h"

#include <epoxy/egl.h>
#include <epoxy/gl.h>

namespace engine {

HiddenScreen::HiddenScreen(int width, int height)
    : m_Display(eglGetPlatformDisplayEXT(EGL_PLATFORM_SURFACELESS_MESA, EGL_DEFAULT_DISPLAY, nullptr)) {
    const auto need = [](bool done, const char* what) {
        if (!done) ThrowError(ErrorKind::NotSupported, std::string("no picture without a display: ") + what);
    };
    need(m_Display && eglInitialize(m_Display, nullptr, nullptr), "EGL does not start");
    need(eglBindAPI(EGL_OPENGL_ES_API), "no OpenGL ES");
    // The surface type must be given as 0, since EGL would otherwise look only for configurations
    // that support windows.
    const EGLint wanted[] = {EGL_RENDERABLE_TYPE, EGL_OPENGL_ES3_BIT, EGL_SURFACE_TYPE, 0, EGL_NONE};
    const EGLint version[] = {EGL_CONTEXT_MAJOR_VERSION, 3, EGL_CONTEXT_MINOR_VERSION, 0, EGL_NONE};
    EGLConfig config;
    EGLint count = 0;
    need(eglChooseConfig(m_Display, wanted, &config, 1, &count) && count == 1, "no OpenGL ES 3");
    m_Context = eglCreateContext(m_Display, config, nullptr, version);
    need(m_Context && eglMakeCurrent(m_Display, nullptr, nullptr, m_Context), "no context");

    unsigned parts[2];
    // Without a surface there is no default framebuffer, so these two hold the image: one the
    // colours, the other depths and stencil.
    glGenRenderbuffers(2, parts);
    glGenFramebuffers(1, &m_FrameBuffer);
    glBindFramebuffer(GL_FRAMEBUFFER, m_FrameBuffer);
    const GLenum formats[] = {GL_RGBA8, GL_DEPTH24_STENCIL8},
                 places[] = {GL_COLOR_ATTACHMENT0, GL_DEPTH_STENCIL_ATTACHMENT};
    for (int i = 0; i < 2; ++i) {
        glBindRenderbuffer(GL_RENDERBUFFER, parts[i]);
        glRenderbufferStorage(GL_RENDERBUFFER, formats[i], width, height);
        glFramebufferRenderbuffer(GL_FRAMEBUFFER, places[i], GL_RENDERBUFFER, parts[i]);
    }
    // A size beyond the limits of the driver leaves the renderbuffers without storage, which makes
    // the framebuffer incomplete.
    need(glCheckFramebufferStatus(GL_FRAMEBUFFER) == GL_FRAMEBUFFER_COMPLETE, "the size is refused");
    Screen::Get().Width = width;
    Screen::Get().Height = height;
}

HiddenScreen::~HiddenScreen() {
    // Another context may be current already.
    if (eglGetCurrentContext() == m_Context) eglMakeCurrent(m_Display, nullptr, nullptr, nullptr);
    // The framebuffer and its renderbuffers go with the context, which shares its objects with no
    // other.
    eglDestroyContext(m_Display, m_Context);
}

} // namespace engine
