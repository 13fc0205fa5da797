#pragma once

#include "design/missions/SubQuestData.h"
#include "engine/async/Task.h"
#include "ui/dialogs/PopupManager.h"

namespace engine {
class Label;
class ScrollView;
} // namespace engine
class SubQuestUnitController;

// The chains of stages beside the road, on a page for each kind. The player chooses one to play.
class SubQuestPopup : public PopupBase {
public:
    struct Choice {
        Shared<SubQuestData::Set> Set; // none if the player has closed the dialog
        int32_t StageId = -1;
    };
    // Opens the page with this section or tour, and shows it there.
    static Task<Choice> Show(int32_t selected);

    using PopupBase::Close;
    void Close(bool muteSe) override;
    void OnUpdate() override;

private:
    ENUM(TAB_TYPE, int32_t, MEWKIN, MATERIAL, MONSTER, LIMITED, MAX);
    struct TabDispData {
        Ref<SceneObject> Selected, Notice;
        DESCRIBED(TabDispData);
    };

    void InitPopup(int32_t selected);
    void OnClickedTab(int32_t tab);
    void OnClick_TicketInfo();
    void ShowList(int32_t selected);
    Routine ScrollTo(int32_t row, int32_t rows);
    void Choose(const Shared<SubQuestData::Set>& set, int32_t stageId);
    void UpdateNotice();
    static TAB_TYPE TabOf(int32_t id);
    static List<int32_t> OpenIn(TAB_TYPE tab);   // as they are sorted
    static int32_t StageThatOpens(TAB_TYPE tab); // its first tour that is still to come; 0 if there is none
    static bool IsNew(int32_t id);
    static void LookAt(TAB_TYPE tab); // nothing there is new any more

    List<TabDispData> Tabs;
    Ref<SubQuestUnitController> Unit; // what the rows are copies of
    Ref<Transform> Contents;
    Ref<ScrollView> Scroll;
    Ref<SceneObject> TextUndefined; // there is nothing on the page
    Ref<Label> TextOpens;           // and what it takes
    Ref<Label> TextTicket, TextTicketNum;
    List<Ref<SubQuestUnitController>> m_Rows;
    TAB_TYPE CurrentTab{};
    Choice m_Choice;
    DESCRIBED(SubQuestPopup);
};
