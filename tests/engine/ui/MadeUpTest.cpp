/*
 * Checks that a component's described fields and operations are enough to get a usable screen
 * where nothing has been drawn. Open builds a template from text, copies it under a canvas and
 * runs two frames, after which the tests look at the fields of the copy or use it as a player. The
 * two static registrations add what the fields alone don't tell: how many shelves there are, and a
 * part found by its path. The last test starts from a partly drawn template and checks that its
 * parts are kept.
 */
#include "engine/ui/MadeUp.h"

#include "engine/anim/Animator.h"
#include "engine/draw/Sprite.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/RectTransform.h"
#include "engine/objects/TreeContent.h"
#include "engine/sound/SoundClip.h"
#include "engine/testing/GameTest.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/TextField.h"
#include "engine/ui/Toggle.h"

namespace engine {
namespace {

// The values have gaps, so a dictionary keyed by Season can't be filled by counting from 0.
ENUM(Season, int32_t, Spring = 3, Autumn = 9);

// Shelf and Shop refer to each other, so one of them has to be declared ahead.
struct Shop;
struct Shelf : Component {
    Ref<Shop> m_Shop;
    Ref<Label> m_Price;
    DESCRIBED(Shelf);
};

struct Shop : Component {
    void OnClick_Buy() { ++Bought; }
    void OnClick_Close() { Destroy(GetSceneObject()); }

    Ref<Label> m_Title;
    Ref<TextField> m_Name;
    Ref<Toggle> m_Gift;
    Ref<Graphic> m_Icon;
    Ref<SceneObject> m_Root;
    Ref<Button> m_Close;
    Ref<Shelf> m_Best;
    List<Ref<Shelf>> m_Shelves;
    Dict<Season, Ref<Image>> m_Seasons;
    Ref<Animator> m_Door, m_Window;
    Shared<SoundClip> m_Bell;
    Shared<Sprite> m_Coin;
    int Bought = 0;
    DESCRIBED(Shop);
};
COMPONENT(Shelf, FIELD(m_Shop), FIELD(m_Price));
COMPONENT(Shop, FIELD(m_Title), FIELD(m_Name), FIELD(m_Gift), FIELD(m_Icon), FIELD(m_Root), FIELD(m_Close),
          FIELD(m_Best), FIELD(m_Shelves), FIELD(m_Seasons), FIELD(m_Door), FIELD(m_Window), FIELD(m_Bell),
          FIELD(m_Coin), OPERATION(OnClick_Buy), OPERATION(OnClick_Close));
const MadeUpCount s_Shelves("Shop", "m_Shelves", 3);
const MadeUpPart s_Badge("Shop", "Corner/Badge", "Image");

struct MadeUpTest : GameTest {
    Ref<Shop> Open(std::string_view content) {
        const Ref<SceneObject> root = TreeContent(content).Build(Scenes::Templates(), AssetLinks({}))[0];
        const Ref<Canvas> canvas = SceneObject::CreateRect("canvas")->AddComponent<Canvas>();
        // The template itself stays as built, and the tests work on this copy.
        const Ref<Shop> shop = Instantiate(root->GetComponent<Shop>(), canvas->GetTransform());
        Frames(2);
        return shop;
    }
    // The content names the class but sets none of its fields and has no children, so whatever the
    // tests find below it was made up.
    static constexpr std::string_view OnlyTheClass =
        R"([{"Name": "Shop", "RectTransform": {"SizeDelta": [1600, 900]}, "Shop": {}, "MadeUp": {}}])";
};

TEST_F(MadeUpTest, WhatCodeRefersToIsThere) {
    const Ref<Shop> shop = Open(OnlyTheClass);
    // The text comes from the field's name without m_, so m_Title reads "Title".
    EXPECT_EQ(shop->m_Title->GetText(), "Title");
    EXPECT_TRUE(shop->m_Icon && shop->m_Root && shop->m_Bell);
    EXPECT_EQ(shop->m_Coin->Area().Size(), Vector2(1, 1));
    EXPECT_EQ(shop->m_Best->m_Shop, shop) << "those that know each other meet";
    EXPECT_EQ(shop->m_Best->m_Price->GetText(), "Price");
    // The list has no size of its own in the template, so the 3 comes from s_Shelves. An ASSERT
    // stops the test here, before the indices below could reach past the end.
    ASSERT_EQ(shop->m_Shelves.Count(), 3);
    EXPECT_NE(shop->m_Shelves[0], shop->m_Shelves[2]);
    EXPECT_TRUE(shop->m_Seasons[Season::Autumn]);
    EXPECT_TRUE(shop->GetTransform()->Find("Corner/Badge"));

    // Fields of the same type get separate objects. The made-up animator must also be able to play
    // a state and reach its end, or code that waits for HasEnded would hang.
    EXPECT_NE(shop->m_Door, shop->m_Window);
    shop->m_Door->Play("Open");
    RunUntil([&] { return shop->m_Door->HasEnded(); }, 20);
}

TEST_F(MadeUpTest, APlayerCanUseIt) {
    const Ref<Shop> shop = Open(OnlyTheClass);
    Type("Name", "Mikan");
    EXPECT_EQ(shop->m_Name->GetText(), "Mikan");
    Press("Gift");
    EXPECT_TRUE(shop->m_Gift->IsChecked());
    // No field stands for this button, it comes from the operation OnClick_Buy.
    Press("Buy");
    EXPECT_EQ(shop->Bought, 1);
    Press("Close");
    EXPECT_FALSE(shop);
}

TEST_F(MadeUpTest, KeepsWhatIsDrawnAlready) {
    // The icon is linked to an object with another name, while Title is left unlinked and is to be
    // found by its name.
    const Ref<Shop> shop = Open(R"([{"Name": "Shop", "RectTransform": {}, "Shop": {"m_Icon": "Shop/Cat"}, "MadeUp": {},
        "Children": [{"Name": "Title", "RectTransform": {}, "Label": {"Text": "Fish"}},
                     {"Name": "Cat", "RectTransform": {}, "Image": {}}]}])");
    EXPECT_EQ(shop->m_Title->GetText(), "Fish");
    EXPECT_EQ(shop->m_Icon->GetSceneObject()->Name(), "Cat");
    // A linked field needs no object of its own name, so none is added beside the cat.
    EXPECT_FALSE(shop->GetTransform()->Find("Icon"));
    EXPECT_TRUE(shop->m_Name);
}

} // namespace
} // namespace engine
