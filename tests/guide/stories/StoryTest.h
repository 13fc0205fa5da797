/*
 * Sets up the talk screen alone and plays a story on it from a script given as text. The
 * constructor switches the state manager off, loads the root of the UI and hands it to that
 * manager. Tell puts the script in place of an asset and plays it, and the callbacks from Telling
 * record how it ended. Between these, a test calls GoOn again and again, with frames in between,
 * until HasEnded is true.
 */
#pragma once

#include "../../ui/PopupTest.h"
#include "StoryFile.h"
#include "app/TalkView.h"
#include "app/UIRoot.h"
#include "app/states/GameStateManager.h"
#include "assets/ResManager.h"
#include "engine/assets/TextAsset.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/Template.h"
#include "guide/stories/StoryDemoManager.h"

// Base class for tests of stories. Loads the game's screen without starting the game.
struct StoryTest : PopupTest {
    // Full paths from the root of the scene. They begin with UIRoot, so they work only because the
    // constructor gives the instance exactly this name.
    static constexpr const char *Next = "UIRoot/TalkCanvas/Talk/TalkNextButton",
                                *Skip = "UIRoot/TalkCanvas/Talk/Buttons/TalkSkipButton",
                                *Picture = "UIRoot/TalkCanvas/Talk/Selector/ImageParent/TalkImageAButton",
                                *Area = "UIRoot/TalkCanvas/Talk/TalkObject/TalkAreaParent/TalkArea";
    // Empty while the story runs, then true if it was skipped and false if it was told to its end.
    // A failed story leaves it empty and sets HasFailed instead.
    Nullable<bool> WasSkipped; // set when the story ends
    bool HasFailed = false;

    StoryTest() {
        const Ref<GameStateManager> manager = GameStateManager::Instance();
        manager->SetEnabled(false); // the game itself must not start
        const auto root = StartProcessTask(AddressablePseudo::Instance()->LoadAssetAsync<Template>("UIRoot"));
        RunUntil([&] { return !root.IsRunning(); });
        // The disabled manager doesn't create its UI root here, so it gets one by hand.
        manager->mUIRoot = Instantiate((*root.Result())->Get<UIRoot>());
        manager->mUIRoot->GetSceneObject()->SetName("UIRoot");
        manager->mUIRoot->HideLoading();
        // Popups must open on the canvas of the new root, as the one set up by PopupTest isn't
        // part of this screen.
        Manager->ChangeCanvas(manager->mUIRoot->NormalCanvas->GetTransform());
        Frames(60);
    }

    static Ref<StoryDemoManager> Stories() { return StoryDemoManager::Instance(); }
    // False for a missing object as well as for one that is hidden itself or through a parent, so
    // callers needn't check first.
    static bool IsSeen(const char* path) {
        const Ref<SceneObject> object = Scenes::Find(path);
        return object && object->IsActiveInHierarchy();
    }
    static bool IsSeenInArea(const char* path) { return IsSeen((Text(Area) + "/" + path).Str().c_str()); }
    // Also true after a failure, so that a test waiting for the end doesn't wait for a callback
    // that won't come.
    bool HasEnded() const { return WasSkipped.HasValue() || HasFailed; }
    // Does what a player would do to continue the story.
    void GoOn(const char* answer = "Choices/A") {
        if (IsSeenInArea("SkipFadeFilter")) return; // covers the buttons
        const Ref<PopupBase> popup = Manager->CurrentPopup();
        if (popup && popup->IsPlayable()) {
            // Closing the name popup wouldn't give a name, so that one is filled in and confirmed,
            // while others are just closed.
            if (popup->Id() != "OptionNamePopup") return popup->Close();
            Press("Panel/Buttons/mBtnRandom");
            Press("Panel/Buttons/OK");
        } else if (!popup && !IsSeenInArea("Choices/Selected")) {
            if (IsSeen("UIRoot/TalkCanvas/Talk/Selector/Caption")) Press(Picture);
            else if (IsSeenInArea(answer)) Press((Text(Area) + "/" + answer).View());
            else if (IsSeen(Next)) Press(Next);
        }
    }

    // Both callbacks write to this fixture, so it must outlive the story.
    StoryDemoManager::Telling Telling() {
        return {.Finished = {Process, [this](bool isSkipped) { WasSkipped = isSkipped; }},
                .Failed = {Process, [this] { HasFailed = true; }},
                .IsBuiltIn = true};
    }
    // The asset must be replaced before Play, which finds the script by its name. Results of an
    // earlier story aren't cleared, so HasEnded would be true from the start in a second one.
    void Tell(const char* script) {
        ResManager::Instance()->Replace("Script", New<TextAsset>(PackStory(script)));
        Stories()->Play("Script", Telling());
    }
};
