#pragma once

#include "ui/dialogs/PopupManager.h"

namespace engine {
class Label;
}

// Tells the player that they have reached the end of the present content, while the cat consoles them.
//     co_await ComingSoonPopup::Show(ComingSoonPopup::Type::Puzzle);
class ComingSoonPopup : public PopupBase {
public:
    ENUM(Type, int32_t, Story, Puzzle); // the kind of content that will be continued

    static Task<> Show(Type type, PopupManager::CloseType closeType = PopupManager::CloseType::Close);

    using PopupBase::Close;
    void Close(bool muteSe) override;

private:
    void InitPopup(Type type);

    Ref<Label> Message;
    DESCRIBED(ComingSoonPopup);
};
