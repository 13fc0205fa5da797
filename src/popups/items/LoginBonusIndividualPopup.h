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

// A bonus that the server gives to some players. It brings its own title and pictures.
class LoginBonusIndividualPopup : public LoginBonusCardsPopup {
public:
    // To receive what today brings, or to look at it. Nothing shows when the server has ended it meanwhile.
    static Task<> Show(Text id, bool isReceiving);

    void OnUpdate() override;

protected:
    void ShowDays(const List<Shared<LoginBonusDayData>>& days) override;
    Ref<LoginBonusDay> FindCard(int32_t place) const override;

private:
    void InitPopup(const tavro_App_API::LoginBonusIndividualMaster& bonus, const tavro_App_API::Schedule& schedule,
                   bool isReceiving);
    // From the pictures of this bonus, if it has any.
    void ShowPicture(const Ref<Image>& place, const Text& name);

    Ref<SceneObject> TitleObject, LimitTimeObject, SpecialRewardBoard, Friends;
    Ref<Label> TitleText, LimitTimeText, SpecialRewardText;
    Ref<Image> BgImageUp, BgImageCenter, BgImageDown, PickUpImage;
    Ref<Transform> PickUp, ShortPlace, LongPlace; // where the best gift is shown, beside a week and below a long row
    Ref<LoginBonusIndividualHorizontalViewController> Row;
    Text m_Id;
    LoginBonusIndividualManifest m_Manifest;
    int32_t m_Today = 0;
    DESCRIBED(LoginBonusIndividualPopup);
};
