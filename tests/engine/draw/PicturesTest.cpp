/*
 * Checks how textures copy parts of themselves and which sizes they refuse, and how renderers
 * share materials. The texture tests number the pixels through Numbered, so that a copied colour
 * tells where it came from. The renderer test gives one material to two objects and changes it
 * through only one of them.
 */
#include "engine/draw/Material.h"
#include "engine/draw/MeshRenderer.h"
#include "engine/draw/Shader.h"
#include "engine/draw/Texture2D.h"
#include "engine/objects/Lifecycle.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

Shared<Texture2D> Numbered(int width, int height) {
    const Shared<Texture2D> texture = New<Texture2D>(width, height);
    List<Color32> pixels = texture->Pixels();
    for (int i = 0; i < pixels.Count(); ++i) pixels[i] = {static_cast<uint8_t>(i), 0, 0, 255};
    texture->SetPixels(pixels);
    return texture;
}

TEST(TextureTest, CopiesAPart) {
    // The part starts at column 1 of row 1 in a texture 4 wide, so its first pixel is 1 * 4 + 1 =
    // 5 and the row above starts at 9.
    const Shared<Texture2D> part = Numbered(4, 3)->Copy(1, 1, 2, 2);
    const Color32 expected[] = {{5, 0, 0, 255}, {6, 0, 0, 255}, {9, 0, 0, 255}, {10, 0, 0, 255}};
    for (int i = 0; i < 4; ++i) EXPECT_EQ(part->Pixels()[i], expected[i]) << i;
}

TEST(TextureTest, IsClearBeyondItsEdges) {
    // Columns -1 to 2 of row 1 give clear, 2, 3, clear. Row 2 lies above the texture and is clear
    // throughout.
    const Shared<Texture2D> part = Numbered(2, 2)->Copy(-1, 1, 4, 2);
    const Color32 clear;
    const Color32 expected[] = {clear, {2, 0, 0, 255}, {3, 0, 0, 255}, clear, clear, clear, clear, clear};
    for (int i = 0; i < 8; ++i) EXPECT_EQ(part->Pixels()[i], expected[i]) << i;
    EXPECT_EQ(Numbered(2, 2)->Copy(5, 5, 1, 1)->Pixels()[0], clear);
}

TEST(TextureTest, RefusesSizesThatCannotBe) {
    EXPECT_THROW(Texture2D(0, 5), Error);
    EXPECT_THROW(Texture2D(5, 1 << 20), Error);
    // Two by two pixels need four colours, not three.
    EXPECT_THROW(Texture2D(2, 2).SetPixels(List<Color32>::OfSize(3)), Error);
}

TEST(RendererTest, OwnMaterialsLeaveTheSharedOnesAlone) {
    const Shared<Material> fur = New<Material>(Shader::Find("Fur"));
    fur->SetFloat("_Length", 1);
    const Ref<MeshRenderer> cat = SceneObject::Create("cat")->AddComponent<MeshRenderer>();
    const Ref<MeshRenderer> dog = SceneObject::Create("dog")->AddComponent<MeshRenderer>();
    cat->SetMaterial(fur);
    dog->SetMaterial(fur);

    // The first call gives the cat a copy, so the 2 doesn't reach the dog.
    cat->OwnMaterial()->SetFloat("_Length", 2);
    EXPECT_EQ(dog->SharedMaterial()->GetFloat("_Length"), 1);
    EXPECT_EQ(cat->OwnMaterial()->GetFloat("_Length"), 2) << "it is copied once";
    EXPECT_EQ(cat->SharedMaterial(), cat->OwnMaterial()) << "the copy is what is drawn";
    Lifecycle::Reset();
}

} // namespace
} // namespace engine
