#pragma once

#include "engine/async/Task.h"
#include "ui/dialogs/PopupManager.h"

class RewardUnit;

// Presents materials that the player has got for the first time, and the clothes that can be bought with them.
//     co_await GetMaterialPopup::Show({500, 502});
class GetMaterialPopup : public PopupBase {
public:
    static Task<> Show(List<int32_t> materials, PopupManager::CloseType closeType = PopupManager::CloseType::Close);
    // Shows all materials that haven't been presented yet, on the screen where the player got them instead of later at
    // home. Tickets are left out, since they are presented at home.
    static Task<> ShowNew(); // does nothing without new materials

private:
    void InitPopup(const List<int32_t>& materials);
    void ShowClothes(const List<int32_t>& clothes);
    void Add(const Ref<Transform>& row, int32_t item, const Text& name);

    Ref<RewardUnit> Item; // the template of the items
    Ref<Transform> Items, Clothes;
    Ref<SceneObject> Wardrobe; // everything about clothes
    Ref<SceneObject> ClothesMessage, MoreClothes;
    Ref<SceneObject> TourMessage; // says that an open tour has more of these materials
    List<Ref<RewardUnit>> m_Units;
    DESCRIBED(GetMaterialPopup);
};
