#include "characters/AvatarController.h"
#include "characters/AvatarPicture.h"
#include "design/DesignTables.h"
#include "design/companions/MyMewkinClothesData.h"
#include "engine/platform/Screen.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollBar.h"
#include "engine/ui/ScrollView.h"
#include "popups/WardrobeItems.h"
#include "popups/companions/DressUpPopupController.h"
#include "save/items/Item.h"
#include "save/player/Player.h"
#include "social/UserDataManager.h"
#include "ui/PopupTest.h"

namespace {

using Tab = DressUpPopupController::Tab;

struct DressUpPopupTest : PopupTest {
    Ref<DressUpPopupController> Wardrobe;
    int32_t Left = 0;

    DressUpPopupTest() {
        const Ref<RectTransform> rect = Manager->GetSceneObject()->GetRect(); // the wardrobe fills the screen
        rect->SetAnchorMin({0, 0});
        rect->SetAnchorMax({1, 1});
        rect->SetSizeDelta({0, 0});
        UserDataManager::Instance(); // loads the save
        Frames(2);
        Items().SetAcorn(30);
        Data::UserData::Instance()->mPlayer->mLatestClearStageID = 1001001; // later stages unlock more clothes
    }

    static Data::User::Item& Items() { return *Data::UserData::Instance()->mItem; }
    static Data::User::DressUp& Worn() { return *Data::UserData::Instance()->mDressUp; }

    void OpenWardrobe(bool isFirst = false) {
        Ask(DressUpPopupController::Show(PopupManager::CloseType::Close, {Process, [this] { ++Left; }}, isFirst));
        Wardrobe = Manager->CurrentPopup().As<DressUpPopupController>();
        RunUntil([&] { return !Wardrobe->IsBusy(); });
    }
    void PressItem(const char* name, const char* button = "") { ::PressItem(*this, name, button); }
    int32_t Shown(Tab tab) {
        return Wardrobe->GetSceneObject()->GetComponent<AvatarPicture>(Search::Below)->Avatar()->Dress.ItemAt(tab);
    }
    void Rest() { Frames(30); }
};

TEST_F(DressUpPopupTest, TwoRowsNeedNoScrollBar) {
    for (int32_t won = 110002; won <= 110007; ++won) Items().AddItem(won, 1, 0);
    OpenWardrobe();
    const auto hasBar = [this](const char* tab) {
        Press(tab);
        Rest();
        return FindObject<ScrollView>("Large")->VerticalBar()->GetSceneObject()->IsActive();
    };
    EXPECT_TRUE(hasBar("TabRow/HEAD"));
    EXPECT_FALSE(hasBar("TabRow/BODY"));
}

TEST_F(DressUpPopupTest, KeepsWhatThePlayerOwns) {
    OpenWardrobe();
    Press("TabRow/BODY");
    Rest();
    PressItem("Sailor Suit");
    EXPECT_EQ(Worn().WearItemId, 130004);
    PressItem("Lemon Shirt"); // tried on, but not owned
    EXPECT_EQ(Shown(Tab::BODY), 130008);
    EXPECT_EQ(Worn().WearItemId, 130004);

    Press("Outfits/Right");
    Rest();
    EXPECT_EQ(Shown(Tab::BODY), 130003);
    Press("Outfits/Left");
    Rest();
    EXPECT_EQ(Shown(Tab::BODY), 130004);

    Press("Panel/Close");
    RunUntil([&] { return !Wardrobe->IsShowing(); });
    EXPECT_EQ(Left, 1);
    EXPECT_EQ(Worn().GetCurrentSet()->WearItemId, 130004);

    Manager->DeleteAll();
    OpenWardrobe(); // everything is loaded already
    EXPECT_EQ(Shown(Tab::BODY), 130004);
}

TEST_F(DressUpPopupTest, MarksAreSeenAtOnceAndTakenBack) {
    OpenWardrobe();
    PressItem("Ear Ribbon", "/BookMarkOffButton");
    EXPECT_EQ(Worn().BookMarkDressItemIdList, List<int32_t>({110004}));
    PressItem("Ear Ribbon", "/BookMarkOnButton");
    EXPECT_TRUE(Worn().BookMarkDressItemIdList.IsEmpty());
}

TEST_F(DressUpPopupTest, SellsForAcorns) {
    OpenWardrobe();
    Press("TabRow/BODY");
    Rest();
    PressItem("Moss Jumper");
    PressItem("Moss Jumper", "/BuyButton");
    RunUntil([&] { return Manager->CurrentPopup() != Wardrobe && Manager->CurrentPopup()->IsPlayable(); });
    Press("Buttons/Buy");
    RunUntil([&] { return Items().HasDressUpItem(130007); });
    EXPECT_EQ(Items().Acorn(), 5);
    EXPECT_EQ(Worn().WearItemId, 130007);
}

// The remaining amount of the material is updated at once.
TEST_F(DressUpPopupTest, SellsForMaterials) {
    Items().AddItem(504, 30, 0);
    OpenWardrobe();
    PressItem("Cream Cap");
    PressItem("Cream Cap", "/BuyButton");
    RunUntil([&] { return Manager->CurrentPopup() != Wardrobe && Manager->CurrentPopup()->IsPlayable(); });
    EXPECT_EQ(FindObject<Label>("PopupManager/Counters/Materials/Number")->GetText(), "30");
    Press("Buttons/Buy");
    RunUntil([&] { return Items().HasDressUpItem(110016); });
    Frames(60);
    EXPECT_EQ(FindObject<Label>("Frame/Counters/Materials/Number")->GetText(), "10");
}

// The wardrobe may be destroyed without being closed, for example when the game returns to the title.
TEST_F(DressUpPopupTest, LeavesNoCountersBehind) {
    OpenWardrobe();
    PressItem("Moss Cap");
    PressItem("Moss Cap", "/BuyButton");
    RunUntil([&] { return Manager->CurrentPopup() != Wardrobe && Manager->CurrentPopup()->IsPlayable(); });
    EXPECT_TRUE(Scenes::Find("Canvas/PopupManager/Counters"));
    Destroy(Wardrobe->GetSceneObject());
    Destroy(Manager->CurrentPopup()->GetSceneObject());
    Frames(2);
    EXPECT_FALSE(Scenes::Find("Canvas/PopupManager/Counters"));
    EXPECT_FALSE(Scenes::Find("Counters"));
}

// The window may change its shape while the counters are lifted in front of the question.
TEST_F(DressUpPopupTest, PutsTheCountersBackInTheirPlace) {
    OpenWardrobe();
    const Ref<RectTransform> counters = FindObject<RectTransform>("Frame/Counters");
    const auto look = [&] {
        return std::tuple(counters->LocalScale(), counters->AnchoredPosition(), counters->SizeDelta());
    };
    const auto wide = look();
    const auto turn = [this](int width, int height) {
        Screen::Get().Width = width;
        Screen::Get().Height = height;
        Frames(5);
    };
    turn(720, 1280);
    const auto tall = look();
    ASSERT_NE(wide, tall);
    for (const bool becomesTall : {false, true}) {
        PressItem("Moss Cap");
        PressItem("Moss Cap", "/BuyButton");
        RunUntil([&] { return Manager->CurrentPopup() != Wardrobe && Manager->CurrentPopup()->IsPlayable(); });
        becomesTall ? turn(720, 1280) : turn(1280, 720);
        PressBack();
        RunUntil([&] { return Manager->CurrentPopup() == Wardrobe && Wardrobe->IsPlayable(); });
        EXPECT_EQ(look(), becomesTall ? tall : wide);
        Rest();
    }
}

// A player who can't pay is told what is missing, and can continue to try on clothes.
TEST_F(DressUpPopupTest, TellsWhatIsShort) {
    Items().SetAcorn(10);
    OpenWardrobe();
    for (const char* hat : {"Moss Cap", "Clover Top Hat"}) { // sold for acorns and for jewels
        SCOPED_TRACE(hat);
        PressItem(hat);
        PressItem(hat, "/BuyButton");
        RunUntil([&] { return Manager->CurrentPopup() != Wardrobe && Manager->CurrentPopup()->IsPlayable(); });
        Manager->CurrentPopup()->Close();
        RunUntil([&] { return Manager->CurrentPopup() == Wardrobe && Wardrobe->IsPlayable(); });
        Frames(30);
        EXPECT_EQ(Worn().HelmItemId, 110000);
    }
    PressItem("Ear Ribbon");
    EXPECT_EQ(Worn().HelmItemId, 110004);
}

// If a material was only available in a past event, the game must not suggest to look for it.
TEST_F(DressUpPopupTest, TellsThatClothesOfAnEventCannotBeEarnedAnyMore) {
    constexpr int32_t Hat = 110016, Material = 504;
    GetTables().MyMewkinClothesMasterData->GetMyMewkinClothesInfoFromClothesDict(Hat)->getshoptype =
        static_cast<int32_t>(MyMewkinClothesData::EnumGetShopType::EVENT);
    Items().AddItem(Material, 1, 0);
    OpenWardrobe();
    PressItem("Cream Cap");
    PressItem("Cream Cap", "/BuyButton");
    for (const auto& [dialog, button] :
         {std::pair("MaterialsShortPopup", "/SearchMaterial"), {"CommonPopupMini", "/OK"}}) {
        RunUntil([&] { return Manager->CurrentPopup()->Id() == dialog && Manager->CurrentPopup()->IsPlayable(); });
        Press(std::string(dialog) + button);
    }
    RunUntil([&] { return Manager->CurrentPopup() == Wardrobe && Wardrobe->IsPlayable(); });
    EXPECT_EQ(Left, 0);
}

// A new player always leaves with a cat, even if they use the back key.
TEST_F(DressUpPopupTest, MakesTheFirstCat) {
    OpenWardrobe(true);
    for (const char* tab : {"TabRow/FACE", "TabRow/BODY", "TabRow/FUR"}) {
        SCOPED_TRACE(tab);
        Press(tab);
        Rest();
        int marked = 0;
        for (const auto& unit : Scenes::FindAll<DressUpItemUnitController>())
            if (const auto mark = unit->GetTransform()->Find("Selected"))
                marked += mark->GetSceneObject()->IsActiveInHierarchy();
        EXPECT_EQ(marked, 1) << "what the cat wears";
    }
    Press("First/Random");
    Rest();
    EXPECT_NE(Worn().WearItemId, 130000);
    Wardrobe->PushBackKey();
    RunUntil([&] { return !Wardrobe->IsShowing(); });
    EXPECT_EQ(Left, 1);
}

} // namespace
