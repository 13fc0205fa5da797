/*
 * Extends the board of cards with an event's texts, pictures and deadline, and with a scrolling
 * row for longer series. InitPopup must store m_Id, m_Today and m_Manifest before it calls the
 * base InitPopup, since that calls the overridden ShowDays, which reads the day and the manifest.
 * The base class later reaches the cards through FindCard, which looks in whichever layout
 * ShowDays has chosen. Pictures arrive through callbacks that compare their id with m_Id.
 */
#include "popups/items/LoginBonusIndividualPopup.h"

#include "assets/LocalizeManager.h"
#include "assets/ResManager.h"
#include "core/DateTimeUtil.h"
#include "core/StringUtils.h"
#include "design/events/Schedule.h"
#include "engine/draw/Sprite.h"
#include "engine/objects/Transform.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "events/LoginBonusSchedules.h"
#include "popups/items/LoginBonusIndividualHorizontalViewController.h"
#include "session/LoginBonusState.h"

COMPONENT(LoginBonusIndividualHorizontalViewController, BASE(ViewBaseController));
COMPONENT(LoginBonusIndividualPopup, BASE(LoginBonusCardsPopup), FIELD(TitleObject), FIELD(LimitTimeObject),
          FIELD(SpecialRewardBoard), FIELD(Friends), FIELD(TitleText), FIELD(LimitTimeText), FIELD(SpecialRewardText),
          FIELD(BgImageUp), FIELD(BgImageCenter), FIELD(BgImageDown), FIELD(PickUpImage), FIELD(PickUp),
          FIELD(ShortPlace), FIELD(LongPlace), FIELD(Row));

namespace {

using tavro_App_API::LoginBonusIndividualMaster, tavro_App_API::Schedule;

// An empty text hides the whole place around the label, such as its board, and not just the words.
void ShowText(const Ref<SceneObject>& place, const Ref<Label>& label, const Text& text) {
    place->SetActive(!text.IsEmpty());
    label->SetText(text);
}

} // namespace

Task<> LoginBonusIndividualPopup::Show(Text id, bool isReceiving) {
    const auto held = GetLoginBonus().mLoginBonusIndivualResponse;
    const auto* found = held ? held->Individual.Find([&](const auto& each) { return each.EventID == id; }) : nullptr;
    const Shared<Schedule> schedule = LoginBonusSchedules::Find(id);
    // Both the server's record and the schedule are needed. If either is missing, the task ends
    // without opening a dialog.
    if (!found || !schedule) co_return;
    const LoginBonusIndividualMaster bonus = *found;
    const auto fill = [=](const Ref<LoginBonusIndividualPopup>& popup) {
        popup->InitPopup(bonus, *schedule, isReceiving);
    };
    co_await PopupManager::Instance()->ShowAndWait<LoginBonusIndividualPopup>("IndividualUserLoginBonusPopup",
                                                                              PopupManager::CloseType::Close, fill);
}

void LoginBonusIndividualPopup::InitPopup(const LoginBonusIndividualMaster& bonus, const Schedule& schedule,
                                          bool isReceiving) {
    m_Id = bonus.EventID;
    m_Today = bonus.TotalLoginDay;
    m_Manifest = LoginBonusSchedules::ManifestOf(schedule);
    ShowText(TitleObject, TitleText, LocalizeManager::GetWording(m_Manifest.title));
    ShowText(SpecialRewardBoard, SpecialRewardText, LocalizeManager::GetWording(m_Manifest.imagetext));
    // All three backgrounds are hidden first, as only one is loaded below and another could still
    // show an earlier picture.
    for (const Ref<Image>& place : {BgImageUp, BgImageCenter, BgImageDown}) ShowPicture(place, "");
    // Anchor "0" means the upper image and "2" the lower one. Any other value, even an empty one,
    // takes the centre.
    ShowPicture(m_Manifest.bganchor == "0"   ? BgImageUp
                : m_Manifest.bganchor == "2" ? BgImageDown
                                             : BgImageCenter,
                m_Manifest.bg);
    ShowPicture(PickUpImage, m_Manifest.image);

    Series series{.Today = m_Today, .IsReceiving = isReceiving};
    series.Add(bonus.IndividualRecords);
    LoginBonusCardsPopup::InitPopup(series);
    // Sets the deadline at once instead of waiting for the next update.
    OnUpdate();
}

void LoginBonusIndividualPopup::ShowPicture(const Ref<Image>& place, const Text& name) {
    // The image stays hidden until its sprite has arrived, so an old picture can't be seen while
    // loading.
    place->GetSceneObject()->SetActive(false);
    if (name.IsEmpty()) return;
    const auto show = [this, place, id = m_Id](const Shared<Sprite>& picture) {
        if (id != m_Id) return; // the dialog shows another bonus meanwhile
        place->SetSprite(picture);
        place->GetSceneObject()->SetActive(true);
    };
    // For the id "abc" and the name "bg" the key is "HudLoginBonusAtlas_abc/bg".
    const Text atlas = m_Manifest.IsBeginner2() ? Text("HudAtlas") : "HudLoginBonusAtlas_" + m_Id;
    ResManager::Instance()->AddressableLoadAsset<Sprite>(atlas + "/" + name, {this, show},
                                                         ResManager::CachePriority::Scene);
}

void LoginBonusIndividualPopup::ShowDays(const List<Shared<LoginBonusDayData>>& days) {
    // With seven cards, seven days still fit on them, while eight switch to the row. The base
    // ShowDays then gets an empty list, which hides all cards.
    const bool isLong = days.Count() > Cards.Count();
    Row->GetSceneObject()->SetActive(isLong);
    PickUp->SetParent(isLong ? LongPlace : ShortPlace, false);
    Friends->SetActive(isLong || m_Manifest.image.IsEmpty());
    LoginBonusCardsPopup::ShowDays(isLong ? List<Shared<LoginBonusDayData>>::Empty() : days);
    // Cleared before the early return, so that a short series leaves no data from an earlier long
    // one in the row.
    Row->ClearData();
    if (!isLong) return;
    Row->AddDataList(days);
    Row->UpdateView();
    // On day 5 the position is 3, which is day 4 when the days run from 1 without gaps. Days 1 and
    // 2 both start at 0.
    Row->SetScrollPosition(std::max(m_Today - 2, 0)); // starts with yesterday
}

Ref<LoginBonusDay> LoginBonusIndividualPopup::FindCard(int32_t place) const {
    if (!Row->GetSceneObject()->IsActive()) return LoginBonusCardsPopup::FindCard(place);
    // A place without a cell gives null, and the base class then skips the card's animation or
    // highlight.
    const Ref<SceneObject> cell = Row->FindCell(place);
    return cell ? cell->GetComponent<LoginBonusDay>() : nullptr;
}

void LoginBonusIndividualPopup::OnUpdate() {
    const Shared<Schedule> schedule = LoginBonusSchedules::Find(m_Id);
    // A schedule that is no longer found counts as no time left. As this is worked out anew on
    // each update, the text changes by itself when BufferedAt passes.
    const int64_t left = schedule ? schedule->BufferedAt - DateTimeUtil::NowSeconds() : 0;
    const Text time = left > 0 ? DateTimeUtil::RemainTimeMsg(left).Message : Text("");
    ShowText(LimitTimeObject, LimitTimeText,
             !m_Manifest.IsLimitedTime() ? Text("")
             : left > 0 ? StringUtils::SafeFormat(LocalizeManager::GetWording("LOGINBONUSROOKIE_DEADLINE2"), time)
                        : LocalizeManager::GetWording("LOGINBONUSROOKIE_DEADLINE3"));
}
