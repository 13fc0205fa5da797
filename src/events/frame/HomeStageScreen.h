#pragma once

#include "events/frame/EventScreen.h"

// The screen of an event that may count the stages of the city. Then the home's play buttons stand over it, and lead
// into them.
class HomeStageScreen : public EventScreen {
public:
    void Open(bool autoLock, bool muteSe) override;
    using EventScreen::Close;
    void Close(bool muteSe) override;
    void OnUpdate() override;

protected:
    Task<> Due() override; // stages that have opened meanwhile. Whoever has more to say asks here last.
    virtual bool MayPlay() const { return !IsOver(); } // stages still bring something

private:
    bool UsesHome() const; // the event has no stages of its own
    void TakeButtons();
    void ReturnButtons() const;
    bool Play();
    bool TellComingSoon();
    Task<> FollowStage();

    Ref<RectTransform> PlayButtonArea;
    bool m_ShowsPlayButtons = false;
    DESCRIBED(HomeStageScreen);
};
