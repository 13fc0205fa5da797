#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"
#include "save/companions/DressUp.h"

class AvatarPicture;

// A portrait of a dressed cat. Its studio is active only until the portrait is painted, so it costs nothing afterwards.
class AvatarIcon : public Component {
public:
    // Paints the cat in this outfit, framed by a ribbon of the master ranking; ribbonId is 0 for none. Does nothing if
    // both are shown already, unless isForceUpdate is set.
    void SetData(const Data::User::DressUpItems& outfit, int32_t ribbonId, bool isForceUpdate = false);

    void ShowLoading(); // replaces the portrait by the loading sign, until SetData is called

    static int32_t OwnRibbon(); // the id of the player's current ribbon, or 0
    // Shows the mark of this ribbon and hides the others.
    static void ShowRibbon(const List<Ref<SceneObject>>& marks, int32_t ribbonId);

    void OnUpdate() override;

private:
    void SetPainted(bool isPainted) const;

    Ref<AvatarPicture> Picture;
    Ref<SceneObject> Studio, mIconLoading;
    List<Ref<SceneObject>> MastersRanks; // by ribbon, from the first id on
    bool IsOwn = false;                  // shows the player's own cat, and follows its outfit

    Data::User::DressUpItems m_Outfit;
    int32_t m_Ribbon = 0;
    bool m_HasCat = false; // false while the loading sign shows
    int32_t m_FramesToPaint = 0;
    DESCRIBED(AvatarIcon);
};
