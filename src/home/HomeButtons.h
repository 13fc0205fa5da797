#pragma once

#include "home/HomeButtonRows.h"

class HomeButton;

// Makes the buttons of HomeButtonRows when they are first needed, and shows what they have to tell.
class HomeButtons : public Component {
public:
    // Dialogs of events cover theirs.
    void ShowEventButton(bool isShow) { m_ShowsEvents = isShow; }
    // The home has come to rest: whoever has things for an event is called there, once a start of the game.
    void Invite();
    int32_t GetNumActiveEventButton() const;
    Ref<SceneObject> Find(HomeGame::STATE opens) const; // none while there is no such button

    void OnUpdate() override;

private:
    using Row = HomeButtonRows::Row;
    bool IsAllowed(const Row& row) const;
    const Ref<HomeButton>& ButtonOf(size_t row);
    void Open(const Row& row) const;

    List<Ref<Transform>> Places;        // by HomeButtonRows::Place
    Ref<HomeButton> Original, Portrait; // of which they are copies
    List<Ref<HomeButton>> m_Buttons;    // by their rows, none before they are needed
    bool m_ShowsEvents = true;
    float m_UntilLook = 0;
    DESCRIBED(HomeButtons);
};
