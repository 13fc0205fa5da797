#pragma once

#include "engine/async/Task.h"
#include "ui/dialogs/PopupManager.h"

class RewardUnit;

// Materials that the player has for the first time, and the clothes that they pay for.
//     co_await GetMaterialPopup::Show({500, 502});
class GetMaterialPopup : public PopupBase {
public:
    static Task<> Show(List<int32_t> materials, PopupManager::CloseType closeType = PopupManager::CloseType::Close);
    // Above a screen where the player has got them, so that he needn't wait for the home. Tickets are told there.
    static Task<> ShowNew(); // none without new ones

private:
    void InitPopup(const List<int32_t>& materials);
    void ShowClothes(const List<int32_t>& clothes);
    void Add(const Ref<Transform>& row, int32_t item, const Text& name);

    Ref<RewardUnit> Item; // one of them
    Ref<Transform> Items, Clothes;
    Ref<SceneObject> Wardrobe; // all about clothes
    Ref<SceneObject> ClothesMessage, MoreClothes;
    Ref<SceneObject> TourMessage; // there are more of them in a tour that is open
    List<Ref<RewardUnit>> m_Units;
    DESCRIBED(GetMaterialPopup);
};
