#pragma once

#include "popups/items/GetItemPopup.h"

namespace engine {
class Image;
class Sprite;
} // namespace engine

// Shows the rewards for a place in a ranking. When the player closes the dialog, jewels fly to their counter.
//     co_await GetRewardPopup::Show(rewards, LocalizeManager::GetWording("SPRANKING_REWARD"), 3);
class GetRewardPopup : public GetItemPopup {
public:
    static Task<> Show(List<WinEntry> items, Text message, int32_t rank);
    static Task<> ShowGrunbelRace(List<WinEntry> items, Text message, int32_t rank); // the jewels don't fly here

    using PopupBase::Close;
    void Close(bool muteSe) override;

protected:
    void Present() override;

private:
    static Task<> Open(List<WinEntry> items, Text message, int32_t rank, bool isGrunbelRace);
    Task<> FlyAndClose(bool muteSe);

    Ref<Label> TextRank;
    Ref<engine::Image> Medal;
    List<Shared<engine::Sprite>> Medals; // by place, from the first; the last one is for all other places
    Ref<SceneObject> GrunbelRaceDeco;
    bool m_Flies = false, m_IsFlying = false;
    DESCRIBED(GetRewardPopup);
};
