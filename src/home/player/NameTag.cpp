/*
 * Keeps a name tag over another player's cat and handles taps on it or on the cat. Create loads
 * the template, and Init fills the tag and ties it to its Target. From then on OnUpdate keeps the
 * icon current and removes the tag once the cat is gone, while OnLateUpdate hides or places it and
 * moves it below other tags. A tap runs Act, which sends a present or opens the profile according
 * to mMode. Since the cat can vanish during a wait, Target is tested again before later steps use
 * it.
 */
#include "home/player/NameTag.h"

#include "analytics/FriendLogs.h"
#include "assets/AddressableKeyEnum.h"
#include "assets/LocalizeManager.h"
#include "assets/ResManager.h"
#include "core/RaisedFlag.h"
#include "core/extensions/SceneObjectExtensions.h"
#include "design/DesignTables.h"
#include "design/items/ItemHelper.h"
#include "design/stories/MasterQuestMemoryStoryData.h"
#include "engine/async/Wait.h"
#include "engine/draw/Camera.h"
#include "engine/frame/Time.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/RectTransform.h"
#include "engine/objects/Template.h"
#include "engine/text/Format.h"
#include "engine/tween/TransformTweens.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "home/HomeGame.h"
#include "home/items/GetReturnGift.h"
#include "home/player/HomeProfiles.h"
#include "island/IslandFocus.h"
#include "island/IslandGains.h"
#include "island/companions/AvatarFriendIslandController.h"
#include "save/UserData.h"
#include "save/analytics/ActiionLogSaves.h"
#include "social/FriendPresents.h"

#include <algorithm>
#include <cmath>

COMPONENT(NameTag, FIELD(Window), FIELD(TextName), FIELD(RirePowerText), FIELD(RirePowerBlock), FIELD(IconFriendRoot),
          FIELD(IconPresentRoot), FIELD(CrystalImage), FIELD(Delivery), FIELD(OffsetY), OPERATION(OnClick_Name));

using namespace Extensions;

void NameTag::Create(const Ref<AvatarFriendIslandController>& cat, bool isFriend) {
    if (!HomeGame::IsExist()) return;
    const auto make = [=](const Shared<Template>& original) {
        // The cat or the home may be gone by the time the template is loaded.
        if (!cat || !HomeGame::IsExist()) return;
        Instantiate(original->Get<NameTag>(), HomeGame::Instance()->TalkWindowMoveArea)->Init(cat, isFriend);
    };
    ResManager::Instance()->AddressableLoadAsset<Template>(AddressableKeyEnum::NameTag, {cat, make},
                                                           ResManager::CachePriority::Scene);
}

void NameTag::Init(const Ref<AvatarFriendIslandController>& cat, bool isFriend) {
    constexpr Color FriendColor{0.855f, 0.384f, 0.843f};
    GetTransform()->SetSiblingIndex(0); // below all speech bubbles
    Target = cat;
    IsFriend = isFriend;
    TextName->SetText(cat->Visitor().Name);
    // Measured after the text is set. A name that is 100 wide gets a window of 162, while the
    // height stays.
    Window->SetSize({TextName->Measure(Axis::Horizontal).Preferred + 62, Window->Size().y});
    if (isFriend) TextName->SetColor(FriendColor);
    SafeSetActive(RirePowerBlock, cat->Visitor().RirePower > 0);
    RirePowerText->SetText(Format("{0}", cat->Visitor().RirePower));
    ShowCrystal();
    // A tap on the cat does the same as a tap on the name.
    cat->OnTap.Set(this, &NameTag::OnClick_Name);
    ChooseMode();
    // Hides or places the tag at once, instead of leaving it where the template puts it until the
    // next late update.
    OnLateUpdate();
    // Needs the mode that ChooseMode has set: type is 1 if the tag offers a present, otherwise 0.
    if (isFriend)
        ActionLog::Send_visit_friend({.type = mMode == Mode::Present,
                                      ._friend_id = cat->Visitor().FriendID,
                                      .friends = Data::UserData::Instance()->mActionLogSaves->mEnableVisitFriendNum});
}

void NameTag::ShowCrystal() {
    const Shared<MasterQuestMemoryStoryData> table = GetTables().MasterQuestMemoryStoryMasterData;
    const int32_t shards = Target->Visitor().MemoryCrystalShardNum;
    const auto crystal = table ? table->GetCrystalData(table->GetLastCompleteCrystalId(shards)) : nullptr;
    // Without a table or a completed crystal, the image stays as the template has it.
    if (!crystal) return;
    const auto show = [this](const Shared<Sprite>& picture) {
        CrystalImage->SetSprite(picture);
        // If the picture couldn't be loaded, the image is hidden.
        CrystalImage->GetSceneObject()->SetActive(static_cast<bool>(picture));
    };
    ItemHelper::GetIconSprite({"HudAtlas", crystal->CrystalSprite}, {this, show});
}

// Switches one icon on and the other off. Strangers get Talk without a question to FriendPresents.
void NameTag::ChooseMode() {
    const bool gives = IsFriend && FriendPresents::IsEnableSendPresent(Target->Visitor().FriendID);
    mMode = gives ? Mode::Present : Mode::Talk;
    SafeSetActive(IconPresentRoot, gives);
    SafeSetActive(IconFriendRoot, !gives);
}

void NameTag::OnUpdate() {
    if (!Target) return Destroy(GetSceneObject());
    // During an action the icon is left alone, and SendPresent updates it when the present has
    // been sent.
    if (!isPlayingClickAction && IsFriend) ChooseMode(); // a friend can get another present on the next day
}

Vector3 NameTag::Head() const { return Target->GetTransform()->Position() + Vector3(0, OffsetY, 0); }

bool NameTag::IsShown() const {
    // OnLateUpdate relies on this test when it uses the camera.
    if (!IslandManager::HasInstance() || !IslandManager::Instance()->Camera) return false;
    const IslandFocus& focus = *IslandManager::Instance()->Focus;
    return Target->IsSeen() && focus.IsDispIcon3D() && focus.CheckCameraState(IslandFocus::CameraState::NORMAL) &&
           !focus.IsBehindCounters(Head());
}

void NameTag::OnLateUpdate() {
    if (!Target) return;
    const bool isShown = IsShown();
    // Switches the window and not the tag itself, whose updates must go on so that it can appear
    // again. Below ignores tags with a hidden window.
    if (Window->GetSceneObject()->IsActive() != isShown) Window->GetSceneObject()->SetActive(isShown);
    if (!isShown) return;
    const Ref<Canvas> canvas = GetSceneObject()->GetComponent<Canvas>(Search::Above);
    // From the world to the screen, and from there to the coordinates of the parent, in which all
    // tags are placed and compared.
    const Vector2 at =
        canvas->FromScreen(Vector2(IslandManager::Instance()->Camera->WorldToScreen(Head())), GetTransform()->Parent());
    constexpr float Pace = 300;
    // The tag glides to its new place instead of jumping: at 60 frames per second it moves up to 5
    // units per frame, so 82 units take about 0.27 seconds.
    const float step = Pace * Time::Delta();
    // The height before any shift, so that moving a tag doesn't change which one counts as higher.
    // Must be set before Below compares it.
    m_Height = at.y;
    m_Down += std::clamp(Below(at) - m_Down, -step, step);
    GetTransform()->SetLocalPosition({at.x, at.y - m_Down, 0});
}

// Goes through the neighbours once and pushes the tag under each higher one that it would cover.
// With at.y = 100 and a higher tag at 90, down becomes 100 - 90 + 72 = 82, which puts this tag at
// 18, exactly 72 below the other. Later neighbours are compared with that new place.
float NameTag::Below(Vector2 at) const {
    constexpr float Room = 72, Mark = 30; // including the points below the name, and the icon beside it
    float down = 0;
    for (const Ref<Transform>& each : GetTransform()->Parent()->Children()) {
        const Ref<NameTag> other = each->GetComponent<NameTag>();
        if (!other || other == this || !other->Window->GetSceneObject()->IsActive()) continue;
        // At equal heights the sibling index decides, so that one of the two gives way and not
        // both.
        const bool isHigher = other->m_Height != m_Height ? other->m_Height > m_Height
                                                          : each->SiblingIndex() < GetTransform()->SiblingIndex();
        const Vector3 place = each->LocalPosition();
        // Half of both widths and the icon: windows of 150 and 110 need 160 between their centres.
        const float wide = (other->Window->Size().x + Window->Size().x) / 2 + Mark;
        if (isHigher && std::abs(place.x - at.x) < wide && std::abs(place.y - (at.y - down)) < Room)
            down = at.y - place.y + Room;
    }
    // From 288 on, the shift is dropped entirely.
    return down < 4 * Room ? down : 0; // in a crowd the tag stays near its cat
}

void NameTag::OnClick_Name() {
    if (Target && !isPlayingClickAction) StartTask(this, Act());
}

Task<> NameTag::Act() {
    // Stays raised over all waits below, so further taps are ignored until the action ends.
    const RaisedFlag acting(isPlayingClickAction);
    if (mMode == Mode::Present) co_return co_await SendPresent();
    Target->CallTapReaction();
    // Runs on the home, since a visit destroys this tag.
    co_await StartTask(HomeGame::Instance(), HomeProfiles::ShowFriendInfo(Target->Visitor().FriendID));
}

Task<> NameTag::HandOver() {
    constexpr float Down = -120, FlightSeconds = 0.5f;
    const Ref<Transform> present = Delivery->GetTransform();
    // The last flight left the present 120 lower and at half its size.
    present->SetLocalPosition(Vector3::Zero);
    present->SetLocalScale(Vector3::One);
    Delivery->SetActive(true);
    // Isn't awaited, since it takes as long as the movement that is.
    TweenScale(present, 0.5f, FlightSeconds).SetEase(Ease::InQuad);
    co_await TweenLocalY(present, Down, FlightSeconds).SetEase(Ease::InBack);
    Delivery->SetActive(false);
}

Task<> NameTag::GetThanks() {
    constexpr float ThanksSeconds = 1.5f;
    co_await HandOver();
    // The cat may have left while the present was flying.
    if (!Target) co_return;
    Target->CallFriendTapReaction();
    Target->LetTalk(LocalizeManager::GetWording("FRIEND_PRESENT_THANK_YOU"), ThanksSeconds);
    // Keeps the caller waiting as long as the speech bubble is meant to last.
    co_await Seconds(ThanksSeconds);
}

Task<> NameTag::SendPresent() {
    // Tested before sending, so no present is spent while the cat can't react to it.
    if (!Target->IsEnableTapTalkAndReaction()) co_return;
    const FriendPresents::Sent sent =
        co_await FriendPresents::Send(Target->Visitor().FriendID, FriendPresents::Place::Island);
    if (!sent.IsSent || !Target) co_return;
    // Changes the icon right away, since OnUpdate leaves it alone until the action is over.
    ChooseMode();
    { // the counters are updated when the player sees the reward
        // Ends with this block, so the reward is released just before it is shown. Without a
        // reward, 0 of item 0 is held.
        const IslandGains::OnItsWay held(sent.Reward ? sent.Reward->itemId : 0, sent.Reward ? sent.Reward->num : 0);
        co_await GetThanks();
    }
    if (sent.Reward) co_await GetReturnGift::Show(Target, *sent.Reward);
    // Ends the reaction that GetThanks has started.
    if (Target) Target->EndFriendTapReaction();
}
