#pragma once

#include "core/Prelude.h"
#include "core/define/Story.h"
#include "engine/async/Callback.h"
#include "engine/async/Routine.h"
#include "engine/objects/Component.h"
#include "engine/values/Vector2.h"

namespace engine {
class CanvasGroup;
class Label;
class RectTransform;
} // namespace engine
class StoryTalkSelectUIController;
class TalkWindow;
class TypeText;

// The screen of stories: the speech balloon, the background and the player's answers:
//     area->WindowActive(FUKIDASHI_KIND::NORMAL, FUKIDASHI_DIR::L);
//     area->NameChange("Basil", POSKIND::L1);
//     area->FukidashiArrowSetPos(POSKIND::L1);
class TalkArea : public Component {
public:
    using FUKIDASHI_KIND = Define::Story::FUKIDASHI_KIND;
    using FUKIDASHI_DIR = Define::Story::FUKIDASHI_DIR;
    using POSKIND = Define::Story::POSKIND;

    // --- The speech balloon. If it is hidden, it grows from the given side.
    void WindowActive(FUKIDASHI_KIND kind, FUKIDASHI_DIR direction);
    void WindowDeactive();
    bool IsBalloonAnimePlaying() const { return mBalloonAnimePlaying; }
    void NameChange(const Text& name, POSKIND place); // shows the name of the speaker; hides the plate if it is empty
    float BalloonTop() const;                         // above the lower edge of the screen
    void FukidashiArrowErase();
    void FukidashiArrowSetPos(POSKIND place);
    void PointAt(const Ref<Transform>& speaker); // lets the balloon's tail follow this object, until the next speaker
    // These show and hide the hopping mark that asks for a tap.
    void TextArrowStart();
    void TextArrowFinish();

    Ref<SceneObject> GetCharacterParent(POSKIND place) const;
    // Returns the place of the current speaker; empty if the balloon is hidden or has no speaker.
    Nullable<POSKIND> Speaker() const;

    // --- The background. The callbacks are always called, even if something is missing.
    void ChangeBg(const Text& address, const Callback<>& finished);
    void BgEnable(bool isShown);
    void BgFade(float from, float to, float seconds, const Callback<>& finished);
    void BgFadeSkip(float alpha);
    void BgFadeColor(float from, float to, float seconds, const Callback<>& finished); // grey levels
    void BgFadeColorSkip(float level);

    Ref<SceneObject> mBgParent, mBg;
    Ref<SceneObject> mTalkImageParentNotSafeArea, mTalkImageParent; // the parents of objects that the script creates
    Ref<TypeText> typeText;
    Ref<Label> line; // the label of typeText
    Ref<SceneObject> TapStringParent;
    Ref<CanvasGroup> SkipFadeFilter; // covers the screen while a story is skipped
    Ref<StoryTalkSelectUIController> Choices;

    void OnLateUpdate() override;
    void OnDisable() override { TextArrowFinish(); }

private:
    Routine Hop();

    Ref<RectTransform> WindowParent;
    Ref<TalkWindow> WindowNormal, WindowShout, WindowTutorial;
    Ref<RectTransform> WaitingMarker;
    Ref<SceneObject> mNameParentL, mNameParentR;
    Ref<Label> mNameL, mNameR;
    List<Ref<SceneObject>> mCharaParentL = List<Ref<SceneObject>>::Empty(), mCharaParentR = mCharaParentL;

    Routine mTextArrowRoutine;
    Nullable<Vector2> markerbasePos; // the resting position of WaitingMarker
    FUKIDASHI_KIND mFukidashiKind = FUKIDASHI_KIND::THINK;
    Nullable<POSKIND> m_Speaker;
    Ref<Transform> m_SpeakerBody;
    bool mBalloonAnimePlaying = false;
    uint32_t m_BgRequest = 0; // only the newest request is shown
    DESCRIBED(TalkArea);
};
