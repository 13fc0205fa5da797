#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"
#include "save/companions/DressUp.h"

class AvatarPicture;

// A portrait of a dressed cat. Its studio is open only until the portrait is painted, so it costs nothing afterwards.
class AvatarIcon : public Component {
public:
    // A ribbon of the master ranking frames it; 0 for none.
    void SetData(const Data::User::DressUpItems& outfit, int32_t ribbonId, bool isForceUpdate = false);

    void ShowLoading(); // in place of the last cat, until there is another one

    static int32_t OwnRibbon(); // of the player, or 0
    // Of these marks the one for that ribbon.
    static void ShowRibbon(const List<Ref<SceneObject>>& marks, int32_t ribbonId);

    void OnUpdate() override;

private:
    void SetPainted(bool isPainted) const;

    Ref<AvatarPicture> Picture;
    Ref<SceneObject> Studio, mIconLoading;
    List<Ref<SceneObject>> MastersRanks; // from the first one
    bool IsOwn = false;                  // it shows the player's own cat, whatever that wears

    Data::User::DressUpItems m_Outfit;
    int32_t m_Ribbon = 0;
    bool m_HasCat = false; // or the sign for loading shows
    int32_t m_FramesToPaint = 0;
    DESCRIBED(AvatarIcon);
};
