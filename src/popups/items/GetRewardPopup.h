#pragma once

#include "popups/items/GetItemPopup.h"

namespace engine {
class Image;
class Sprite;
} // namespace engine

// What a place in a ranking has brought. Jewels fly to their counter when the player closes it.
//     co_await GetRewardPopup::Show(rewards, LocalizeManager::GetWording("SPRANKING_REWARD"), 3);
class GetRewardPopup : public GetItemPopup {
public:
    static Task<> Show(List<WinEntry> items, Text message, int32_t rank);
    static Task<> ShowGrunbelRace(List<WinEntry> items, Text message, int32_t rank); // they don't fly

    using PopupBase::Close;
    void Close(bool muteSe) override;

protected:
    void Present() override;

private:
    static Task<> Open(List<WinEntry> items, Text message, int32_t rank, bool isGrunbelRace);
    Task<> FlyAndClose(bool muteSe);

    Ref<Label> TextRank;
    Ref<engine::Image> Medal;
    List<Shared<engine::Sprite>> Medals; // from the first place; the last is for all others, too
    Ref<SceneObject> GrunbelRaceDeco;
    bool m_Flies = false, m_IsFlying = false;
    DESCRIBED(GetRewardPopup);
};
