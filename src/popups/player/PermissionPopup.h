#pragma once

#include "ui/dialogs/PopupBase.h"

namespace engine {
class Label;
}

// Explains what a permission is for, before the device asks for it.
class PermissionPopup : public PopupBase {
public:
    void InitPopup(const Text& title, const Text& desc, const Text& warning, const Callback<>& closed);

private:
    Ref<Label> Title, Desc, Desc_Red;
    DESCRIBED(PermissionPopup);
};
