/*
 * Closes an animated cover over the game and opens it again, usually with a tip page on it.
 * CloseAnime first chooses the page and starts the time measurement. It and OpenAnime then go
 * through MoveTo, which keeps the target side and the latest callback. A movement ends in Arrive,
 * called by the animation's event or, failing that, by a timer. The two flags from ScreenCover
 * replace the random page once.
 */
#include "app/loading/LoadingScreen.h"

#include "analytics/ActionLogManager.h"
#include "app/loading/LoadingGaugeController.h"
#include "assets/LocalizeManager.h"
#include "core/define/Anime.h"
#include "core/define/OtherFlag.h"
#include "engine/anim/Animator.h"
#include "engine/draw/Sprite.h"
#include "engine/objects/RectTransform.h"
#include "engine/tween/Tweens.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/values/Random.h"
#include "save/UserData.h"
#include "save/player/Player.h"
#include "ui/dialogs/UiHooks.h"
#include "ui/effects/AnimationEvents.h"

#include <algorithm>

using namespace Define::Anime;

DESCRIBE(LoadingScreen::Infomation, FIELD(Page), FIELD(Sprite), FIELD(TitleWordingKey), FIELD(BodyWordingKey));
DESCRIBE(LoadingScreen::CandidateTransition, FIELD(Between), FIELD(TipsScreenTypes));
COMPONENT(LoadingScreen, FIELD(GoControl), FIELD(Sea), FIELD(Animator), FIELD(Events), FIELD(TipsRoot),
          FIELD(TextLoading), FIELD(Picture), FIELD(Title), FIELD(Body), FIELD(Avatar), FIELD(Gauge),
          FIELD(Infomations), FIELD(CandidateTransitions));

namespace {

using enum ActionLogManager::FirebaseTimeType;

// The ways whose loading times are measured. Only the way from the title to the home screen takes long enough for a
// progress bar.
constexpr struct Way {
    TipsDisplay Between;
    ActionLogManager::FirebaseTimeType Time;
    bool HasGauge;
} Ways[] = {
    {TipsDisplay::TitleToHome, Loading_TitleToHome, true},
    {TipsDisplay::GameToTitle, Loading_GameToTitle, false},
    {TipsDisplay::InHome, Loading_PuzzleToHome, false},
    {TipsDisplay::InPuzzle, Loading_HomeToPuzzle, false},
    {TipsDisplay::PuzzleToPuzzle, Loading_PuzzleToPuzzle, false},
};

// Positions among the entries of their page, counted from 0 in the order of Infomations.
// Reordering that list changes which tips these show.
constexpr int32_t FirstEnterTipsIndex = 6, AfterNanameTipsIndex = 3, AfterFirstFlarnoxTipsIndex = 0;

} // namespace

void LoadingScreen::OnAwake() { Events->mOnAnimationFinish.Set(this, &LoadingScreen::Arrive); }

// Scales the wave to cover any window.
void LoadingScreen::OnLateUpdate() {
    if (!GoControl->IsActive()) return;
    const Vector2 size = GetTransform()->AsRect()->Size(), window = size / Sea->AsRect()->Size();
    // The larger ratio fills both directions, and 1 keeps the wave from shrinking. A 1500 x 600
    // window over a 1000 x 500 wave gives 1.5 and 1.2, so the scale is 1.5.
    const float scale = std::max({window.x, window.y, 1.0f});
    Sea->SetLocalScale({scale, scale, 1});
    constexpr float Tall = 1.6f; // enlarges the page in tall windows, where it would be too small to read
    const float page = size.x < size.y ? Tall : 1;
    TipsRoot->GetTransform()->Parent()->SetLocalScale({page, page, 1});
}

// Request enables the animator and Arrive disables it only after opening, so this is also true
// while the screen rests closed.
bool LoadingScreen::IsAnimePlay() const { return Animator->IsEnabled(); }

void LoadingScreen::Request(Motion motion) {
    GoControl->SetActive(true);
    Animator->SetEnabled(true);
    Animator->SetInteger(VARNAME_ANIMREQUEST, static_cast<int>(motion));
}

void LoadingScreen::MoveTo(bool isClosed, Callback<> arrived) {
    if (m_IsClosed == isClosed && !m_IsMoving) {
        arrived();
        return;
    }
    // Replaces the callback even if a movement to the same side is already running. That movement
    // then calls the new one at its end, and no second animation starts.
    m_Arrived = std::move(arrived);
    if (std::exchange(m_IsClosed, isClosed) == isClosed) return;
    m_IsMoving = true;
    Request(isClosed ? Motion::Close : Motion::Open);
    // Continues after this time even if the animation doesn't report its end.
    constexpr float Longest = 3;
    // The number ties the timer to its own movement. If closing is movement 1 and opening starts
    // as movement 2, the timer of 1 finds m_Moves at 2 and does nothing.
    const auto arrive = [this, move = ++m_Moves] {
        if (m_IsMoving && move == m_Moves) Arrive();
    };
    CallAfter(this, Longest, arrive, Clock::Real);
}

void LoadingScreen::Arrive() {
    m_IsMoving = false;
    if (m_IsClosed) {
        Request(Motion::Wait);
    } else {
        Animator->SetEnabled(false);
        GoControl->SetActive(false);
        for (const auto& way : Ways) ActionLogManager::Instance()->StopFirebaseTime(way.Time);
    }
    // Empties m_Arrived before the call, so a callback that starts the next movement can store its
    // own without losing it.
    std::exchange(m_Arrived, {})();
}

// Jumps to the closed state without the closing animation. Clearing m_IsMoving keeps a pending
// timer from calling Arrive.
void LoadingScreen::WaitAnime() {
    m_IsClosed = true;
    m_IsMoving = false;
    Request(Motion::Wait);
}

void LoadingScreen::CloseAnime(TipsDisplay between, Callback<> closed) {
    // While the screen is closed or closing, its page and measurement stay as they are. A close
    // during the opening chooses a new page.
    if (!m_IsClosed) {
        const auto* way = std::ranges::find(Ways, between, &Way::Between);
        const bool isMeasured = way != std::end(Ways), hasGauge = isMeasured && way->HasGauge;
        Gauge->GetSceneObject()->SetActive(hasGauge);
        TextLoading->SetActive(!hasGauge);
        if (isMeasured) ActionLogManager::Instance()->StartFirebaseTime(way->Time);
        SetCharacterRandom(between);
    }
    MoveTo(true, std::move(closed));
}

void LoadingScreen::OpenAnime(Callback<> opened) { MoveTo(false, std::move(opened)); }

bool LoadingScreen::SetMyMewkin() {
    constexpr const char* Poses[] = {"walk", "dance", "sleep", "island_normal_runB", "island_tourist_lookat"};
    Avatar->SetActive(UiHooks::ShowMyMewkin(Avatar, Poses[Random::Range(0, int(std::size(Poses)))]));
    return Avatar->IsActive();
}

void LoadingScreen::SetCharacterRandom(TipsDisplay between) {
    const auto find = [&](TipsDisplay way) {
        return CandidateTransitions.Find([&](const CandidateTransition& each) { return each.Between == way; });
    };
    const CandidateTransition* candidates = find(between);
    if (!candidates) candidates = find(TipsDisplay::TitleToHome);
    TipsRoot->SetActive(false);
    Avatar->SetActive(false);
    if (!candidates || candidates->TipsScreenTypes.IsEmpty()) return;

    TipsScreenType page = candidates->TipsScreenTypes[Random::Range(0, candidates->TipsScreenTypes.Count())];
    Nullable<int32_t> entry;
    // The fixed pages take precedence in this order. A flag is cleared only when its branch is
    // reached, so if both are set, the second one waits for the next closing.
    if (!Data::UserData::Instance()->mPlayer->OtherFlag.IsOn(Define::OtherFlag::Id::FirstCharactorMake)) {
        page = TipsScreenType::GrimvaleTips;
        entry = FirstEnterTipsIndex;
    } else if (std::exchange(IsAfterNanameTutorial, false)) {
        page = TipsScreenType::PuzzleSystem;
        entry = AfterNanameTipsIndex;
    } else if (std::exchange(IsAfterFirstFlarnoxButtle, false)) {
        page = TipsScreenType::Introduction;
        entry = AfterFirstFlarnoxTipsIndex;
    }
    if (page == TipsScreenType::AvatarOnly) {
        if (SetMyMewkin()) return;
        // If the avatar can't be shown, the first page type listed for this way takes its place.
        page = candidates->TipsScreenTypes.First();
    }

    // Doesn't show the same tip twice in a row.
    List<const Infomation*> entries;
    // A fixed index counts all entries of the page, so the latest tip must stay in the list then:
    // without entry 1, index 3 would pick entry 4.
    for (const Infomation& each : Infomations)
        if (each.Page == page && (entry.HasValue() || each.BodyWordingKey != m_Told)) entries.Add(&each);
    const int32_t index = entry.HasValue() ? entry.Value() : Random::Range(0, entries.Count());
    // With no entry at the index, TipsRoot stays hidden and the screen closes without a tip.
    if (index >= entries.Count()) return;
    TipsRoot->SetActive(true);
    Picture->SetSprite(entries[index]->Sprite);
    const Text& title = entries[index]->TitleWordingKey;
    Title->SetText(title.IsEmpty() ? "" : LocalizeManager::GetWording(title));
    m_Told = entries[index]->BodyWordingKey;
    Body->SetText(LocalizeManager::GetWording(m_Told));
}
