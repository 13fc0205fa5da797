#pragma once

#include "ui/dialogs/PopupBase.h"

class ScheduleUnit;

// The events that will begin soon, by their kinds.
class SchedulePopup : public PopupBase {
public:
    // In place of the present dialog, which comes back afterwards.
    static void Show();
    // Whether the server has announced any; their list must have been fetched.
    static bool HasEvents();

private:
    void InitPopup();

    Ref<Transform> Contents;
    Ref<SceneObject> Category, Space; // what the parts of the list are copies of
    Ref<ScheduleUnit> Unit;
    List<Ref<SceneObject>> m_Parts;
    DESCRIBED(SchedulePopup);
};
