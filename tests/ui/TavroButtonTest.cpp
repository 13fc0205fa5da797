/*
 * Checks when buttons accept a touch, and what the animated, campaign and preview buttons do with
 * it. Two plain buttons on the popup canvas add to one click counter, so a test sees whether a tap
 * on one blocks the other. Taps pass through the scripted input at the button's current screen
 * position and therefore through the real hit test. Waiting times are part of each test: frames
 * and real time are advanced separately, because a click may be refused until enough of both have
 * passed.
 */
#include "ui/buttons/TavroButton.h"

#include "assets/ResManager.h"
#include "engine/draw/Sprite.h"
#include "engine/frame/Time.h"
#include "engine/input/Input.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/Template.h"
#include "engine/objects/TreeContent.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "ui/PopupTest.h"
#include "ui/buttons/AnimationButton.h"
#include "ui/buttons/DoubleTap.h"
#include "ui/buttons/JemCampaignButton.h"
#include "ui/buttons/PreviewButton.h"
#include "ui/dialogs/UiHooks.h"

namespace {

using BTN_ANIMIDX = Define::Anime::BTN_ANIMIDX;

struct TavroButtonTest : PopupTest {
    int Clicks = 0;

    // Creates a button that can be hit, thanks to its Image, and that counts its clicks. Append
    // lets a test add further listeners without losing the counter.
    template <class T = TavroButton>
    Ref<T> Make(const char* name, Vector2 at) {
        const Ref<SceneObject> object = SceneObject::CreateRect(name, Scenes::Find("Canvas")->GetTransform());
        object->GetTransform()->SetLocalPosition({at.x, at.y, 0});
        object->AddComponent<Image>();
        const Ref<T> button = object->AddComponent<T>();
        button->OnClick.Append(Process, [this] { ++Clicks; });
        return button;
    }
    // Initialised after the base class has opened the canvas, which Make looks up by name.
    Ref<TavroButton> A = Make("A", {-200, 0}), B = Make("B", {200, 0});

    static Vector2 PlaceOf(const Ref<TavroButton>& button) {
        return Scenes::Find("Canvas")->GetComponent<Canvas>()->ToScreen(button->GetTransform()->Position());
    }
    // Takes two frames, one with the finger down and one after it is lifted. These add to the
    // waits between taps.
    void Tap(const Ref<TavroButton>& button) {
        Input::Press(0, PlaceOf(button));
        Frames(1);
        Input::Release(0);
        Frames(1);
    }
};

// Small buttons react to touches around them, but objects directly under the finger have priority.
TEST_F(TavroButtonTest, IsAsLargeAsAFingertip) {
    const auto hitAt = [](Vector2 place) {
        const Ref<Canvas> canvas = Scenes::Find("Canvas")->GetComponent<Canvas>();
        const Ref<Graphic> hit = Canvas::Hit(canvas->ToScreen(canvas->GetTransform()->ToWorld(place)));
        return hit ? hit->GetSceneObject()->Name().Str() : "";
    };
    const auto resize = [](const Ref<SceneObject>& object, Vector2 size) { object->GetRect()->SetSizeDelta(size); };
    const Ref<SceneObject> paper = SceneObject::CreateRect("Paper", Scenes::Find("Canvas")->GetTransform());
    paper->AddComponent<Image>();
    resize(paper, {900, 900});
    // Puts the paper behind both buttons. It is a plain image, so it doesn't keep A from reacting
    // to touches beside it.
    paper->GetTransform()->SetSiblingIndex(0);
    resize(A->GetSceneObject(), {40, 40});
    resize(B->GetSceneObject(), {300, 300});
    Frames(1);
    // A ends at -200 + 20 = -180. A touch 20 units beyond that still counts, one 40 units beyond
    // doesn't.
    EXPECT_EQ(hitAt({-160, 0}), "A");
    EXPECT_EQ(hitAt({-140, 0}), "Paper");
    // B now reaches from -160 to 140, so -157 lies inside B but 23 units beside A. B wins as a
    // neighbour, but A wins once it is B's child.
    B->GetTransform()->SetLocalPosition({-10, 0, 0});
    EXPECT_EQ(hitAt({-157, 0}), "B") << "another button";
    A->GetTransform()->SetParent(B->GetTransform(), true);
    EXPECT_EQ(hitAt({-157, 0}), "A") << "a mark on a card";
}

// A quick second click must not buy something twice.
TEST_F(TavroButtonTest, KeepsClicksApart) {
    Frames(30);
    Tap(A);
    // The wait is shared: a click on A also blocks B.
    Tap(B);
    EXPECT_EQ(Clicks, 1);
    Frames(30);
    Tap(B);
    EXPECT_EQ(Clicks, 2);
    // Real time passes here without frames, which alone must not end the wait.
    Time::PassRealSeconds(1); // on a slow machine, both clicks may arrive before the first one has an effect
    Tap(B);
    EXPECT_EQ(Clicks, 2);

    Frames(30);
    // Without its cool time, B accepts a click soon after one on A.
    B->setCoolTime(false);
    Tap(A);
    Frames(8); // shortly after the last click
    Tap(B);
    EXPECT_EQ(Clicks, 4);
}

TEST_F(TavroButtonTest, ListensToOneFingerOnly) {
    B->setCoolTime(false);
    Frames(30);
    Input::Press(0, PlaceOf(A));
    Frames(30);
    EXPECT_TRUE(B->IsLock());
    Input::Press(1, PlaceOf(B));
    Frames(1);
    Input::Release(1);
    Frames(1);
    EXPECT_EQ(Clicks, 0);
    Input::Release(0);
    Frames(30);
    EXPECT_FALSE(B->IsLock());

    Input::Press(1, {5, 5}); // a thumb that rests next to the buttons
    Frames(30);
    // Finger 1 stays down but touches no button, so it must not lock them against finger 0.
    for (const auto& button : {A, B, A}) {
        Tap(button);
        Frames(30);
    }
    EXPECT_EQ(Clicks, 3);
}

// The player hasn't seen the new button under the finger, or the new meaning of the old one, before the second tap.
TEST_F(TavroButtonTest, TakesADoubleTapForOne) {
    std::string taken;
    A->OnClick.Append(Process, [&] {
        taken += 'a';
        B->GetTransform()->SetPosition(A->GetTransform()->Position());
        // An index beyond the last sibling brings B to the front, so it covers A and gets the next
        // touch.
        B->GetTransform()->SetSiblingIndex(99);
    });
    B->OnClick.Append(Process, [&] {
        taken += 'b';
        DoubleTap::HasNewMeaning();
    });
    Frames(30);
    // Tap 1 gives 'a' and puts B under the finger. Tap 2 comes too early and is dropped, tap 3
    // gives 'b' and a new meaning, tap 4 is dropped, tap 5 gives 'b'. A dropped tap must not start
    // the wait again.
    for (const int framesBetween : {20, 20, 20, 20, 40}) {
        Tap(B->GetTransform()->Position() == A->GetTransform()->Position() ? B : A);
        Time::PassRealSeconds(1); // as on a slow machine that hasn't rendered the change yet
        Frames(framesBetween);
    }
    EXPECT_EQ(taken, "abb");
}

TEST_F(TavroButtonTest, ComesBackFromAPause) {
    A->PauseFunction(0.5f);
    Frames(10);
    EXPECT_FALSE(A->Interactable());
    A->GetSceneObject()->SetActive(false);
    Frames(60);
    A->GetSceneObject()->SetActive(true);
    // No frame runs between the activation and this check, so the button must recover at once.
    EXPECT_TRUE(A->Interactable()) << "although it was away when the time was over";
    A->SetInteractable(false, false);
    A->GetSceneObject()->SetActive(false);
    A->GetSceneObject()->SetActive(true);
    EXPECT_FALSE(A->Interactable()) << "the pause has nothing to do with that";
    // At 60 frames a second, a pause lasts 30 frames. The first would end at frame 30 and the
    // second, begun at frame 20, ends at 50: the checks at 40 and 60 tell them apart.
    A->PauseFunction(0.5f);
    Frames(20);
    A->PauseFunction(0.5f);
    Frames(20);
    EXPECT_FALSE(A->Interactable()) << "the later pause counts";
    Frames(20);
    // The end of a pause switches the button on, even though SetInteractable turned it off before
    // the pause.
    EXPECT_TRUE(A->Interactable());
}

TEST_F(TavroButtonTest, AnimatesItsPress) {
    Ref<AnimationButton> button;
    const auto make = [&](const Shared<Template>& look) {
        button = Instantiate(look->Root(), Scenes::Find("Canvas")->GetTransform())->GetComponent<AnimationButton>();
    };
    ResManager::Instance()->AddressableLoadAsset<Template>("PopupAnimatedButton", {Process, make},
                                                           ResManager::CachePriority::Scene);
    // The template may arrive some frames later, and the callback writes to a local variable, so
    // the test has to wait for it.
    RunUntil([&] { return static_cast<bool>(button); });
    Frames(30);
    Input::Press(0, PlaceOf(button));
    Frames(3);
    EXPECT_EQ(button->GetNowAnime(), BTN_ANIMIDX::DOWN);
    Input::Release(0);
    Frames(3);
    EXPECT_EQ(button->GetNowAnime(), BTN_ANIMIDX::UP);
    RunUntil([&] { return button->GetNowAnime() == BTN_ANIMIDX::WAIT; });
    button->SetActivation(false);
    Frames(3);
    EXPECT_EQ(button->GetNowAnime(), BTN_ANIMIDX::DISABLE);
}

TEST_F(TavroButtonTest, FillsTheGaugeOfACampaignLevelByLevel) {
    const TreeContent content(R"([{"Name": "Campaign", "RectTransform": {}, "JemCampaignButton": {}, "MadeUp": {}}])");
    const Ref<SceneObject> drawn = content.Build(Scenes::Templates(), AssetLinks({}))[0];
    const Ref<JemCampaignButton> button =
        Instantiate(drawn, Scenes::Find("Canvas")->GetTransform())->GetComponent<JemCampaignButton>();
    JemCampaignButton::Levels levels = JemCampaignButton::Levels::Empty();
    for (const int size : {10, 20}) levels.Add(New<EventLogTrialData::GaugeDataListData>())->Size = size;
    button->Init(1, 8, 25, levels, 0, 4);
    bool isOver = false;
    button->ShowGaugeAnimation({Process, [&] { isOver = true; }});
    RunUntil([&] { return isOver; });
    const auto shown = [](const char* name) { return Scenes::Find(name)->GetComponent<Label>()->GetText(); };
    // 8 + 25 = 33 points fill the gauges of 10 and 20 and leave 3. There is no third size, so the
    // last one, 20, is used again.
    EXPECT_EQ(shown("GaugeText"), "3/20");
    EXPECT_EQ(shown("PointNumText"), "6");
}

// The name of the button's picture contains the id of the dress.
TEST_F(TavroButtonTest, PreviewsWhatItShows) {
    const Ref<PreviewButton> button = Make<PreviewButton>("Preview", {0, 200});
    List<int32_t> shown;
    UiHooks::PreviewDress = [&](const List<int32_t>& ids, const Callback<>& closed) {
        shown = ids;
        closed();
    };
    int closed = 0;
    button->OnClosePreviewDressPopup.Set(Process, [&] { ++closed; });
    // Item 0 means that no preview may open: the picture has no number, or one that is too short.
    const struct {
        const char* Picture;
        int32_t Item;
    } cases[] = {{"dress_100203", 100203}, {"icon_heart", 0}, {"dress_12", 0}};
    for (const auto& c : cases) {
        const auto sprite = New<Sprite>();
        sprite->SetName(c.Picture);
        button->GetComponent<Image>()->SetSprite(sprite);
        // Without this, the id from the previous picture would still be there when no preview
        // opens.
        shown = List<int32_t>::Empty();
        Frames(60);
        Tap(button);
        EXPECT_EQ(shown, c.Item ? List<int32_t>{c.Item} : List<int32_t>::Empty()) << c.Picture;
    }
    // Only the first picture opens a preview, so only one closing is passed on.
    EXPECT_EQ(closed, 1);
}

} // namespace
