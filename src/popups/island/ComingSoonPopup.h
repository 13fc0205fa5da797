#pragma once

#include "ui/dialogs/PopupManager.h"

namespace engine {
class Label;
}

// The player has seen all that there is yet. The cat comes by to console.
//     co_await ComingSoonPopup::Show(ComingSoonPopup::Type::Puzzle);
class ComingSoonPopup : public PopupBase {
public:
    ENUM(Type, int32_t, Story, Puzzle); // what there will be more of

    static Task<> Show(Type type, PopupManager::CloseType closeType = PopupManager::CloseType::Close);

    using PopupBase::Close;
    void Close(bool muteSe) override;

private:
    void InitPopup(Type type);

    Ref<Label> Message;
    DESCRIBED(ComingSoonPopup);
};
