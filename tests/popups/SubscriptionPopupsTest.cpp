/*
 * Drives the subscription's legal, offer and month-list dialogs by pressing their buttons and
 * reading their labels, and checks the text that tells subscribers how long they have it. Each
 * dialog runs as a task, whose result can be read once a button has ended it. What a dialog shows
 * depends on shared state, such as the VIP record in the user data, the setting manifest and the
 * settings file, so the tests set these before they open the dialog concerned.
 */
#include "../server/ServerTest.h"
#include "../ui/PopupTest.h"
#include "core/hooks/PlayerHooks.h"
#include "core/hooks/TextHooks.h"
#include "design/DesignTables.h"
#include "design/events/SettingManifest.h"
#include "engine/files/Files.h"
#include "engine/objects/Scene.h"
#include "engine/ui/Label.h"
#include "popups/shop/OfferVipPopup.h"
#include "popups/shop/SubscriptionLegalPopup.h"
#include "popups/shop/SubscriptionState.h"
#include "popups/shop/VipAllCrashPopup.h"
#include "save/shop/ShopVip.h"
#include "shop/ShopManager.h"
#include "shop/sales/SaleLists.h"

namespace {

// Tests the subscription's dialogs, with the pages of the game server.
struct SubscriptionPopupsTest : WithPopups<ServerTest> {
    SubscriptionPopupsTest() {
        // Sends lookups of wording through LocalizeManager, so that the tests see the wording it
        // has loaded.
        TextHooks::GetWording = [](const Text& key) { return LocalizeManager::GetWording(key); };
        // Anchors at the two opposite corners and no extra size make the popups' root fill its
        // parent.
        RectTransform& place = *Manager->GetTransform()->AsRect();
        place.SetAnchorMin({0, 0});
        place.SetAnchorMax({1, 1});
        place.SetSizeDelta({0, 0});
    }

    // Builds a new sale item with its own SaleInfo on each call, so counts kept for the player in
    // one item don't carry over to the next.
    static Shared<SaleItem> Pass() {
        const auto setting = New<SaleSettingDatas::SaleSettingData>();
        setting->offerid = setting->shopid = 5000;
        setting->specialofferid = setting->limit = setting->duration = -1;
        return SaleLists::CreateSaleItem(setting, New<Data::User::Shop::SaleInfo>());
    }
    static Text TextOf(const char* path) { return FindObject<Label>(path)->GetText(); }
    bool Answer(const StartedTask<bool>& asked, const char* button) {
        Press(button);
        // The press only sets the closing off; the result is there once the task has ended.
        Await([&] { return !asked.IsRunning(); });
        return *asked.Result();
    }
};

bool IsThere(const char* name) { return static_cast<bool>(Scenes::Find(name)); }

TEST_F(SubscriptionPopupsTest, ShowsTheTermsBeforeThePlayerPays) {
    GetTables().mSettingManifest = New<SettingManifest>();
    GetTables().mSettingManifest->showVipFreeTrial = 1;
    const auto asked = WithPopups::Ask(SubscriptionLegalPopup::Show(Pass()));
    // The terms come in after the dialog has opened, so the test waits for a phrase from them
    // before it looks further or presses Buy.
    Await([] { return TextOf("SubscriptionLegalPopup/Terms").Contains("30 days"); });
    EXPECT_TRUE(IsThere("FreeImage"));
    EXPECT_TRUE(Answer(asked, "SubscriptionLegalPopup/Buy"));

    // Changed before the second Show, since the picture for the free trial depends on this flag:
    // there with 1, absent with 0.
    GetTables().mSettingManifest->showVipFreeTrial = 0;
    const auto again = WithPopups::Ask(SubscriptionLegalPopup::Show(Pass()));
    EXPECT_FALSE(IsThere("FreeImage"));
    EXPECT_FALSE(Answer(again, "SubscriptionLegalPopup/Cancel"));
}

TEST_F(SubscriptionPopupsTest, TellsSubscribersHowLongTheyHaveIt) {
    const auto vip = Data::UserData::Instance()->mShop->VIP();
    vip->purchase->purchasetime = 1'766'700'300; // 2025-12-25 22:05 UTC
    // 30 days of 86,400 seconds: from Dec. 25, 22:05 this leads to Jan. 24 at the same time of
    // day, as both texts below say.
    vip->purchase->expiretime = vip->purchase->purchasetime + 30 * 86'400;
    vip->purchase->count = 2;
    constexpr std::pair<LANGUAGE, const char*> Cases[] = {
        {LANGUAGE::ENGLISH, "Month 2, bought on Dec. 25, 2025, 22:05.\nIt goes on until Jan. 24, 2026, 22:05."},
        {LANGUAGE::GERMAN, "Monat 2, gekauft am 25.12.2025, 22:05.\nEs läuft bis 24.1.2026, 22:05."},
    };
    for (const auto& [language, text] : Cases) {
        // The hook outlives this round of the loop, so it holds a copy of the language.
        PlayerHooks::PlayerLanguage = [language] { return Nullable<LANGUAGE>(language); };
        LocalizeManager::SetLanguage("");
        LocalizeManager::LoadWording();
        // Loading goes on after the call returns, and the text can be compared only when the new
        // wording is there.
        Await([] { return LocalizeManager::IsLoaded(); });
        EXPECT_EQ(SubscriptionState::UntilWhen(), Text(text));
    }
}

TEST_F(SubscriptionPopupsTest, SellsNothingToThoseWhoOnlyRead) {
    const auto asked = WithPopups::Ask(SubscriptionLegalPopup::Show());
    EXPECT_FALSE(IsThere("BuyBtnBlock"));
    EXPECT_FALSE(Answer(asked, "SubscriptionLegalPopup/Close"));
}

// The player can't accept terms that they can't read, so the dialog closes.
TEST_F(SubscriptionPopupsTest, ClosesWhereTheTermsCantBeRead) {
    const Text file = Folders::Temporary() + "/settings.ini";
    // Puts another address in front of the content root, so that fetching the terms fails. The
    // file has to be loaded again for this to count.
    Files::Write(file, Files::ReadText(file).Replace("ContentRoot = ", "ContentRoot = http://127.0.0.1:1/"));
    Settings::Load(file);
    const auto asked = WithPopups::Ask(SubscriptionLegalPopup::Show(Pass()));
    // The error comes up over the legal dialog, and its button can be pressed only when it is
    // playable.
    Await(
        [&] { return Manager->CurrentPopup()->Id() == "NetworkErrorPopup" && Manager->CurrentPopup()->IsPlayable(); });
    // The button belongs to the error dialog, but the awaited task is the legal dialog's:
    // confirming the error must end that one too, with false.
    EXPECT_FALSE(Answer(asked, "NetworkErrorPopup/Ok"));
}

TEST_F(SubscriptionPopupsTest, OffersItInOtherWordsToThoseWhoHadIt) {
    const auto vip = Data::UserData::Instance()->mShop->VIP();
    // With 0 months the player sees BannerA and closes the offer, which gives NONE; with 2 months
    // it is BannerB, and buying gives BUY.
    for (const int32_t months : {0, 2}) {
        vip->purchase->count = months;
        // Cleared in each round, so that a value above 0 further down can only come from this
        // showing.
        vip->showoffertime = 0;
        const auto sale = Pass();
        const auto asked = WithPopups::Ask(OfferVipPopup::Show(sale));
        EXPECT_EQ(IsThere("BannerA"), months == 0);
        EXPECT_EQ(IsThere("BannerB"), months > 0);
        EXPECT_EQ(sale->mPlayerSaleInfo->popcount, 1);
        EXPECT_GT(vip->showoffertime, 0);
        Press(months > 0 ? "OfferVipPopup/Buy" : "OfferVipPopup/Close");
        Await([&] { return !asked.IsRunning(); });
        using enum OfferVipPopup::SelectedItem;
        EXPECT_EQ(*asked.Result(), months > 0 ? BUY : NONE);
    }
}

// The list must not contain lines from the last time.
TEST_F(SubscriptionPopupsTest, ListsMonthsThatCameAtOnce) {
    // Last is the newest month and Months how many came at once: 5 and 3 stand for months 3, 4 and
    // 5. Taller is what the dialog adds to its height of 560, here 104, which makes 664.
    constexpr struct {
        int32_t Last, Months;
        float Taller;
    } Cases[] = {{5, 1, 0}, {5, 3, 104}, {9, 6, 208}, {2, 2, 104}};
    // The last case has two lines and follows one with six, so lines left over from before would
    // show up in the count.
    for (const auto& each : Cases) {
        const auto shown = StartProcessTask(VipAllCrashPopup::Show(each.Last, each.Months));
        Await([&] { return Manager->CurrentPopup() && Manager->CurrentPopup()->IsPlayable(); });
        const Ref<SceneObject> dialog = Manager->CurrentPopup()->GetSceneObject();
        List<Text> lines;
        for (const Ref<Label>& line : dialog->GetComponents<Label>(Search::Below, false))
            if (line->GetText().Contains("of month")) lines.Add(line->GetText());
        ASSERT_EQ(lines.Count(), each.Months);
        // The space after the number keeps month 1 from matching month 10 or 12.
        EXPECT_TRUE(lines[0].Contains(Format("month {0} ", each.Last - each.Months + 1)));
        EXPECT_TRUE(lines.Last().Contains(Format("month {0} ", each.Last)));
        EXPECT_EQ(dialog->GetRect()->SizeDelta().y, 560 + each.Taller);
        Press("VipAllCrashPopup/Close");
        Await([&] { return !shown.IsRunning(); });
    }
}

} // namespace
