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

// Shows up to three answers, of which the player taps one:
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
    // Shows the answers. Those without a text are hidden.
    void Init(const List<Text>& keys, bool hasGuide, const Callback<int32_t>& clicked);
    // Highlights the chosen answer, and fades out the others.
    Routine FocusTalkSelect(int32_t board);

    // Called by the answers' buttons.
    void OnClickedBoard(int32_t board) { std::exchange(OnClickedCallback, {})(board); }

    void OnAwake() override;

private:
    void InitGuideArrow();
    Routine ShowGuideArrowRoutine();

    TalkSelectData SelectedTalkSelectData;
    List<TalkSelectData> TalkSelectDataList = List<TalkSelectData>::Empty();
    Ref<SceneObject> GuideArrow; // points at the answers if the player hesitates
    Routine GuideArrowRoutine;
    Callback<int32_t> OnClickedCallback;
    DESCRIBED(StoryTalkSelectUIController);
};
