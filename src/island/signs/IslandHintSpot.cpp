/*
 * Setup works out from the save, or from the visited friend, whether somebody lives here, and
 * otherwise whether a hint icon shows. A tap moves State from HintIcon to FlavorText, and OnUpdate
 * moves it back when the time is up. Setup can be called again at any time to follow changes in
 * the save.
 */
#include "island/signs/IslandHintSpot.h"

#include "assets/LocalizeManager.h"
#include "core/extensions/SceneObjectExtensions.h"
#include "core/hooks/IslandHooks.h"
#include "engine/frame/Time.h"
#include "island/IslandFocus.h"
#include "save/UserData.h"
#include "save/island/Island.h"
#include "social/FriendManager.h"

COMPONENT(IslandHintSpot, FIELD(FlavorTextWordingKey), FIELD(HintDispProgressKey), FIELD(HintObjectDispProgressKey),
          FIELD(HintIcon), FIELD(HintObject), FIELD(HintHideObject));

using namespace Extensions;

static bool IsPassed(const Text& step) { return Data::UserData::Instance()->mIsland->IsPassedProgressKey(step); }

void IslandHintSpot::Setup() {
    const bool isKnown = IsKnown(), isOwned = isKnown && IsOwned();
    const bool hasSigns = isKnown && IsPassed(HintObjectDispProgressKey);
    const Text owner = FriendManager::IsVisiting() ? FriendManager::Instance()->FriendIdVisiting : Text("");
    SafeSetActive(HintObject, hasSigns);
    SafeSetActive(HintHideObject, hasSigns && !isOwned);
    // Whoever stands here has to go when the island now belongs to somebody else, even if that
    // owner has them too; Come then creates them anew below.
    if (!isOwned || owner != m_Owner) {
        Go();
        if (State == EnumState::Home) State = EnumState::None;
    }
    m_Owner = owner;
    if (isOwned) {
        // Home survives another Setup for the same owner. Any other state is cleared, so that no
        // hint icon shows beside the resident.
        if (State != EnumState::Home) State = EnumState::None;
        ShowHint();
        return Come();
    }
    const bool hints = isKnown && !FriendManager::IsVisiting() && IsPassed(HintDispProgressKey);
    // A hint that is being read keeps its state, or the icon would come back before the text has
    // gone.
    if (!hints) State = EnumState::None;
    else if (State != EnumState::FlavorText) State = EnumState::HintIcon;
    ShowHint();
}

void IslandHintSpot::ShowHint() { SafeSetActive(HintIcon, State == EnumState::HintIcon); }

void IslandHintSpot::OnClickHint() {
    constexpr float HintSeconds = 4;
    if (State != EnumState::HintIcon || !IslandManager::HasInstance() || FriendManager::IsVisiting() ||
        !IslandManager::Instance()->Focus->IsDispIcon3D())
        return;
    State = EnumState::FlavorText;
    m_HintSeconds = HintSeconds;
    ShowHint();
    IslandHooks::ShowFlavorText(GetSceneObject(), LocalizeManager::GetWording(FlavorTextWordingKey), HintSeconds, true);
}

void IslandHintSpot::OnUpdate() {
    if (State != EnumState::FlavorText || (m_HintSeconds -= Time::Delta()) > 0) return;
    State = EnumState::HintIcon;
    ShowHint();
}
