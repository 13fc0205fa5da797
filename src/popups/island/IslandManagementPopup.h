#pragma once

#include "engine/async/Task.h"
#include "ui/dialogs/PopupBase.h"

namespace engine {
class Label;
}
class IslandMenuBook;
class IslandMenuStatus;

// The island's menu: how far the island is restored, who lives there, the heroine's reports, and the player's
// collections.
class IslandManagementPopup : public PopupBase {
public:
    ENUM(TAB_TYPE, int32_t, DEVELOPMENT_STATUS, RESIDENT_REGISTER, MIREL_REPORT, MATERIAL, HONOR, MEMORY_STORY, MAX);
    ENUM(PICT_TYPE, int32_t, MEWKIN, ENVIRONMENT_BIOLOGY);
    ENUM(Wish, int32_t, None, Progress, Play, Stories); // what the player wants to do after the menu has closed

    static Task<Wish> Show();

    void OnUpdate() override;

private:
    struct Tab {
        Ref<SceneObject> Button, Selected, Notice;
        DESCRIBED(Tab);
    };

    void InitPopup();
    void OnClickedTab(int32_t tab);
    void ShowPage();
    void OnClickedPict(int32_t pictType);
    void OnClickProgressButton();
    void OnClickStories();
    Task<> OfferStage();
    void UpdateDispResidentReward();
    void OnClickedGetItem();

    List<Tab> Tabs, Picts; // Picts are the tabs for the two halves of the picture book
    Ref<IslandMenuStatus> Status;
    Ref<IslandMenuBook> Book;
    Ref<SceneObject> BlockPict, BlockNextReward, BlockStories, RewardGetButton;
    Ref<Label> TextPossessionNum, TextNextReward;

    TAB_TYPE CurrentTab{};
    PICT_TYPE PictType{};
    Wish m_Wish{};
    DESCRIBED(IslandManagementPopup);
};
