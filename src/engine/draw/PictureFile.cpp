/*
 * Turns PNG and JPEG bytes into rows of RGBA pixels, and textures back into PNG bytes. An asset
 * passes through two steps: Decode reads the picture and, from 64 pixels on, premultiplies and
 * packs it with its mipmaps, then Finish builds the texture from what the reader has kept. Both
 * decoders check the size between reading the header and allocating the pixels. Rows lie lowest
 * first in memory but highest first in the files, so reading and writing flip them.
 */
#include "engine/draw/PictureFile.h"

#include "engine/assets/AssetReader.h"
#include "engine/describe/Lz4.h"
#include "engine/draw/Texture2D.h"

#include <jpeglib.h>
#include <png.h>

#include <csetjmp>

namespace engine {

namespace {

void CheckSize(int64_t width, int64_t height) {
    // Divides instead of multiplying, since the product of two 32-bit sizes could overflow
    // int64_t. For a height of 4097 the quotient is 8190, so a width of 8192 is refused. The test
    // for height < 1 must come first, as it prevents a division by zero. Later casts to int rely
    // on this check.
    if (width < 1 || height < 1 || width > LargestPicture / height)
        ThrowError(ErrorKind::Format,
                   "a picture of " + std::to_string(width) + " by " + std::to_string(height) + " pixels");
}

Pixels ReadPng(ByteView file) {
    png_image image{};
    image.version = PNG_IMAGE_VERSION;
    const struct Closing {
        png_image* Image;
        // Frees libpng's state on every way out, including the exceptions thrown by "need" and
        // CheckSize.
        ~Closing() { png_image_free(Image); }
    } closing{&image};
    const auto need = [&](int done) {
        if (!done) ThrowError(ErrorKind::Format, std::string("damaged PNG file: ") + image.message);
    };
    need(png_image_begin_read_from_memory(&image, file.Data, file.Size));
    CheckSize(image.width, image.height);
    // Has to be set between the two calls: the first fills in the format of the file, the second
    // converts to the one found here.
    image.format = PNG_FORMAT_RGBA;
    Pixels pixels{static_cast<int>(image.width), static_cast<int>(image.height),
                  List<Color32>::OfSize(static_cast<size_t>(image.width) * image.height)};
    // The first row of the file is the highest.
    need(png_image_finish_read(&image, nullptr, pixels.Rows.Data(), -pixels.Width * 4, nullptr));
    return pixels;
}

// Wraps libjpeg, which reports errors through callbacks that must not return. Fail stores the
// message and jumps back into Begin or Finish, which then return false. Begin must succeed before
// Finish is called. Image holds pointers to this object and its members, so a reader can't be
// copied or moved.
struct JpegReader {
    // Zeroed, so that the destructor finds nothing to free if jpeg_create_decompress has failed.
    jpeg_decompress_struct Image{};
    jpeg_error_mgr Errors{};
    jpeg_progress_mgr Progress{};
    std::jmp_buf Failed;
    char Message[JMSG_LENGTH_MAX] = "";

    JpegReader() {
        Image.err = jpeg_std_error(&Errors);
        Image.client_data = this;
        // Warnings are treated as errors, because missing rows would become grey.
        Errors.error_exit = &Fail;
        // Negative levels are warnings, the others are trace messages and are dropped.
        Errors.emit_message = [](j_common_ptr image, int level) {
            if (level < 0) Fail(image);
        };
    }
    ~JpegReader() { jpeg_destroy_decompress(&Image); }

    // No object with a destructor may be created between setjmp and the calls that can fail.
    [[noreturn]] static void Fail(j_common_ptr image) {
        JpegReader& reader = *static_cast<JpegReader*>(image->client_data);
        reader.Errors.format_message(image, reader.Message);
        std::longjmp(reader.Failed, 1);
    }
    bool Begin(ByteView file) {
        if (setjmp(Failed)) return false;
        jpeg_create_decompress(&Image);
        jpeg_mem_src(&Image, file.Data, file.Size);
        jpeg_read_header(&Image, true);
        // Must follow jpeg_read_header, which sets a default here. The conversion makes each pixel
        // opaque.
        Image.out_color_space = JCS_EXT_RGBA;
        // Limits the number of passes, since a small malicious file can contain thousands of them.
        Progress.progress_monitor = [](j_common_ptr image) {
            if (reinterpret_cast<j_decompress_ptr>(image)->input_scan_number > 200) Fail(image);
        };
        // Attached only now, because jpeg_create_decompress clears the structure except for err
        // and client_data.
        Image.progress = &Progress;
        return true;
    }
    bool Finish(Color32* lowestRow) {
        // Needs its own setjmp, since the target set in Begin became invalid when that function
        // returned.
        if (setjmp(Failed)) return false;
        jpeg_start_decompress(&Image);
        // Each call advances output_scanline by the row it has read. With a height of 3, scanline
        // 0 goes to row 2 and scanline 2 to row 0.
        while (Image.output_scanline < Image.output_height) {
            JSAMPROW row = reinterpret_cast<JSAMPROW>(
                lowestRow + static_cast<size_t>(Image.output_height - 1 - Image.output_scanline) * Image.output_width);
            jpeg_read_scanlines(&Image, &row, 1);
        }
        jpeg_finish_decompress(&Image);
        return true;
    }
};

Pixels ReadJpeg(ByteView file) {
    JpegReader reader;
    const auto need = [&](bool done) {
        if (!done) ThrowError(ErrorKind::Format, std::string("damaged JPEG file: ") + reader.Message);
    };
    need(reader.Begin(file));
    CheckSize(reader.Image.image_width, reader.Image.image_height);
    // Allocated between Begin and Finish, so that no longjmp skips the destructor of the list.
    Pixels pixels{static_cast<int>(reader.Image.image_width), static_cast<int>(reader.Image.image_height),
                  List<Color32>::OfSize(static_cast<size_t>(reader.Image.image_width) * reader.Image.image_height)};
    need(reader.Finish(pixels.Rows.Data()));
    return pixels;
}

// Returns the image at half its width and height.
Pixels Smaller(const Pixels& picture) {
    // Halves are rounded down but stay at least 1: 5 by 1 becomes 2 by 1, and the fifth column is
    // left out.
    const int width = std::max(picture.Width / 2, 1), height = std::max(picture.Height / 2, 1);
    Pixels small{width, height, List<Color32>::OfSize(static_cast<size_t>(width) * height)};
    Color32* to = small.Rows.Data();
    // In a picture one pixel wide or high, the missing neighbour is replaced by the pixel itself.
    const int right = picture.Width > 1 ? 1 : 0;
    for (int y = 0; y < height; ++y) {
        const Color32* low = picture.Rows.Data() + static_cast<size_t>(2 * y) * picture.Width;
        const Color32* high = picture.Height > 1 ? low + picture.Width : low;
        for (int x = 0; x < width; ++x, low += 2, high += 2) {
            const auto mix = [&](uint8_t Color32::*part) {
                // Adding 2 rounds to the nearest value: 10, 11, 11 and 11 give 45 / 4 = 11 instead
                // of 10.
                return static_cast<uint8_t>((low->*part + low[right].*part + high->*part + high[right].*part + 2) / 4);
            };
            *to++ = {mix(&Color32::r), mix(&Color32::g), mix(&Color32::b), mix(&Color32::a)};
        }
    }
    return small;
}

// Creates the mipmaps. Some drivers would compute them on the processor during a frame. The data are compressed in
// parts that fit into the processor's cache.
List<PackedRows> Prepare(Pixels picture) {
    constexpr int AtOnce = 1 << 16; // pixels
    List<PackedRows> parts;
    // Comes before the mipmaps, so that the colour of transparent pixels doesn't bleed into the
    // averages.
    Multiply(picture.Rows.Data(), picture.Rows.Count(), picture.Rows.Data());
    // Copy 0 is the picture itself. A picture of 8 by 2 yields the copies 8 by 2, 4 by 1, 2 by 1
    // and 1 by 1.
    for (int copy = 0;; ++copy, picture = Smaller(picture)) {
        // A width of 1024 gives 64 rows per part. The minimum of 1 keeps the loop advancing for
        // rows wider than AtOnce.
        const int rows = std::max(AtOnce / picture.Width, 1);
        for (int first = 0; first < picture.Height; first += rows) {
            const int count = std::min(rows, picture.Height - first);
            const Color32* from = picture.Rows.Data() + static_cast<size_t>(first) * picture.Width;
            const ByteView bytes(reinterpret_cast<const uint8_t*>(from), sizeof(Color32) * count * picture.Width);
            // Copied, because the compressor's buffer is larger.
            parts.Add({copy, first, count, ByteView(Lz4::Pack(bytes)).Copy()});
        }
        if (picture.Width == 1 && picture.Height == 1) return parts;
    }
}

struct TextureReader : AssetReader {
    // Compared with the number of pixels, not with a side: 8 by 8 is packed, 9 by 7 isn't.
    static constexpr int Smallest = 64; // smaller images aren't compressed
    Pixels Content;
    List<PackedRows> ForDevice;
    Bytes File;

    void Decode(Bytes content) override {
        Content = ReadPicture(content);
        if (Content.Rows.Count() < Smallest) return;
        // Done on the worker thread.
        ForDevice = Prepare({Content.Width, Content.Height, std::exchange(Content.Rows, {})});
        File = std::move(content);
    }
    Shared<Asset> Finish(const AssetLinks&) override {
        // The width is 0 only if no picture was decoded, since CheckSize refuses empty ones.
        if (Content.Width == 0) return Texture2D::White()->Copy();
        // File is filled only for packed pictures, so it tells the two cases apart.
        if (!File.IsEmpty())
            return New<Texture2D>(Content.Width, Content.Height, std::move(ForDevice), std::move(File));
        const auto small = New<Texture2D>(Content.Width, Content.Height);
        small->SetPixels(std::move(Content.Rows));
        return small;
    }
};
const AssetFormat<TextureReader> s_Textures("Texture", ".png .jpg");

} // namespace

Pixels ReadPicture(ByteView file) {
    constexpr uint8_t Jpeg[] = {0xFF, 0xD8, 0xFF};
    // Decides by the first bytes, not by the file's extension. Whatever isn't JPEG goes to
    // ReadPng, which throws if it isn't PNG either.
    return file.Size > 3 && std::equal(Jpeg, Jpeg + 3, file.Data) ? ReadJpeg(file) : ReadPng(file);
}

void Multiply(const Color32* from, size_t count, Color32* to) {
    const auto part = [](uint8_t value, uint8_t opacity) {
        // Adding 127 rounds to the nearest value: 100 at opacity 127 gives 12827 / 255 = 50, where
        // plain division would give 49.
        return static_cast<uint8_t>((value * opacity + 127) / 255);
    };
    for (const Color32* const end = from + count; from != end; ++from, ++to) {
        // Copies the pixel before writing, which lets "from" and "to" be the same.
        const auto [r, g, b, a] = *from;
        *to = a == 255 ? *from : Color32{part(r, a), part(g, a), part(b, a), a};
    }
}

Bytes ToPng(const Texture& picture) {
    const List<Color32> pixels = picture.ReadPixels();
    png_image image{};
    image.version = PNG_IMAGE_VERSION;
    image.width = static_cast<png_uint_32>(picture.Width());
    image.height = static_cast<png_uint_32>(picture.Height());
    image.format = PNG_FORMAT_RGBA;
    // The first row of the file is the highest.
    const png_int_32 upwards = -picture.Width() * 4;
    // An upper bound for the file. The call below replaces it with the real size, to which the
    // buffer is then cut.
    png_alloc_size_t size = PNG_IMAGE_PNG_SIZE_MAX(image);
    Bytes file = Bytes::OfSize(size);
    if (!png_image_write_to_memory(&image, file.Data(), &size, 0, pixels.Data(), upwards, nullptr))
        ThrowError(ErrorKind::Format, picture.Name().Str() + " makes no PNG file: " + image.message);
    file.Resize(size);
    return file;
}

} // namespace engine
