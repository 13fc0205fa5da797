#pragma once

#include "core/Prelude.h"
#include "engine/async/Callback.h"
#include "engine/async/Routine.h"
#include "engine/objects/Component.h"

namespace engine {
class Button;
class CanvasGroup;
class Label;
} // namespace engine

// Up to three answers on boards, of which the player taps one.
//     choices->Init({"STORY_YES", "", "STORY_NO"}, false, {this, &Story::Answer});
//     co_await choices->FocusTalkSelect(answer);
class StoryTalkSelectUIController : public Component {
public:
    struct TalkSelectData {
        Ref<CanvasGroup> Root;
        Ref<Button> Button;
        Ref<Label> Text;
        DESCRIBED(TalkSelectData);
    };

    void Hide();
    // A board without a text stays away.
    void Init(const List<Text>& keys, bool hasGuide, const Callback<int32_t>& clicked);
    // The chosen one stays and shines, the others fade.
    Routine FocusTalkSelect(int32_t board);

    // For the boards' buttons.
    void OnClickedBoard(int32_t board) { std::exchange(OnClickedCallback, {})(board); }

    void OnAwake() override;

private:
    void InitGuideArrow();
    Routine ShowGuideArrowRoutine();

    TalkSelectData SelectedTalkSelectData;
    List<TalkSelectData> TalkSelectDataList = List<TalkSelectData>::Empty();
    Ref<SceneObject> GuideArrow; // points at them when the player hesitates
    Routine GuideArrowRoutine;
    Callback<int32_t> OnClickedCallback;
    DESCRIBED(StoryTalkSelectUIController);
};
