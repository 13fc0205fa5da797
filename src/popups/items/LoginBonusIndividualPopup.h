#pragma once

#include "design/events/LoginBonusIndividualManifest.h"
#include "popups/items/LoginBonusCardsPopup.h"

namespace engine {
class Image;
class Label;
} // namespace engine
class LoginBonusIndividualHorizontalViewController;
namespace tavro_App_API {
struct LoginBonusIndividualMaster;
struct Schedule;
} // namespace tavro_App_API

// A log-in bonus that the server gives to selected players, with its own title and pictures.
class LoginBonusIndividualPopup : public LoginBonusCardsPopup {
public:
    // Presents today's gifts if isReceiving is true. Otherwise it only shows the calendar. Shows nothing if the server
    // has ended the bonus meanwhile.
    static Task<> Show(Text id, bool isReceiving);

    void OnUpdate() override;

protected:
    void ShowDays(const List<Shared<LoginBonusDayData>>& days) override;
    Ref<LoginBonusDay> FindCard(int32_t place) const override;

private:
    void InitPopup(const tavro_App_API::LoginBonusIndividualMaster& bonus, const tavro_App_API::Schedule& schedule,
                   bool isReceiving);
    // Loads the picture from the atlas of this bonus. An empty name hides the image.
    void ShowPicture(const Ref<Image>& place, const Text& name);

    Ref<SceneObject> TitleObject, LimitTimeObject, SpecialRewardBoard, Friends;
    Ref<Label> TitleText, LimitTimeText, SpecialRewardText;
    Ref<Image> BgImageUp, BgImageCenter, BgImageDown, PickUpImage;
    // PickUp shows the best gift: beside the cards of a week, or below a longer row.
    Ref<Transform> PickUp, ShortPlace, LongPlace;
    Ref<LoginBonusIndividualHorizontalViewController> Row;
    Text m_Id;
    LoginBonusIndividualManifest m_Manifest;
    int32_t m_Today = 0;
    DESCRIBED(LoginBonusIndividualPopup);
};
