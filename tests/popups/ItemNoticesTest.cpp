#include "../ui/PopupTest.h"
#include "core/DateTimeUtil.h"
#include "core/device/ZUNBridge.h"
#include "core/hooks/TextHooks.h"
#include "design/DesignTables.h"
#include "engine/draw/GlGpu.h"
#include "engine/draw/HiddenScreen.h"
#include "engine/draw/PictureFile.h"
#include "engine/files/Files.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/Template.h"
#include "engine/platform/Desktop.h"
#include "engine/ui/Label.h"
#include "popups/companions/GetPartnerPopup.h"
#include "popups/companions/ShowPartnerPopup.h"
#include "popups/items/GetItemPopup.h"
#include "popups/items/ItemExchangePopup.h"
#include "popups/items/ItemShortPopup.h"
#include "popups/items/SPBonusEffectPopup.h"
#include "popups/items/StarTrunkEffectPopup.h"
#include "popups/items/UniqueItemGetPopup.h"
#include "popups/shop/OfferBanner.h"
#include "save/items/Item.h"
#include "save/player/Player.h"
#include "server/ServerHooks.h"

namespace {

struct ItemNoticesTest : PopupTest {
    ItemNoticesTest() {
        TextHooks::GetWording = [](const Text& key) { return LocalizeManager::GetWording(key); };
    }
    void Until(const char* dialog) {
        RunUntil([=, this] {
            return Manager->CurrentPopup() && Manager->CurrentPopup()->Id() == dialog &&
                   Manager->CurrentPopup()->IsPlayable();
        });
    }
    static Shared<StarTrunkDatas::StarTrunkData> Row(std::initializer_list<std::pair<int32_t, int32_t>> items) {
        const auto row = New<StarTrunkDatas::StarTrunkData>();
        row->rewarddatas.Clear();
        for (const auto& [id, num] : items) {
            const auto reward = row->rewarddatas.Add(New<StarTrunkDatas::StarTrunkData::StarTrunkRewardData>());
            reward->itemid = id;
            reward->itemvalue = num;
        }
        return row;
    }
};

// The ten remaining jewels belong to a later dialog.
TEST_F(ItemNoticesTest, CountGiftsOnceAlsoAfterTheListOfAll) {
    Data::User::Item& items = *Data::UserData::Instance()->mItem;
    const Ref<UserDataManager> gains = UserDataManager::Instance();
    items.AddFreeJewel(30 - items.Jewel());
    gains->mGainJewelRemain = 10;
    List<WinEntry> gifts{{.ItemId = static_cast<int32_t>(Define::Item::Id::FreeJewel), .Num = 20}};
    for (int32_t i = 0; i < 12; ++i) gifts.Add({.ItemId = 500 + i, .Num = 1});
    const auto shown = Ask(GetItemPopup::ShowAndCount(gifts, "", PopupManager::CloseType::Back));
    const auto countAll = [&] {
        Frames(300); // waits until the jewels have been counted
        return gains->DisplayJewel();
    };
    EXPECT_EQ(countAll(), 20);
    Press("GetItemPopup/Panel/Buttons/Etc");
    Until("OptionPresentBoxAllPopup");
    Press("OptionPresentBoxAllPopup/Panel/Close");
    Until("GetItemPopup");
    EXPECT_EQ(countAll(), 20);
}

TEST_F(ItemNoticesTest, LeadToWhatIsShort) {
    for (const char* dialog : {"AcornShortPopup", "PelkShortPopup", "FashionFortuneNoitemsPopup", "MaterialsShortPopup",
                               "MaterialsTicketShortPopup"}) {
        const Text name = dialog;
        const bool isTicket = name == "MaterialsTicketShortPopup";
        for (const bool goes : {false, true}) {
            if (goes && isTicket) continue; // tickets have no button to look for them
            const auto answer = Ask(ItemShortPopup::Show(name));
            Press(name + (goes       ? name == "MaterialsShortPopup" ? "/SearchMaterial" : "/PlayPuzzle"
                          : isTicket ? "/OK"
                                     : "/Close"));
            RunUntil([&] { return !answer.IsRunning(); });
            EXPECT_EQ(*answer.Result(), goes) << dialog;
        }
    }
}

TEST_F(ItemNoticesTest, OpenTheStarTrunkForTwentyStars) {
    Data::User::Item& items = *Data::UserData::Instance()->mItem;
    const auto row = Row({{1, 30}, {10014, 2}, {0, 0}});
    items.SetStar(19);
    const auto poor = Ask(StarTrunkEffectPopup::Show(row));
    EXPECT_EQ(FindObject<Label>("StarTrunkEffectPopup/StarNum")->GetText(), "19/20");
    Press("StarTrunkEffectPopup/Tap");
    Until("CommonPopupMini");
    Press("CommonPopupMini/OK");
    Until("StarTrunkEffectPopup");
    Press("StarTrunkEffectPopup/Close");
    RunUntil([&] { return !poor.IsRunning(); });
    EXPECT_FALSE(*poor.Result());

    items.SetStar(20);
    const auto rich = Ask(StarTrunkEffectPopup::Show(row));
    Press("StarTrunkEffectPopup/Tap");
    RunUntil([&] { return !rich.IsRunning(); }); // closes by itself
    EXPECT_TRUE(*rich.Result());
    EXPECT_EQ(items.Star(), 20) << "it only shows them";
}

TEST_F(ItemNoticesTest, ShowABonusUntilItIsClosed) {
    const auto table = GetTables().mSPBonusDatas = New<StarTrunkDatas>();
    table->dataArray = {Row({{1, 30}, {10014, 2}})};
    const auto bonus = Ask(SPBonusEffectPopup::Show(0));
    Press("SPBonusEffectPopup/Tap");
    RunUntil([] { return Driver::FindObject("SPBonusEffectPopup/Close")->IsActiveInHierarchy(); });
    EXPECT_TRUE(FindObject("SPBonusEffectPopup/Reward2")->IsActive());
    EXPECT_FALSE(FindObject("SPBonusEffectPopup/Reward3")->IsActive());
    Press("SPBonusEffectPopup/Close");
    RunUntil([&] { return !bonus.IsRunning(); });

    const auto next = Ask(SPBonusEffectPopup::Show(0));
    const auto height = [] { return FindObject("SPBonusEffectPopup/Reward2")->GetTransform()->LocalPosition().y; };
    const float before = height();
    Frames(10);
    EXPECT_EQ(height(), before) << "it floats only once it was unpacked";
    const auto none = StartProcessTask(SPBonusEffectPopup::Show(7));
    EXPECT_FALSE(none.IsRunning());
}

TEST_F(ItemNoticesTest, TellWhatIsNewAndWhatWasExchanged) {
    const auto exchange = Ask(ItemExchangePopup::Show({19, 3}, {1, 6}));
    Press("ItemExchangePopup/Close");
    RunUntil([&] { return !exchange.IsRunning(); });
    const auto unique = Ask(UniqueItemGetPopup::Show(30001));
    EXPECT_EQ(FindObject<Label>("UniqueItemGetPopup/Category")->GetText(), "New: a picture for your profile!");
    PressBack();
    RunUntil([&] { return !unique.IsRunning(); });
}

TEST_F(ItemNoticesTest, LetANewPartnerComeAlong) {
    Data::User::Player& player = *Data::UserData::Instance()->mPlayer;
    const auto stays = Ask(GetPartnerPopup::Show(20002));
    RunUntil([] { return Driver::FindObject("GetPartnerPopup/Buttons")->IsActiveInHierarchy(); });
    PressBack();
    RunUntil([&] { return !stays.IsRunning(); });
    EXPECT_FALSE(*stays.Result());
    ServerHooks::GameState = [] { return Text("Puzzle"); }; // the home uses this state as well
    const auto comes = Ask(GetPartnerPopup::Show(20002));
    RunUntil([] { return Driver::FindObject("GetPartnerPopup/Buttons")->IsActiveInHierarchy(); });
    Press("GetPartnerPopup/Set");
    Press("GetPartnerPopup/OK");
    RunUntil([&] { return !comes.IsRunning(); });
    EXPECT_TRUE(*comes.Result());
    EXPECT_EQ(player.mUsePartnerID, 20002);

    const auto viewer = Ask(ShowPartnerPopup::Show(20001));
    Frames(100);
    PressBack();
    RunUntil([&] { return !viewer.IsRunning(); });
}

// The partner's fur is the only dark area between the text and the question.
TEST_F(ItemNoticesTest, ShareAPartnerWhereTheWindowShowsIt) {
    Desktop::Use<ScriptedDesktop>();
    Gpu::Use<GlGpu>(std::make_unique<HiddenScreen>(360, 640));
    Frames(2);
    const auto shown = Ask(GetPartnerPopup::Show(20002));
    RunUntil([] { return Driver::FindObject("GetPartnerPopup/Buttons")->IsActiveInHierarchy(); });
    Press("GetPartnerPopup/Share");
    Until("CommonPopup");
    const Pixels picture = ReadPicture(Files::Read(Files::Join(ZUNBridge::getTempPath(), "Savetemp.png")));
    int dark = 0;
    double columns = 0;
    for (int i = 0; i < picture.Rows.Count(); ++i) {
        if (picture.Rows[i].b > 130 || picture.Rows[i].a == 0) continue;
        ++dark;
        columns += i % picture.Width;
    }
    ASSERT_GT(dark, picture.Rows.Count() / 20);
    EXPECT_NEAR(columns / dark / picture.Width, 0.5, 0.06);
}

TEST_F(ItemNoticesTest, CountAnOfferDownInWholeUnits) {
    constexpr int64_t End = 1'800'000'000;
    const auto load = StartProcessTask(AddressablePseudo::Instance()->LoadAssetAsync<Template>("OfferBanner"));
    RunUntil([&] { return !load.IsRunning(); });
    const Ref<OfferBanner> banner =
        Instantiate((*load.Result())->Root(), Manager->GetTransform())->GetComponent<OfferBanner>();
    constexpr struct {
        int64_t Left;
        const char* Text;
    } cases[] = {{47 * 3600, "1 d left"}, {59 * 60 + 59, "59 min left"}, {-59, "0 min left"}, {-60, "It is over"}};
    for (const auto& each : cases) {
        DateTimeUtil::SetServerTime(End - each.Left);
        banner->Show("", -1, End);
        EXPECT_EQ(FindObject<Label>("OfferBanner/TextTime")->GetText(), each.Text) << each.Left;
        EXPECT_EQ(FindObject<Label>("OfferBanner/TextCount")->GetText(), "");
    }
    banner->Show("", 2, OfferBanner::Endless);
    EXPECT_EQ(FindObject<Label>("OfferBanner/TextTime")->GetText(), "");
    EXPECT_EQ(FindObject<Label>("OfferBanner/TextCount")->GetText(), "2 left");
}

} // namespace
