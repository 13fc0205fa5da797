#pragma once

#include "home/HomeButtonRows.h"

class HomeButton;

// Creates the buttons of HomeButtonRows when they are first needed, and updates them four times per second.
class HomeButtons : public Component {
public:
    // Shows or hides the buttons of events, which would otherwise lie over an event's dialog.
    void ShowEventButton(bool isShow) { m_ShowsEvents = isShow; }
    // Shows balloons over the buttons where the player can use or collect an item. Called when the home comes to rest;
    // events get theirs once per start of the game.
    void Invite();
    int32_t GetNumActiveEventButton() const;
    Ref<SceneObject> Find(HomeGame::STATE opens) const; // null while the button is hidden

    void OnUpdate() override;

private:
    using Row = HomeButtonRows::Row;
    bool IsAllowed(const Row& row) const;
    const Ref<HomeButton>& ButtonOf(size_t row);
    void Open(const Row& row) const;

    List<Ref<Transform>> Places;        // the parents of the buttons, by HomeButtonRows::Place
    Ref<HomeButton> Original, Portrait; // the buttons that are copied
    List<Ref<HomeButton>> m_Buttons;    // by row; null before they are first needed
    bool m_ShowsEvents = true;
    float m_UntilLook = 0;
    DESCRIBED(HomeButtons);
};
