#pragma once

#include "home/HomeGame.h"

// The menu of the home and its pages. Each page returns to the menu when it closes.
class HomeOptions : public HomeConcern {
public:
    using HomeConcern::HomeConcern;

    Task<> OnOptionMenuPopup_Enter();
    Task<> OnOptionProfile_Enter();
    Task<> OnOptionNotice_Enter();
    Task<> OnOptionHelp_Enter();
    Task<> OnOptionSetting_Enter();
    Task<> OnOptionSetting_Save();
    Task<> OnOptionJemInfo_Enter();
    Task<> OnOptionInfomation_Enter();
    Task<> OnOptionSupportId_Enter();
    Task<> OnOptionGoToTitle_Enter();
    Task<> OnOptionPresent_Enter();
    Task<> OnOptionFriend_Enter();

private:
    bool m_IsReturn = false;
};
