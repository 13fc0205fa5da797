/*
 * Keeps a picture in up to three forms: pixels, prepared data for the device, and the file. A
 * loaded picture starts without pixels; Pixels() decodes them from the file on request, and
 * OnUploaded drops them again. SetPixels makes the pixels the only form, so that no older content
 * is used.
 */
#include "engine/draw/Texture2D.h"

#include "engine/draw/Gpu.h"
#include "engine/draw/PictureFile.h"
#include "engine/platform/Screen.h"

namespace engine {

Texture2D::Texture2D(int width, int height)
    : Texture(width, height), m_Pixels(List<Color32>::OfSize(static_cast<size_t>(width) * height)) {}

Texture2D::Texture2D(int width, int height, List<PackedRows> forDevice, Bytes file)
    : Texture(width, height), m_ForDevice(std::move(forDevice)), m_File(std::move(file)) {}

TextureContent Texture2D::Content() const {
    // With prepared data, the file needn't be decoded for the device.
    if (m_ForDevice.IsEmpty()) return {Pixels().Data(), 4, true};
    return {nullptr, 4, true, &m_ForDevice};
}

const List<Color32>& Texture2D::Pixels() const {
    if (m_Pixels.IsEmpty() && !m_File.IsEmpty()) m_Pixels = ReadPicture(m_File).Rows;
    return m_Pixels;
}

void Texture2D::OnUploaded() const {
    // Without a file, the pixels are the only source and must stay.
    if (!m_File.IsEmpty()) m_Pixels = List<Color32>::Empty();
}

const Shared<Texture2D>& Texture2D::White() {
    static const Shared<Texture2D> white = [] {
        const Shared<Texture2D> texture = New<Texture2D>(1, 1);
        texture->SetPixels({{255, 255, 255, 255}});
        return texture;
    }();
    return white;
}

Shared<Texture2D> Texture2D::OfScreen(int x, int y, int width, int height) {
    const Shared<Texture2D> copy = New<Texture2D>(width, height);
    // Using left as the lower limit keeps the width from becoming negative. On a screen 100 wide,
    // x = -10 and a width of 30 give 0 to 20, which are copied to column 10 onwards.
    const int left = std::clamp(x, 0, Screen::Get().Width), right = std::clamp(x + width, left, Screen::Get().Width);
    const int bottom = std::clamp(y, 0, Screen::Get().Height),
              top = std::clamp(y + height, bottom, Screen::Get().Height);
    if (left == right || bottom == top) return copy;
    const List<Color32> seen = Gpu::Get().ReadPixels(nullptr, {left, bottom, right - left, top - bottom});
    for (int row = 0; row < top - bottom; ++row)
        std::copy_n(seen.Data() + static_cast<size_t>(row) * (right - left), right - left,
                    copy->m_Pixels.Data() + static_cast<size_t>(bottom - y + row) * width + left - x);
    return copy;
}

void Texture2D::SetPixels(List<Color32> pixels) {
    // Checked before anything is replaced, so a wrong count leaves the texture as it was.
    if (pixels.Count() != m_Width * m_Height)
        ThrowError(ErrorKind::Argument,
                   std::to_string(pixels.Count()) + " pixels for a picture of " + std::to_string(m_Width * m_Height));
    m_Pixels = std::move(pixels);
    m_ForDevice = {};
    m_File = {};
    MarkChanged({0, 0, m_Width, m_Height});
}

void Texture2D::Release() {
    m_Pixels = List<Color32>::Empty();
    m_ForDevice = {};
    // Without the file, Pixels() can't decode the picture again and stays empty.
    m_File = {};
    m_Width = m_Height = 0;
    m_OnGpu = nullptr;
}

} // namespace engine
