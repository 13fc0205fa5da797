/*
 * Plays one dig at a ruin, from the press of the button to the prizes, and reports how it ended.
 * Show hands the Site to a dialog and waits until it closes. Dig asks the server, changes the
 * shared rules, runs the marker's gauge, lets the prizes pop out, and calls Celebrate if the ruin
 * is finished. The marker and the field belong to the screen behind and are animated from here.
 * Close does nothing while m_IsDigging is raised, so the coroutines end the dialog through
 * PopupBase.
 */
#include "events/search/SearchEventMiningPopup.h"

#include "assets/AddressableKeyEnum.h"
#include "assets/LocalizeManager.h"
#include "assets/SoundManager.h"
#include "core/RaisedFlag.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/RectTransform.h"
#include "engine/text/Format.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/values/Random.h"
#include "events/frame/EventItems.h"
#include "events/search/Ruins.h"
#include "events/search/SearchEventField.h"
#include "events/search/SearchEventMiningReward.h"
#include "events/search/SearchEventRuins.h"
#include "server/ApiRequest.h"
#include "server/records/ContestRecords.h"
#include "session/ServiceState.h"
#include "ui/buttons/TavroButton.h"
#include "ui/dialogs/CommonPopup.h"
#include "ui/dialogs/NetworkErrorPopup.h"

#include <cmath>

using namespace tavro_App_API;

COMPONENT(SearchEventMiningPopup, BASE(PopupBase), FIELD(miningButton), FIELD(getCompleteRewardButton),
          FIELD(closeButton), FIELD(HpGaugeFillImage), FIELD(Icon), FIELD(SearchItemCountText), FIELD(HpText),
          FIELD(DamageText), FIELD(HpGaugeOutlineImage), FIELD(TitleBoard), FIELD(Hint), FIELD(Petals),
          FIELD(rewardRoot), FIELD(miningRewardTemplate), FIELD(innerRadius), FIELD(outerRadius),
          OPERATION(OnClickUsePickaxe), OPERATION(OnClickGetCompleteReward));

static constexpr float SwingSeconds = 0.9f; // until the pickaxe hits

// The result is read after the dialog has closed. Fill sets it to Done, and only a press without
// pickaxes changes it. If no dialog comes back, the result is Done as well.
Task<SearchEventMiningPopup::Left> SearchEventMiningPopup::Show(Site site) {
    const auto fill = [site](const Ref<SearchEventMiningPopup>& popup) {
        popup->m_Site = site;
        popup->Fill();
    };
    const auto closed =
        co_await PopupManager::Instance()->ShowAndWait<SearchEventMiningPopup>(PopupManager::CloseType::Back, fill);
    co_return closed ? closed->m_Left : Left::Done;
}

void SearchEventMiningPopup::Open(bool autoLock, bool muteSe) {
    PopupBase::Open(autoLock, muteSe);
    // A ruin finished by friends has no visible button for digging, so its dig starts by itself.
    // This needs m_Site, which Fill must have set before.
    if (m_Site.IsDoneByFriends) StartTask(this, OrClose(Dig()));
}

void SearchEventMiningPopup::Fill() {
    m_Left = Left::Done;
    m_IsDigging = m_IsOpened = false;
    // Removes the prizes of an earlier dig. The template must not be a child of rewardRoot, as it
    // would be destroyed here and is still needed.
    for (const Ref<Transform>& old : rewardRoot->Children()) Destroy(old->GetSceneObject());
    miningRewardTemplate->GetSceneObject()->SetActive(false);
    getCompleteRewardButton->GetSceneObject()->SetActive(false);
    for (const Ref<SceneObject>& part : {TitleBoard, Petals}) part->SetActive(false);
    HpGaugeOutlineImage->SetActive(true);
    closeButton->GetSceneObject()->SetActive(true);
    miningButton->GetSceneObject()->SetActive(!m_Site.IsDoneByFriends);
    Hint->SetActive(!m_Site.IsDoneByFriends);
    DamageText->SetText("");
    const int32_t use = m_Site.Rules->Needs(m_Site.Marker->Id());
    SearchItemCountText->SetText(use > 0 ? Format("x{0}", use) : Text());
    ShowUse();
}

// The gauge has the same parts as the disc on the map, in another shape.
void SearchEventMiningPopup::ShowUse() {
    const int32_t shown = m_Site.Marker->ShownDamage(), most = m_Site.Rules->Row(m_Site.Marker->Id()).MaxHp;
    // The count comes from the marker, not from the rules, so the dialog follows the marker's
    // running animation. The lower bound of 1 prevents a division by zero.
    HpGaugeFillImage->SetFillAmount(static_cast<float>(shown) / static_cast<float>(std::max(most, 1)));
    HpText->SetText(Format("{0}/{1}", shown, most));
}

void SearchEventMiningPopup::OnUpdate() {
    if (m_Site.Marker) ShowUse();
}

void SearchEventMiningPopup::Close(bool muteSe) {
    // This also blocks the back key during a dig, so that the dialog can't vanish between the
    // request and the prizes.
    if (!m_IsDigging) PopupBase::Close(muteSe);
}

void SearchEventMiningPopup::PushBackKey() {
    // This button is visible only in Celebrate, when Close is still blocked. The back key
    // therefore has to count as a press of it, or it would do nothing.
    if (getCompleteRewardButton->GetSceneObject()->IsActive()) OnClickGetCompleteReward();
    else PopupBase::PushBackKey();
}

void SearchEventMiningPopup::OnClickUsePickaxe() {
    if (m_IsDigging || !IsPlayable()) return;
    if (m_Site.Rules->Pickaxes() > 0) {
        StartTask(this, OrClose(Dig()));
        return;
    }
    // The caller reads this after closing and then offers ways to get more pickaxes.
    m_Left = Left::NoPickaxes;
    PopupBase::Close(false);
}

// Returns the share of the ruin that is still covered, by the rules and not by the gauge: damage
// of 30 out of 120 gives 0.75.
float SearchEventMiningPopup::Left_() const {
    const int32_t id = m_Site.Marker->Id(), most = std::max(m_Site.Rules->Row(id).MaxHp, 1);
    return 1 - static_cast<float>(m_Site.Rules->Damage(id)) / static_cast<float>(most);
}

Task<> SearchEventMiningPopup::Dig() {
    // Friends have already paid for a ruin that they finished, so it costs nothing and goes
    // through Finish without a request.
    const int32_t id = m_Site.Marker->Id(), use = m_Site.IsDoneByFriends ? 0 : m_Site.Rules->Needs(id);
    const RaisedFlag digging(m_IsDigging);
    for (const Ref<TavroButton>& button : {miningButton, closeButton}) button->GetSceneObject()->SetActive(false);
    Hint->SetActive(false);
    Ruins::Find find;
    if (use > 0) {
        // The rules are changed only after the server has answered. Offline there is no answer, so
        // a dig that costs pickaxes ends in Refuse.
        const auto answer = GetService().OfflineMode
                                ? nullptr
                                : co_await ApiRequest::PostSearchEventDig.Ask(
                                      {.Count = use, .EventID = ToText(m_Site.EventId), .UnexploredID = id},
                                      {.Mute = true, .ShowConnect = true});
        if (!answer) co_return co_await Refuse();
        find = m_Site.Rules->Dig(id, use);
    } else {
        find = m_Site.Rules->Finish(id);
    }
    m_Site.Field->MyAvatarAnimationPlay(use > 0 ? "SearchEvent_mewkin_pickel" : "dance");
    // Must be computed before the gauge starts to move. With 40 on the marker and 55 in the rules,
    // the text is "+15"; without a difference it stays empty.
    const int32_t more = m_Site.Rules->Damage(id) - m_Site.Marker->ShownDamage();
    DamageText->SetText(more > 0 ? Format("+{0}", more) : Text());
    m_Site.Marker->HpGaugeUpdate(m_Site.Rules->Damage(id), 3, SwingSeconds);
    // The quilt and the prizes wait for the hit of the pickaxe.
    co_await Seconds(SwingSeconds);
    m_Site.Field->LiftQuilt(id, Left_());
    co_await PopOut(find.Dug);
    // The prizes may land before the gauge stops. The wait also ends if the marker is gone, since
    // it would otherwise have nothing to ask.
    co_await Until([marker = m_Site.Marker] { return !marker || !marker->IsGaugeAnimationPlaying(); });
    DamageText->SetText("");
    co_await EventItems::Show(find.Dug, LocalizeManager::GetWording("SEASONPASS_REWARD_GET_TITLE"), find.Held);
    for (const Ref<Transform>& old : rewardRoot->Children()) Destroy(old->GetSceneObject());
    if (find.IsDone) co_await Celebrate(find.Held);
    // The flag is still raised here, so the dialog's own Close would refuse.
    PopupBase::Close(true);
}

// The server has refused the dig, so the ruin is unchanged.
Task<> SearchEventMiningPopup::Refuse() {
    // A missing answer doesn't tell the reason, so the rules decide whether the player reads that
    // the event is over or that the connection failed.
    if (m_Site.Rules->IsOver())
        co_await CommonPopup::Ask("CommonPopupMini", CommonPopup::ButtonType::Ok,
                                  LocalizeManager::GetWording("COMMON_ITEM_USELIMIT_EXPIRE_TITLE"),
                                  LocalizeManager::GetWording("COMMON_OUTOFTERM"));
    else co_await NetworkErrorPopup::Tell();
    PopupBase::Close(true);
}

Task<> SearchEventMiningPopup::PopOut(List<WinEntry> found) {
    constexpr float Pace = 0.1f, Wide = 900, High = 430, Edge = 120;
    const float half = rewardRoot->Parent()->AsRect()->Size().x / 2;
    // With half a width of 500 and an outer radius of 0.7, this is (500 - 120) / 0.7, about 543.
    // The farthest prize then lands 380 from the middle, which is 120 short of the edge.
    const float wide = std::min(Wide, (half - Edge) / outerRadius); // keeps the prizes within the window
    Task<> last;
    List<Vector2> taken;
    for (const WinEntry& prize : found) {
        const Vector2 to = FreePoint(taken);
        taken.Add(to);
        const Ref<SearchEventMiningReward> reward = Instantiate(miningRewardTemplate, rewardRoot);
        reward->GetSceneObject()->SetActive(true);
        last = StartTask(reward, reward->PopOut(prize, {to.x * wide, to.y * High}));
        co_await Seconds(Pace);
    }
    // Waiting for the last prize is enough, because each flight takes equally long and the last
    // one started latest.
    co_await Until([last] { return !last.IsRunning(); });
}

// The player already has the content, and may watch as long as they like before opening it.
Task<> SearchEventMiningPopup::Celebrate(List<WinEntry> held) {
    const int32_t id = m_Site.Marker->Id();
    m_Site.Marker->SetState(SearchEventRuins::State::Complete);
    HpGaugeOutlineImage->SetActive(false);
    co_await m_Site.Field->WakeUp(id);
    m_Site.Field->MyAvatarAnimationPlay("dance");
    for (const Ref<SceneObject>& part : {TitleBoard, Petals}) part->SetActive(true);
    getCompleteRewardButton->GetSceneObject()->SetActive(true);
    SoundManager::Instance()->Play(AddressableKeyEnum::RC_SE_413, {.Priority = 127});
    // Set by the button or by the back key. Fill has cleared it, so a press from an earlier dig
    // doesn't count.
    co_await Until([this] { return m_IsOpened; });
    getCompleteRewardButton->GetSceneObject()->SetActive(false);
    co_await EventItems::Show(held, LocalizeManager::GetWording("SEASONPASS_REWARD_GET_TITLE"));
    m_Site.Marker->SetState(SearchEventRuins::State::Completed);
}

// Returns the point that is farthest from the others, out of several random ones.
Vector2 SearchEventMiningPopup::FreePoint(const List<Vector2>& taken) const {
    constexpr int Tries = 12;
    Vector2 best;
    float room = -1;
    for (int i = 0; i < Tries; ++i) {
        const Vector2 point = GenerateRandomPointInDonut(innerRadius, outerRadius);
        // Larger than the distance between two points with the default radii. For the first prize
        // each try scores 10, so the first point is kept, as later ones must be strictly better.
        float nearest = 10;
        for (const Vector2 other : taken) nearest = std::min(nearest, (point - other).Length());
        if (nearest <= room) continue;
        room = nearest;
        best = point;
    }
    return best;
}

Vector2 SearchEventMiningPopup::GenerateRandomPointInDonut(float innerRadius, float outerRadius) {
    constexpr float Pi = 3.14159265f;
    // Runs from -30 to 210 degrees, which leaves out the 120 degrees around the bottom.
    const float angle = Random::Range(0.0f, Pi * 4 / 3) - Pi / 6;
    // The root of an evenly drawn square spreads the points evenly over the area. With radii 0.3
    // and 0.7, the middle draw of 0.29 gives 0.54; drawing the radius directly would crowd the
    // points near the inner edge.
    const float far = std::sqrt(Random::Range(innerRadius * innerRadius, outerRadius * outerRadius));
    const bool isLow = angle < 0 || angle > Pi * 3 / 4;
    return {far * std::cos(angle), far * std::sin(angle) * (isLow ? 0.5f : 1)};
}
