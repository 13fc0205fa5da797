/*
 * Turns small textures into PNG and JPEG bytes in memory and checks what ReadPicture makes of
 * them. Intact files must give back the texture's pixels with the lowest row first, and files that
 * are cut off, oversized or not pictures must end in an Error. Gradient supplies the texture,
 * ToPng and ToJpeg encode it, and the tests then compare, shorten or overwrite the bytes.
 */
#include "engine/draw/PictureFile.h"

#include "engine/draw/Texture2D.h"
#include "engine/values/Random.h"

#include <gtest/gtest.h>
#include <jpeglib.h>
#include <zlib.h>

namespace engine {
namespace {

Shared<Texture2D> Gradient(int width, int height) {
    const Shared<Texture2D> texture = New<Texture2D>(width, height);
    List<Color32> pixels = texture->Pixels();
    // Red follows the column and green the row in steps of 9, so a flipped or shifted picture
    // shows. At 20 by 10 the largest value is 19 * 9 = 171; a picture 40 wide wraps around from
    // column 29 on.
    for (int i = 0; i < pixels.Count(); ++i)
        pixels[i] = {static_cast<uint8_t>(i % width * 9), static_cast<uint8_t>(i / width * 9), 40, 255};
    texture->SetPixels(pixels);
    return texture;
}

Bytes ToJpeg(const Texture2D& picture) {
    jpeg_compress_struct image{};
    jpeg_error_mgr errors;
    image.err = jpeg_std_error(&errors);
    jpeg_create_compress(&image);
    // With a null buffer, libjpeg allocates the memory itself and leaves it to the caller, hence
    // the copy and the free at the end.
    unsigned char* file = nullptr;
    unsigned long size = 0;
    jpeg_mem_dest(&image, &file, &size);
    image.image_width = picture.Width();
    image.image_height = picture.Height();
    image.input_components = 4;
    image.in_color_space = JCS_EXT_RGBA;
    jpeg_set_defaults(&image);
    jpeg_set_quality(&image, 98, true);
    jpeg_simple_progression(&image);
    jpeg_start_compress(&image, true);
    List<Color32> pixels = picture.Pixels();
    // A JPEG begins with its top row and a texture with its lowest, so the rows are written from
    // the last one down to 0.
    for (int row = picture.Height() - 1; row >= 0; --row) {
        auto* at = reinterpret_cast<JSAMPROW>(pixels.Data() + row * picture.Width());
        jpeg_write_scanlines(&image, &at, 1);
    }
    jpeg_finish_compress(&image);
    jpeg_destroy_compress(&image);
    const Bytes bytes = ByteView(file, size).Copy();
    free(file);
    return bytes;
}

TEST(PictureFileTest, ReadsBothKindsWithTheLowestRowFirst) {
    const Shared<Texture2D> picture = Gradient(20, 10);
    const Pixels png = ReadPicture(ToPng(*picture)), jpeg = ReadPicture(ToJpeg(*picture));
    EXPECT_EQ(png.Rows, picture->Pixels());
    ASSERT_EQ(jpeg.Width, 20);
    ASSERT_EQ(jpeg.Height, 10);
    // JPEG loses detail, so its channels may be off by up to 12, while the PNG has to match
    // exactly.
    for (int i = 0; i < 200; ++i) {
        EXPECT_NEAR(jpeg.Rows[i].r, picture->Pixels()[i].r, 12) << i;
        EXPECT_NEAR(jpeg.Rows[i].g, picture->Pixels()[i].g, 12) << i;
    }
}

TEST(PictureFileTest, RefusesPicturesThatAreCutOffOrNone) {
    const Shared<Texture2D> picture = Gradient(40, 40);
    for (const Bytes& file : {ToPng(*picture), ToJpeg(*picture)})
        for (const int part : {0, 1, 8, 40, file.Count() / 2, file.Count() - 30}) {
            EXPECT_THROW(ReadPicture({file.Data(), static_cast<size_t>(part)}), Error)
                << part << " of " << file.Count();
        }
    EXPECT_THROW(ReadPicture("<html>Not found</html>"), Error);
}

TEST(PictureFileTest, RefusesHugePicturesByTheirHeaders) {
    Bytes png = ToPng(*Gradient(2, 2));
    const auto write = [&](int at, uint32_t value) {
        // PNG stores numbers with the highest byte first: 60000 becomes 0, 0, 234, 96.
        for (int i = 0; i < 4; ++i) png[at + i] = static_cast<uint8_t>(value >> (24 - 8 * i));
    };
    write(16, 60000);
    write(20, 60000);
    // The header's checksum covers its 4 type bytes and 13 data bytes. Without a new one, the file
    // could be refused for its checksum instead of its size.
    write(29, static_cast<uint32_t>(crc32(0, png.Data() + 12, 17)));
    try {
        ReadPicture(png);
        FAIL();
    } catch (const Error& error) {
        EXPECT_NE(std::string(error.what()).find("60000 by 60000"), std::string::npos) << error.what();
    }
}

TEST(PictureFileTest, SurvivesAnyDamage) {
    const Shared<Texture2D> picture = Gradient(16, 16);
    // A fixed seed repeats the same damage in each run.
    Random::Seed(3);
    for (const Bytes& whole : {ToPng(*picture), ToJpeg(*picture)})
        for (int round = 0; round < 2000; ++round) {
            Bytes file = whole;
            for (int i = 0; i < 3; ++i)
                file[Random::Range(0, file.Count())] = static_cast<uint8_t>(Random::Range(0, 256));
            try {
                const Pixels pixels = ReadPicture(file);
                // Damage may leave a readable picture, which then still needs one pixel for each
                // position. An Error is as good a result.
                EXPECT_EQ(pixels.Rows.Count(), pixels.Width * pixels.Height);
            } catch (const Error&) {
            }
        }
}

} // namespace
} // namespace engine
