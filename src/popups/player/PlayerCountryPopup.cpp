/*
 * Offers the countries in a dropdown and returns the chosen one. InitPopup builds mCountryList and
 * the names in the same order, so that the dropdown's value is also an index into the list, which
 * OK relies on. Only OK sets m_Chosen, so leaving in another way gives null.
 */
#include "popups/player/PlayerCountryPopup.h"

#include "assets/LocalizeManager.h"
#include "design/DesignTables.h"
#include "engine/text/Format.h"
#include "engine/text/Order.h"
#include "engine/ui/Dropdown.h"
#include "save/UserData.h"
#include "save/player/Player.h"
#include "ui/dialogs/PopupManager.h"

COMPONENT(PlayerCountryPopup, BASE(PopupBase), FIELD(mDropDown));

using Country = PlayerCountryPopup::Country;

static bool IsLast(const Country& country) { return country.id == PlayerCountryDatas::INDEX_OTHER; }

static Text NameOf(const Country& country) {
    const bool isJapanese = LocalizeManager::Language() == LANGUAGE::JAPANESE;
    return isJapanese ? Format("{0} ({1})", country.name_ja, country.name_en) : country.name_en;
}

Task<Shared<Country>> PlayerCountryPopup::Show() {
    const auto fill = [](const Ref<PlayerCountryPopup>& popup) { popup->InitPopup(); };
    const auto closed =
        co_await PopupManager::Instance()->ShowAndWait<PlayerCountryPopup>(PopupManager::CloseType::Back, fill);
    co_return closed ? closed->m_Chosen : nullptr;
}

Text PlayerCountryPopup::Present() {
    const Shared<PlayerCountryDatas> table = GetTables().mPlayerCountryDatas;
    const auto country = table ? table->datas.Get(Data::UserData::Instance()->mPlayer->Country) : nullptr;
    // The dash stands for a missing table as well as for a country that the table doesn't know.
    return country ? NameOf(*country) : Text("–");
}

void PlayerCountryPopup::InitPopup() {
    m_Chosen = nullptr;
    mCountryList = {};
    // The INDEX_OTHER entry is listed even if its display flag is off.
    if (const Shared<PlayerCountryDatas> table = GetTables().mPlayerCountryDatas)
        for (const auto& [id, country] : table->datas)
            if (country->display || IsLast(*country)) mCountryList.Add(country);
    mCountryList.Sort([](const auto& a, const auto& b) {
        // Puts INDEX_OTHER at the end. Compared with itself it gives false, as a sort requires.
        // The rest go by English name, in Japanese too.
        if (IsLast(*a) || IsLast(*b)) return !IsLast(*a);
        return ComesBefore(a->name_en.View(), b->name_en.View());
    });
    List<Text> names;
    // Stays 0 if the player's country isn't listed, which preselects the first entry.
    int32_t present = 0;
    for (const Shared<Country>& country : mCountryList) {
        // Read before the name is added, so the count is this country's index: with two names in
        // the list, the third gets 2.
        if (country->id == Data::UserData::Instance()->mPlayer->Country) present = names.Count();
        names.Add(NameOf(*country));
    }
    mDropDown->SetOptions(names);
    mDropDown->SetValueQuietly(present);
}

void PlayerCountryPopup::OK() {
    // With an empty list there is nothing to index, and the result is null as after a cancel.
    if (!mCountryList.IsEmpty()) m_Chosen = mCountryList[mDropDown->Value()];
    PopupBase::OK();
}
