#pragma once

#include "ui/dialogs/PopupBase.h"

class ScheduleUnit;

// Lists the events that will begin soon, grouped by kind.
class SchedulePopup : public PopupBase {
public:
    // Hides the current dialog, which is shown again afterwards.
    static void Show();
    // Returns true if the server has announced any events. Their list must have been fetched before.
    static bool HasEvents();

private:
    void InitPopup();

    Ref<Transform> Contents;
    Ref<SceneObject> Category, Space; // the templates of the list's parts
    Ref<ScheduleUnit> Unit;
    List<Ref<SceneObject>> m_Parts;
    DESCRIBED(SchedulePopup);
};
