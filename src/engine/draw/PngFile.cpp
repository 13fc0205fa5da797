/*
 * Encodes a texture's pixels as a PNG file in memory, and throws a Format error if libpng refuses.
 */
#include "engine/draw/PngFile.h"

#include "engine/draw/Texture.h"

#include <png.h>

namespace engine {

Bytes ToPng(const Texture& picture) {
    const List<Color32> pixels = picture.ReadPixels();
    png_image image{};
    image.version = PNG_IMAGE_VERSION;
    image.width = static_cast<png_uint_32>(picture.Width());
    image.height = static_cast<png_uint_32>(picture.Height());
    image.format = PNG_FORMAT_RGBA;
    // The file begins with the highest row.
    const png_int_32 upwards = -picture.Width() * 4;
    // The largest size the file could have, so that one call suffices. libpng then stores the size
    // it used, and Resize cuts off the rest.
    png_alloc_size_t size = PNG_IMAGE_PNG_SIZE_MAX(image);
    Bytes file = Bytes::OfSize(size);
    if (!png_image_write_to_memory(&image, file.Data(), &size, 0, pixels.Data(), upwards, nullptr))
        ThrowError(ErrorKind::Format, picture.Name().Str() + " makes no PNG file: " + image.message);
    file.Resize(size);
    return file;
}

} // namespace engine
