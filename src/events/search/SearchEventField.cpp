/*
 * Draws the map of the digging event: the cats around the ruins, the view, and the animations of
 * the ruins. Initialize() distributes the player and the friends from the server's answer among
 * the ruins and hides cats that no longer have a place. Cats are kept by friend id, and a set of
 * dug ruins decides which of them swing a pickaxe. The camera methods set a goal and a zoom; in
 * each frame, OnUpdate() moves the view towards the goal and applies the zoom. Ruins are numbered
 * from 1.
 */
#include "events/search/SearchEventField.h"

#include "assets/ODRManager.h"
#include "characters/AvatarController.h"
#include "core/define/Common.h"
#include "core/extensions/SceneObjectExtensions.h"
#include "design/companions/VisitMyMewkinData.h"
#include "engine/anim/Animator.h"
#include "engine/describe/Json.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Display.h"
#include "engine/frame/Time.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/Template.h"
#include "engine/text/Format.h"
#include "engine/tween/TransformTweens.h"
#include "engine/tween/ValueMotion.h"
#include "engine/values/Random.h"
#include "events/search/SearchEventNameTag.h"
#include "save/UserData.h"
#include "save/companions/DressUp.h"
#include "save/player/Player.h"
#include "save/puzzle/RirePower.h"

COMPONENT(SearchEventField, FIELD(ruinsPositionList), FIELD(poolPosition), FIELD(Sleeper), FIELD(Eye),
          FIELD(avatarTemplate), FIELD(nameTagTemplate));

namespace {

constexpr float Far = 45;                         // from the camera
// MapSize() satisfies both: an aspect of 0.5 needs a half height of 13.4 to fit the width, while
// at 1.5 the 5.9 suffice.
constexpr float HalfHeight = 5.9f, HalfWidth = 6.7f; // the smallest visible area
constexpr float NearZoom = 0.64f;
// Reach limits the visible edge to the left and right; Front and Back limit the view's centre in
// depth.
constexpr float Reach = 11.5f, Front = 1.6f, Back = 5.6f; // the limits of the view
constexpr Vector3 Middle{0, 0.8f, 3.4f};

const char* const Digging = "SearchEvent_mewkin_pickel_Idle";

} // namespace

// Assigns users to the slots around a ruin. The first slot used depends on the ruin, so that the
// gaps differ: user i of ruin 2 goes to slot (2 + i) % Slots. The player, if given, takes slot 0.
// Whoever stood there moves to the slot of the player's own entry in the list or, if there is
// room, to the next free one; without room, that user is dropped. The pointers refer to users and
// own, which must outlive the result.
std::array<const SearchEventField::User*, SearchEventField::Slots> SearchEventField::Place(int32_t ruin,
                                                                                           const List<User>& users,
                                                                                           int32_t most,
                                                                                           const User* own) {
    std::array<const User*, Slots> places{};
    const int32_t shown = std::min({users.Count(), most, Slots});
    for (int32_t i = 0; i < shown; ++i) places[static_cast<size_t>((ruin + i) % Slots)] = &users[i];
    if (!own) return places;
    auto at = std::ranges::find_if(places, [&](const User* user) { return user && user->FriendID == own->FriendID; });
    // The player comes last and gets this place.
    if (at == places.end() && shown < std::min(most, Slots)) at = places.begin() + (ruin + shown) % Slots;
    if (at != places.end()) std::swap(*at, places.front());
    places.front() = own;
    return places;
}

// Numbers outside the range lead to the first or the last ruin.
Ref<Transform> SearchEventField::RuinAt(int32_t ruin) const {
    return ruinsPositionList[std::clamp(ruin, 1, ruinsPositionList.Count()) - 1];
}

// A part under the statue takes precedence over one directly at the ruin. Returns null if neither
// exists, so callers must check the result.
Ref<Transform> SearchEventField::PartOf(int32_t ruin, const char* name) const {
    const Ref<Transform> at = RuinAt(ruin), statue = at->Find("Statue");
    const Ref<Transform> part = statue ? statue->Find(name) : nullptr;
    return part ? part : at->Find(name);
}

// --- The cats

void SearchEventField::Initialize(int32_t myDigNo, const Shared<Answer>& answer, const Ref<Transform>& nameTagRoot) {
    const Data::UserData& save = *Data::UserData::Instance();
    const int32_t most = ODRManager::IsExist() ? ODRManager::Instance()->GetShowFriendAvatarNum() : Slots;
    const User own{.MewkinData = Json::Write(VisitMyMewkinData::OfPlayer()),
                   .AppVersion = Define::Common::Ver,
                   .FriendID = save.mPlayer->FriendCode,
                   .Name = save.mPlayer->UserName,
                   .RirePower = save.RirePower->TotalCurrentPoint()};
    if (myDigNo < 1 || myDigNo > ruinsPositionList.Count()) myDigNo = 1;
    // Starts with the ids of all known cats; whoever gets a place is removed, and the rest are
    // hidden below.
    List<Text> away = m_Diggers.Keys();
    for (int32_t ruin = 1; ruin <= ruinsPositionList.Count(); ++ruin) {
        List<User> users = List<User>::Empty();
        if (answer && !answer->Unexplored.IsAbsent())
            for (const auto& entry : answer->Unexplored)
                if (entry.UnexploredID == ruin && !entry.UserInfo.IsAbsent()) users.AddAll(entry.UserInfo);
        const auto places = Place(ruin, users, most, ruin == myDigNo ? &own : nullptr);
        for (size_t slot = 0; slot < places.size(); ++slot) {
            const User* user = places[slot];
            // The server may list the player at another ruin. Such an entry is skipped, so that
            // the player's cat appears only at myDigNo. Comparing addresses tells it from the
            // entry made above.
            if (!user || (user->FriendID == own.FriendID && user != &own)) continue;
            Stand(*user, ruin, static_cast<int32_t>(slot), user == &own, nameTagRoot);
            away.Remove(user->FriendID);
        }
    }
    for (const Text& id : away) {
        Digger& digger = m_Diggers[id];
        digger.Ruin = 0;
        digger.Cat->HideMewkin();
        digger.Cat->GetTransform()->SetParent(poolPosition, false);
        if (digger.Tag) digger.Tag->GetSceneObject()->SetActive(false);
    }
}

void SearchEventField::Stand(const User& user, int32_t ruin, int32_t slot, bool isOwn,
                             const Ref<Transform>& nameTagRoot) {
    const Ref<Transform> at = RuinAt(ruin)->Find(Format("{0:D2}", slot));
    if (!at) return;
    Digger& digger = m_Diggers.GetOrAdd(user.FriendID);
    if (!digger.Cat) {
        if (!avatarTemplate) return;
        digger.Cat = Instantiate(avatarTemplate->Root(), at)->GetComponent<AvatarController>(Search::Below);
        if (isOwn) digger.Cat->IsPlayersOwn = true;
    }
    // A busy cat keeps its old look. Outfit then stays unchanged too, so the next call tries
    // again.
    if (digger.Outfit != user.MewkinData && !digger.Cat->IsBusy()) {
        digger.Outfit = user.MewkinData;
        digger.Cat->Setup(*VisitMyMewkinData::FromJson(user.MewkinData)->GetDressUpSaveData());
    }
    const Ref<Transform> body = digger.Cat->GetTransform()->Parent();
    body->SetParent(at, false);
    body->SetLocalPosition(Vector3::Zero);
    const Vector3 way = -at->LocalPosition(); // towards the ruin, turned slightly to the viewer
    // 57.29578 converts radians to degrees. For a slot at x 2, z 3, the angle is about -165°
    // instead of the -146° that would face the ruin exactly.
    body->SetLocalEulerAngles({0, std::atan2(way.x, way.z - 4.5f) * 57.29578f, 0});
    digger.Ruin = ruin;
    digger.Cat->ShowMewkin();
    if (!digger.Tag && nameTagTemplate && nameTagRoot)
        digger.Tag = Instantiate(nameTagTemplate->Root(), nameTagRoot)->GetComponent<SearchEventNameTag>();
    if (digger.Tag) {
        digger.Tag->GetSceneObject()->SetActive(static_cast<bool>(nameTagRoot));
        digger.Tag->Init(Eye, body, user.Name, user.RirePower);
    }
    LetAct(digger);
}

// Starts the animation at a random point, so that cats at the same ruin don't move in step.
void SearchEventField::LetAct(const Digger& digger) const {
    const bool digs = m_Dug.Contains(digger.Ruin);
    Hold(digger, digs);
    digger.Cat->PlayAnimation(digs ? Digging : "RandomRoot");
    if (digger.Cat->mAnimator) digger.Cat->mAnimator->Play(digs ? Digging : "RandomRoot", 0, Random::Range(0.0f, 1.0f));
}

// The pickaxe replaces the outfit's right-hand item, so only one of them is shown at a time.
void SearchEventField::Hold(const Digger& digger, bool holds) const {
    if (const Ref<Transform> pickaxe = digger.Cat->GetTransform()->Find("Model/Pickaxe"))
        pickaxe->GetSceneObject()->SetActive(holds);
    if (const Ref<SceneObject> held = digger.Cat->Dress.At(DressUpModel::Place::RightHand).BaseObject)
        held->SetActive(!holds);
}

void SearchEventField::SetPickaxeFlg(int32_t ruin, bool digs) {
    // An unchanged value returns early; otherwise the animations would start anew.
    if (digs == m_Dug.Contains(ruin)) return;
    if (digs) m_Dug.Add(ruin);
    else m_Dug.Remove(ruin);
    for (const auto& [id, digger] : m_Diggers)
        if (digger.Ruin == ruin) LetAct(digger);
}

void SearchEventField::MyAvatarAnimationPlay(const char* animation) {
    const Digger* own = m_Diggers.Find(Data::UserData::Instance()->mPlayer->FriendCode);
    if (!own || !own->Cat->mAnimator) return;
    Hold(*own, Text(animation) == "SearchEvent_mewkin_pickel");
    if (!own->Cat->mAnimator->CurrentState().Is(animation)) own->Cat->PlayAnimation(animation);
}

// --- The view

// Returns half the height of the visible area on the map.
float SearchEventField::MapSize() const { return std::max(HalfHeight, HalfWidth / std::max(Eye->Aspect(), 0.1f)); }

Vector3 SearchEventField::Within(Vector3 place) const {
    // At an aspect of 0.5, the whole map view shows 6.7 units to each side, so x stays within 4.8
    // of the middle. On very wide screens the limit is 0, and the view can't move sideways.
    const float side = std::max(0.0f, Reach - MapSize() * Eye->Aspect());
    return {std::clamp(place.x, -side, side), Middle.y, std::clamp(place.z, Front, Back)};
}

void SearchEventField::CameraMove(Vector2 pixels) {
    // World units per pixel: a size of 5.9 on 1180 pixels gives 0.01.
    const float each = 2 * Eye->OrthographicSize() / static_cast<float>(std::max(Eye->PixelHeight(), 1));
    const float flat = std::max(-Eye->GetTransform()->Forward().y, 0.1f); // distant objects look lower
    // Sets both goal and position, so dragging takes effect at once, without easing.
    m_Goal = m_At = Within(m_At - Vector3(pixels.x * each, 0, pixels.y * each / flat));
}

void SearchEventField::CameraFocusPosition(int32_t ruin, bool isCut) {
    const Vector3 place = RuinAt(ruin)->LocalPosition();
    // The map shows as much as possible; near a ruin, only the ruin is visible.
    m_Goal =
        m_Zoom < 1 ? Vector3(place.x * 0.9f, Middle.y, place.z + 0.4f) : Within({place.x, 0, (place.z + Middle.z) / 2});
    if (isCut) m_At = m_Goal;
    if (isCut) Look();
}

Task<> SearchEventField::ChangeModeRuinsDig(int32_t ruin, float seconds) {
    m_Zooming.Kill();
    // A value below 1 makes CameraFocusPosition() choose the close view; at exactly 1 it would
    // choose the map.
    m_Zoom = 0.999f;
    CameraFocusPosition(ruin);
    m_Zooming = TweenTo(
        this, NearZoom, seconds, [this] { return m_Zoom; }, [this](float zoom) { m_Zoom = zoom; });
    co_await m_Zooming;
}

void SearchEventField::ChangeModeMapSearch(int32_t ruin, float seconds) {
    m_Zooming.Kill();
    m_Zooming = TweenTo(
        this, 1.0f, seconds, [this] { return m_Zoom; }, [this](float zoom) { m_Zoom = zoom; });
    const Vector3 place = RuinAt(ruin)->LocalPosition();
    // Calculated here, because m_Zoom is still below 1 after a close view, and
    // CameraFocusPosition() would aim at the ruin.
    m_Goal = Within({place.x, 0, (place.z + Middle.z) / 2});
}

Vector3 SearchEventField::GetRuinsWorldPostion(int32_t ruin) const {
    const Ref<Transform> mark = RuinAt(ruin)->Find("Mark");
    return (mark ? mark : RuinAt(ruin))->Position();
}

void SearchEventField::Look() {
    Eye->SetOrthographicSize(MapSize() * m_Zoom);
    const Ref<Transform> eye = Eye->GetTransform();
    eye->SetLocalPosition(m_At - eye->Forward() * Far);
}

void SearchEventField::OnUpdate() {
    constexpr float Ease = 6, There = 0.003f, Breath = 4, Deep = 0.015f;
    const float seconds = Time::Delta();
    // At 60 frames per second, a frame covers a tenth of the remaining way. The limit of 1
    // prevents overshooting after a long frame.
    const Vector3 way = m_Goal - m_At;
    // Stops exactly at the goal, so that the image of the islet can be cached.
    m_At = way.Length() < There ? m_Goal : m_At + way * std::min(1.0f, Ease * seconds);
    Look();
    m_Time += seconds;
    if (Sleeper)
        Sleeper->SetLocalScale({1, 1 + Deep * static_cast<float>(std::sin(m_Time * 2 * 3.14159265 / Breath)), 1});
}

// Name tags are created under the caller's nameTagRoot, so they are destroyed here explicitly.
void SearchEventField::OnDestroy() {
    for (const auto& [id, digger] : m_Diggers)
        if (digger.Tag) Destroy(digger.Tag->GetSceneObject());
}

// --- The ruins

void SearchEventField::Show(int32_t ruin, bool isLocked, float left, bool isAwake) {
    const auto show = [&](const char* part, bool isShown) {
        if (const Ref<Transform> found = PartOf(ruin, part)) found->GetSceneObject()->SetActive(isShown);
    };
    show("Mist", isLocked);
    show("Asleep", !isAwake);
    show("Awake", isAwake);
    const Ref<Transform> quilt = PartOf(ruin, "Quilt");
    if (!quilt) return;
    const int count = quilt->ChildCount();
    // Rounds up what is left, so a square remains until left reaches 0: 10 squares at 0.35 keep 4,
    // and the first 6 are hidden.
    const int gone = count - static_cast<int>(std::ceil(left * static_cast<float>(count)));
    for (int i = 0; i < count; ++i) quilt->Child(i)->GetSceneObject()->SetActive(!isAwake && i >= gone);
}

void SearchEventField::LiftQuilt(int32_t ruin, float left) {
    constexpr float Bump = 0.12f, Flight = 0.6f, Pace = 0.07f, High = 1.6f;
    const Ref<Transform> quilt = PartOf(ruin, "Quilt");
    if (!quilt) return;
    const int count = quilt->ChildCount();
    // The same rounding as in Show(), so both agree about which squares are gone.
    const int gone = count - static_cast<int>(std::ceil(left * static_cast<float>(count)));
    float wait = 0;
    for (int i = 0; i < gone; ++i) {
        const Ref<Transform> square = quilt->Child(i);
        if (!square->GetSceneObject()->IsActive()) continue;
        const Vector3 size = square->LocalScale(), place = square->LocalPosition();
        TweenScale(square, size * 1.2f, Bump).SetDelay(wait);
        TweenLocalJump(square, place + Vector3(Random::Range(-2.2f, 2.2f), -0.6f, -2.4f), High, 1, Flight)
            .SetDelay(wait + Bump)
            .OnComplete(this, [=] {
                // Place and size are restored once the square is hidden, so that Show() can
                // display it again.
                square->GetSceneObject()->SetActive(false);
                square->SetLocalPosition(place);
                square->SetLocalScale(size);
            });
        wait += Pace;
    }
}

Task<> SearchEventField::LeaveMist(int32_t ruin) {
    constexpr float Roll = 1.2f, Aside = 5;
    const Ref<Transform> mist = PartOf(ruin, "Mist");
    if (!mist || !mist->GetSceneObject()->IsActive()) co_return;
    for (const Ref<Transform>& puff : mist->Children())
        TweenLocalX(puff, puff->LocalPosition().x < 0 ? -Aside : Aside, Roll).SetRelative().SetEase(Ease::InQuad);
    co_await Seconds(Roll);
    mist->GetSceneObject()->SetActive(false);
}

// Switches the statue after half a second of stillness; the task ends about 1.1 seconds after its
// start, when the stretch is over.
Task<> SearchEventField::WakeUp(int32_t ruin) {
    constexpr float Silence = 0.5f, Stretch = 0.6f;
    co_await Seconds(Silence);
    Show(ruin, false, 0, true);
    if (const Ref<Transform> awake = PartOf(ruin, "Awake")) TweenPunchScale(awake, {0.03f, 0.09f, 0.03f}, Stretch, 4);
    co_await Seconds(Stretch);
}
