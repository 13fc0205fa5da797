/*
 * Offers the daily calendar and the open individual bonuses as buttons, and returns the id of the
 * chosen one. InitPopup rebuilds the buttons from FindIndividual at each opening. A tap stores its
 * id in m_Chosen before closing, and Show reads it afterwards, so closing without a choice gives
 * an empty text.
 */
#include "popups/items/LoginBonusListPopup.h"

#include "assets/LocalizeManager.h"
#include "core/define/Common.h"
#include "design/events/LoginBonusIndividualManifest.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/Transform.h"
#include "engine/ui/Label.h"
#include "events/LoginBonusSchedules.h"
#include "server/records/LoginBonusRecords.h"
#include "session/LoginBonusState.h"
#include "ui/buttons/TavroButton.h"

COMPONENT(LoginBonusListPopup, BASE(PopupBase), FIELD(ItemRoot), FIELD(Item));

List<Text> LoginBonusListPopup::FindIndividual() {
    auto ids = List<Text>::Empty();
    const auto held = GetLoginBonus().mLoginBonusIndivualResponse;
    if (!held) return ids;
    // With seven records, a bonus is listed up to day 6 and no longer from day 7. The schedule is
    // required because InitPopup dereferences the result of Find for each id.
    for (const tavro_App_API::LoginBonusIndividualMaster& bonus : held->Individual)
        if (bonus.EventID != Define::Common::BEGINNER_LOGINBONUS_AGAIN_ID &&
            bonus.TotalLoginDay < bonus.IndividualRecords.Count() && LoginBonusSchedules::Find(bonus.EventID))
            ids.Add(bonus.EventID);
    return ids;
}

Task<Text> LoginBonusListPopup::Show() {
    const auto fill = [](const Ref<LoginBonusListPopup>& popup) { popup->InitPopup(); };
    const auto closed =
        co_await PopupManager::Instance()->ShowAndWait<LoginBonusListPopup>(PopupManager::CloseType::Close, fill);
    co_return closed ? closed->m_Chosen : Text("");
}

void LoginBonusListPopup::InitPopup() {
    m_Chosen = "";
    for (const Ref<TavroButton>& old : std::exchange(m_Items, {}))
        if (old) Destroy(old->GetSceneObject());
    const auto add = [&](const Text& id, const Text& title) {
        const Ref<TavroButton> item = m_Items.Add(Instantiate(Item, ItemRoot));
        item->GetTransform()->Find("Text")->GetComponent<Label>()->SetText(LocalizeManager::GetWording(title));
        // The id is captured by value, as the tap comes after InitPopup has returned and its list
        // is gone.
        item->OnClick.Set(this, [this, id] {
            if (m_Chosen.IsEmpty()) m_Chosen = id; // only the first tap counts
            Close();
        });
    };
    add(Daily, "LOGINBONUSDAILY_TITLE");
    for (const Text& id : FindIndividual())
        add(id, LoginBonusSchedules::ManifestOf(*LoginBonusSchedules::Find(id)).title);
}
