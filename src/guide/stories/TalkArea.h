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

// What stories show on the screen: who speaks and what, the picture behind, and what the player can answer.
//     area->WindowActive(FUKIDASHI_KIND::NORMAL, FUKIDASHI_DIR::L);
//     area->NameChange("Basil", POSKIND::L1);
//     area->FukidashiArrowSetPos(POSKIND::L1);
class TalkArea : public Component {
public:
    using FUKIDASHI_KIND = Define::Story::FUKIDASHI_KIND;
    using FUKIDASHI_DIR = Define::Story::FUKIDASHI_DIR;
    using POSKIND = Define::Story::POSKIND;

    // --- The balloon. It grows from that side unless it is there already.
    void WindowActive(FUKIDASHI_KIND kind, FUKIDASHI_DIR direction);
    void WindowDeactive();
    bool IsBalloonAnimePlaying() const { return mBalloonAnimePlaying; }
    void NameChange(const Text& name, POSKIND place); // without one no plate shows
    float BalloonTop() const;                         // above the lower edge of the screen
    void FukidashiArrowErase();
    void FukidashiArrowSetPos(POSKIND place);
    void PointAt(const Ref<Transform>& speaker); // on the island or before it, until the next one speaks
    // The mark that asks for a tap hops about.
    void TextArrowStart();
    void TextArrowFinish();

    Ref<SceneObject> GetCharacterParent(POSKIND place) const;
    // Whose words are coming at the moment; none between two pages.
    Nullable<POSKIND> Speaker() const;

    // --- The picture behind. Each call answers, whatever is missing.
    void ChangeBg(const Text& address, const Callback<>& finished);
    void BgEnable(bool isShown);
    void BgFade(float from, float to, float seconds, const Callback<>& finished);
    void BgFadeSkip(float alpha);
    void BgFadeColor(float from, float to, float seconds, const Callback<>& finished); // grey levels
    void BgFadeColorSkip(float level);

    Ref<SceneObject> mBgParent, mBg;
    Ref<SceneObject> mTalkImageParentNotSafeArea, mTalkImageParent; // of what a script places
    Ref<TypeText> typeText;
    Ref<Label> line; // its text
    Ref<SceneObject> TapStringParent;
    Ref<CanvasGroup> SkipFadeFilter; // covers it all while a story is skipped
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
    Nullable<Vector2> markerbasePos; // where it rests
    FUKIDASHI_KIND mFukidashiKind = FUKIDASHI_KIND::THINK;
    Nullable<POSKIND> m_Speaker;
    Ref<Transform> m_SpeakerBody;
    bool mBalloonAnimePlaying = false;
    uint32_t m_BgRequest = 0; // the newest one counts
    DESCRIBED(TalkArea);
};
