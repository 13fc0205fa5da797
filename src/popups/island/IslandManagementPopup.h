#pragma once

#include "engine/async/Task.h"
#include "popups/island/IslandMenuPages.h"
#include "ui/dialogs/PopupBase.h"

namespace engine {
class Image;
class Label;
} // namespace engine
class IslandMenuList;

// The menu of the island: how far it is restored, who lives there, what the heroine reports of them, and what the
// player has collected.
class IslandManagementPopup : public PopupBase {
public:
    ENUM(TAB_TYPE, int32_t, DEVELOPMENT_STATUS, RESIDENT_REGISTER, MIREL_REPORT, MATERIAL, HONOR, MAX);

    // True when the player wants to go on with the island.
    static Task<bool> Show();

private:
    struct Tab {
        Ref<SceneObject> Button, Selected, Notice;
        DESCRIBED(Tab);
    };

    void InitPopup();
    void OnClickedTab(int32_t tab);
    void OnClickProgressButton();
    void ShowStatus();
    void Select(int32_t id);
    void UpdateDispResidentReward();
    void OnClickedGetItem();

    List<Tab> Tabs;
    Ref<SceneObject> Status, Book;
    // The status
    Ref<Label> ProgressGaugeText, TextVillageRank, TextTask;
    Ref<Image> GaugeImage, IconMewkin;
    Ref<SceneObject> GaugeProgressRect;
    // A page with a list
    Ref<IslandMenuList> Items;
    Ref<Label> TitleText, DetailText;
    Ref<Image> Picture;
    Ref<SceneObject> Companion;
    Ref<SceneObject> BlockNextReward, RewardGetButton; // for the cats that the player knows
    Ref<Label> TextNextReward;

    TAB_TYPE CurrentTab{};
    bool m_WantsProgress = false;
    DESCRIBED(IslandManagementPopup);
};
