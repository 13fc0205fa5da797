#include "popups/puzzle/StagePlayPopup.h"

#include "app/StageContext.h"
#include "assets/AddressableKeyEnum.h"
#include "design/puzzle/StageDatas.h"
#include "engine/ui/Label.h"
#include "ui/dialogs/PopupManager.h"

COMPONENT(StagePlayPopup, BASE(PopupBase), FIELD(Title), OPERATION(OnClick_Play));

void StagePlayPopup::Open(bool /*isRetry*/, const Callback<>& play, const Callback<>& cancel) {
    const auto fill = [=](const Ref<StagePlayPopup>& popup) { popup->InitPopup(play, cancel); };
    PopupManager::Instance()->Show<StagePlayPopup>(AddressableKeyEnum::StagePlayPopup, PopupManager::CloseType::Close,
                                                   {Process, fill}, cancel);
}

void StagePlayPopup::InitPopup(const Callback<>& play, const Callback<>& cancel) {
    m_Play = play;
    m_Cancel = cancel;
    const Shared<Stage> stage = GetStageContext().mStage;
    if (Title) Title->SetText(stage ? std::to_string(stage->displayid) : "");
    OnClose.Append(this, [this] { std::exchange(m_Cancel, {})(); });
}

void StagePlayPopup::OnClick_Play() {
    m_Cancel = {};
    const Callback<> play = std::exchange(m_Play, {});
    Close();
    play();
}
