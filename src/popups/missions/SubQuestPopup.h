#pragma once

#include "design/missions/SubQuestData.h"
#include "engine/async/Task.h"
#include "ui/dialogs/PopupManager.h"

namespace engine {
class Label;
class ScrollView;
} // namespace engine
class SubQuestUnitController;

// Lists the side quests, which are chains of stages and tours, on a page for each kind. The player chooses one to play.
class SubQuestPopup : public PopupBase {
public:
    struct Choice {
        Shared<SubQuestData::Set> Set; // null if the player has closed the dialog
        int32_t StageId = -1;
    };
    // Opens the page with this section or tour, and scrolls to it.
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
    static List<int32_t> OpenIn(TAB_TYPE tab);   // returns the open section and tour ids in display order
    static int32_t StageThatOpens(TAB_TYPE tab); // returns the stage that opens the next tour of this page; 0 for none
    static bool IsNew(int32_t id);
    static void LookAt(TAB_TYPE tab); // marks everything on this page as seen

    List<TabDispData> Tabs;
    Ref<SubQuestUnitController> Unit; // the template of the rows
    Ref<Transform> Contents;
    Ref<ScrollView> Scroll;
    Ref<SceneObject> TextUndefined; // says that the page is empty
    Ref<Label> TextOpens;           // says which stage opens the next tour
    Ref<Label> TextTicket, TextTicketNum;
    List<Ref<SubQuestUnitController>> m_Rows;
    TAB_TYPE CurrentTab{};
    Choice m_Choice;
    DESCRIBED(SubQuestPopup);
};
