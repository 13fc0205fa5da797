/*
 * Plays the short lessons that point out a button of the home and then open its screen. Play finds
 * the lesson's Row, waits for the button, brings the header and footer into view and hands over to
 * Point. Point builds a Marked, which owns everything on the screen, and goes through the texts
 * tap by tap. After that Play sets the row's request and changes the state of the home.
 */
#include "guide/tutorials/ButtonLessons.h"

#include "app/UIRoot.h"
#include "app/states/GameStateManager.h"
#include "assets/LocalizeManager.h"
#include "core/Attempt.h"
#include "core/define/IslandTutorialData.h"
#include "engine/async/Reply.h"
#include "engine/frame/Time.h"
#include "engine/objects/RectTransform.h"
#include "engine/ui/Canvas.h"
#include "guide/tutorials/TutorialUIManager.h"
#include "home/HomeButtons.h"
#include "home/HomeHud.h"
#include "home/HomeRequests.h"
#include "home/puzzle/HomeBtnPlay.h"
#include "island/sections/TemplatePlacer.h"
#include "puzzle/lessons/LessonAnchor.h"
#include "save/UserData.h"
#include "save/player/Player.h"
#include "session/GameInput.h"

#include <algorithm>

namespace {

using Id = Define::IslandTutorialData::Id;
using S = HomeGame::STATE;

constexpr struct Row {
    Id Number;
    S Opens; // the screen that the button opens; None for the button that starts master quests
    // A lesson with a single text leaves the second entry null, which Point skips.
    const char* Texts[2];
    bool HomeRequests::*Request = nullptr; // a request for the screen that opens
} Rows[] = {
    {Id::Shop, S::Shop, {"TUTORIAL_ISLAND_RELEASE_SHOP_000", "TUTORIAL_ISLAND_RELEASE_SHOP_001"}},
    {Id::Cashbox,
     S::JemBox,
     {"TUTORIAL_ISLAND_RELEASE_CASHBOX_000", "TUTORIAL_ISLAND_RELEASE_CASHBOX_001"},
     &HomeRequests::ExplainsJewelBox},
    {Id::InAppAchievement, S::ToDo, {"RIREACHIEVEMENT_TUTORIAL_001"}, &HomeRequests::OpensAchievements},
    {Id::MasterQuestPlay, S::None, {"TUTORIAL_MASTER_QUEST_PLAY_000", "TUTORIAL_MASTER_QUEST_PLAY_001"}},
    {Id::MirelBuildingGet2, S::IslandEdit, {"TUTORIAL_ISLAND_MIREL_BUILDING_GET"}, &HomeRequests::ShowsHeroinesHome},
    {Id::MirelBuildingTicketGet2,
     S::IslandEdit,
     {"TUTORIAL_ISLAND_MIREL_BUILDING_GET"},
     &HomeRequests::ShowsHeroinesHome},
};

const Row* Find(Id id) {
    const Row* found = std::ranges::find(Rows, id, &Row::Number);
    return found == std::end(Rows) ? nullptr : found;
}

Ref<SceneObject> ButtonFor(const Row& row, const HomeGame& home) {
    // The play button for master quests isn't found through a state, so it has a branch of its own
    // and counts only while it is visible.
    if (row.Opens != S::None) return home.mButtons ? home.mButtons->Find(row.Opens) : nullptr;
    const Ref<HomeBtnPlay>& play = home.mPlayBtnMaster;
    return play && play->GetSceneObject()->IsActiveInHierarchy() ? play->GetSceneObject() : nullptr;
}

// Waits up to a second for the button, since that of a new feature appears a moment later. Returns null if it doesn't
// appear.
Task<Ref<SceneObject>> AwaitButtonFor(const Row& row, Ref<HomeGame> home) {
    constexpr double Longest = 1;
    const double end = Time::Seconds() + Longest;
    // The home may disappear during the wait, so it is tested again in each round and once more
    // afterwards.
    co_await Until([&] { return !home || ButtonFor(row, *home) || Time::Seconds() > end; });
    co_return home ? ButtonFor(row, *home) : Ref<SceneObject>();
}

// Returns the length of a frame around something of this length. The margin is limited, or the frame of a wide display
// would cover its neighbours.
float WithRoom(float length) { return length + std::min(length / 4, 36.0f); }

// The highlight, texts and picture of a lesson. The destructor removes all of them, however the lesson ends.
class Marked {
public:
    // The anchor, not the button, is the parent of the frame, the hand and the text window.
    Marked(Ref<TutorialUIManager> director, Ref<Transform> layer, const Ref<SceneObject>& button)
        : m_Director(director), m_Layer(layer), m_Button(button), m_Place(LessonAnchor::OverDisplay(layer, button)) {}
    // A copy would remove the same objects a second time.
    Marked(const Marked&) = delete;
    ~Marked() {
        // Runs in Attempt because an exception that leaves a destructor ends the program.
        if (m_Director) Attempt("The end of a lesson", [this] { m_Director->DestroyAll(); });
        if (m_Place) Destroy(m_Place->GetSceneObject());
        // The picture hangs on the layer instead of the anchor, so it has to be destroyed
        // separately.
        if (m_Picture) Destroy(m_Picture);
    }
    Task<> Show(bool isToTap) {
        constexpr float Unit = 100;
        const Reply<bool> marked, pointed;
        const Ref<SceneObject> place = m_Place->GetSceneObject();
        // A button 100 units wide gets a frame of 125, since a quarter is below the limit. One of
        // 400 gets 436. The frame is sized by its scale, where 1 stands for 100 units, so 125
        // becomes 1.25.
        const Vector2 size(WithRoom(m_Place->Size().x), WithRoom(m_Place->Size().y));
        m_Director->DisplayTutorialBox({.Parent = place, .Scale = size / Unit}, marked.Tells<>(true));
        // The director reports through callbacks; the Reply turns each into something to await, so
        // the hand appears only after the frame is done.
        co_await marked.Get();
        if (!isToTap) co_return;
        m_Director->DisplayTutorialCursor({.Parent = place, .Position = {0, -35, 0}}, "TutorialHandTap",
                                          pointed.Tells<>(true));
        co_await pointed.Get();
    }
    Task<> Illustrate(Text picture) {
        constexpr Vector3 Middle(60, -100, 0);
        m_Picture = co_await TemplatePlacer().Make(picture, m_Layer);
        // Without a picture the lesson goes on with its texts alone.
        if (!m_Picture) co_return;
        m_Picture->GetTransform()->SetLocalPosition(Middle);
        m_Picture->GetTransform()->SetLocalScale(Vector3::One * TutorialOverlays::ScaleOn(*m_Layer));
    }
    Task<> Say(Text text) {
        const Reply<bool> said;
        m_Director->SetTutorialWindow({.Parent = m_Place->GetSceneObject(), .Position = {0, -260, 0}}, text,
                                      {.Open = TutorialPanel::OpenType::Scale}, said.Tells<>(true));
        // Taps count only after the window has reported back.
        co_await said.Get();
        co_await m_Director->TapWait();
    }
    // Waits until the player taps the button. After a few taps elsewhere it gives up.
    Task<> AwaitButton() {
        constexpr int MostTaps = 4;
        // The tap that closed the last text is examined first, so a player who tapped the button
        // then needn't do it again. Otherwise up to three more taps are awaited. The button is
        // tested in each round because it may vanish during a wait.
        for (int taps = 1; taps < MostTaps && m_Button && !IsOnButton(GetGameInput().mTouchPos); ++taps)
            co_await m_Director->TapWait();
    }

private:
    bool IsOnButton(Vector2 point) const {
        const Ref<Canvas> canvas = m_Button->GetComponent<Canvas>(Search::Above);
        // Without a canvas the point can't be converted, and any tap is accepted so that the
        // player isn't held up.
        return !canvas || m_Button->GetRect()->GetRect().Contains(canvas->FromScreen(point, m_Button->GetTransform()));
    }

    Ref<TutorialUIManager> m_Director;
    Ref<Transform> m_Layer;
    Ref<SceneObject> m_Button;
    Ref<LessonAnchor> m_Place;
    Ref<SceneObject> m_Picture;
};

} // namespace

Task<> ButtonLessons::Point(Ref<SceneObject> display, std::vector<const char*> keys, bool isToTap, Text picture) {
    const Ref<UIRoot> root = GameStateManager::IsExist() ? GameStateManager::Instance()->mUIRoot : nullptr;
    // Ends silently when there is nothing to point at; the caller isn't told.
    if (!display || !display->IsActiveInHierarchy() || !root || !root->TutorialCanvas) co_return;
    // Lives in the coroutine's frame, so its destructor also runs if the task is destroyed
    // halfway.
    Marked marked(TutorialUIManager::Instance(), root->TutorialCanvas->GetTransform(), display);
    co_await marked.Show(isToTap);
    for (const char* key : keys) {
        if (!key) continue;
        // The picture is made before the last text is shown, so both are visible together.
        if (key == keys.back()) co_await marked.Illustrate(picture);
        co_await marked.Say(
            LocalizeManager::GetWording(key).Replace("<PLAYER>", Data::UserData::Instance()->mPlayer->UserName));
    }
    if (isToTap) co_await marked.AwaitButton();
}

bool ButtonLessons::Knows(Id id) { return Find(id) != nullptr; }

Task<bool> ButtonLessons::Play(Id id) {
    const Ref<HomeGame> home = HomeGame::IsExist() ? HomeGame::Instance() : nullptr;
    const Ref<UIRoot> root = GameStateManager::IsExist() ? GameStateManager::Instance()->mUIRoot : nullptr;
    // Find returns null for an unknown id, so callers must ask Knows() first.
    const Row& row = *Find(id);
    const Ref<SceneObject> button = co_await AwaitButtonFor(row, home);
    if (!button || !root || !root->TutorialCanvas) co_return false;
    const Reply<bool> isThere;
    // The button may lie in the header or footer, so the lesson waits until they are shown before
    // it measures the button's place.
    home->Hud->ShowHeaderFooter(isThere.Tells<>(true));
    co_await isThere.Get();
    // The master quest lesson only explains its button: no hand appears and no tap on it is
    // awaited.
    co_await Point(button, {row.Texts[0], row.Texts[1]}, row.Opens != S::None);
    // Set before the state changes, so that the screen finds the request when it opens. This also
    // happens if the player never hit the button, as Point gives up after a few taps.
    if (row.Request) home->Requests.get()->*row.Request = true;
    if (row.Opens != S::None) home->ChangeState(row.Opens);
    co_return true;
}
