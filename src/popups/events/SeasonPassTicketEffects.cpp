/*
 * Fills the block that advertises a season pass's ticket and handles the tap on its link. Init
 * must run first, since it stores the dialog and the kind of pass that the tap handler needs. The
 * handler leaves a request in the save data of the current pass and then closes the dialog.
 */
#include "popups/events/SeasonPassTicketEffects.h"

#include "assets/LocalizeManager.h"
#include "core/StringUtils.h"
#include "core/define/Stage.h"
#include "design/items/ItemHelper.h"
#include "engine/text/Format.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "events/ScheduleManager.h"
#include "save/events/EventSeasonPassNSSave.h"
#include "session/StageContext.h"
#include "ui/dialogs/PopupBase.h"

COMPONENT(SeasonPassTicketEffects, FIELD(TicketImage), FIELD(MoveBonus), FIELD(ContinueBonus), FIELD(GoToBuyTicket),
          OPERATION(OnClick_GoToBuyTicket));

void SeasonPassTicketEffects::Init(const Ref<PopupBase>& popup,
                                   const EventSeasonPassESData::EventSeasonPassBaseData& pass, bool isPurchasedTicket,
                                   bool isNS) {
    m_Popup = popup;
    m_IsNS = isNS;
    if (GoToBuyTicket) GoToBuyTicket->SetActive(!isPurchasedTicket);
    // The label is hidden for a bonus of 0 or less, so a pass with only one of the two bonuses
    // shows a single line.
    const auto show = [](const Ref<Label>& label, const char* key, int32_t moves) {
        label->GetSceneObject()->SetActive(moves > 0);
        label->SetText(StringUtils::SafeFormat(LocalizeManager::GetWording(key), moves));
    };
    show(MoveBonus, "SEASONPASS_EFFECT1", pass.TicketBonusMove);
    show(ContinueBonus, "SEASONPASS_EFFECT2", pass.TicketBonusMoveContinue);
    // D5 pads the id with zeros to five digits: 12 gives "SeasonPass_00012Atlas", or
    // "SeasonPassNS_00012Atlas" if isNS is true.
    const Text atlas = Format(isNS ? "SeasonPassNS_{0:D5}Atlas" : "SeasonPass_{0:D5}Atlas", pass.DataId);
    // If the season has no ticket sprite, the template's one is kept.
    const auto draw = [this](const Shared<Sprite>& ticket) {
        if (ticket) TicketImage->SetSprite(ticket);
    };
    ItemHelper::GetIconSprite(ItemHelper::IconKey{atlas, "Ticket"}, {this, draw});
}

void SeasonPassTicketEffects::OnClick_GoToBuyTicket() {
    const Ref<ScheduleManager> schedules = ScheduleManager::Instance();
    const Shared<Data::User::EventSeasonPassESSave> save =
        m_IsNS ? schedules->mCurrentSave_SeasonPassNS() : schedules->mCurrentSave_SeasonPassES();
    // Without a current save there is nowhere to leave the request, so the dialog stays open.
    if (!save || !m_Popup) return;
    save->toBuyTicket = true;
    m_Popup->PushBackKey();
    if (!m_IsNS) return;
    // The ticket's dialog is opened by the island.
    GetStageContext().IsEventDirectShowCheck = true;
    GetStageContext().TransitionEventDirectRequest = Define::Stage::EventType::SeasonPassNS;
}
