#pragma once

#include "events/frame/EventScreen.h"

// The base class of event screens that may count the city's stages. In that case the home's play buttons are shown over
// the screen.
class HomeStageScreen : public EventScreen {
public:
    void Open(bool autoLock, bool muteSe) override;
    using EventScreen::Close;
    void Close(bool muteSe) override;
    void OnUpdate() override;

protected:
    Task<> Due() override; // Announces stages that have opened meanwhile. Derived classes call this last.
    virtual bool MayPlay() const { return !IsOver(); } // true while stages still give something

private:
    bool UsesHome() const; // true if the event has no stages of its own
    void TakeButtons();
    void ReturnButtons() const;
    bool Play();
    bool TellComingSoon();
    Task<> FollowStage();

    Ref<RectTransform> PlayButtonArea;
    bool m_ShowsPlayButtons = false;
    DESCRIBED(HomeStageScreen);
};
