/*
 * Fades a sound source by its distance from the point on the ground at which the camera looks,
 * checking about ten times a second.
 */
#include "island/IslandSound.h"

#include "core/hooks/IslandHooks.h"
#include "engine/draw/Camera.h"
#include "engine/frame/Time.h"
#include "engine/objects/Transform.h"
#include "engine/sound/SoundSource.h"
#include "island/IslandManager.h"
#include "save/UserData.h"
#include "save/player/Option.h"
#include "ui/dialogs/PopupManager.h"

#include <algorithm>

COMPONENT(IslandSound);

float IslandSound::Share(Vector3 place) {
    constexpr float Near = 3, Far = 15;
    const Ref<Camera> camera = IslandManager::IsExist() ? IslandManager::Instance()->Camera : Ref<Camera>();
    if (!camera || PopupManager::Instance()->GetActivePopupCount() > 0 || IslandHooks::IsStoryPlaying() ||
        !Data::UserData::Instance()->mOption->UseSE())
        return 0;
    const Vector3 eye = camera->GetTransform()->Position(), way = camera->GetTransform()->Forward();
    // Follows the view down to height 0: from height 10 with way.y at -0.5, that is 20 times way.
    // A camera that does not look down uses its own position.
    const Vector3 seen = way.y < 0 ? eye - way * (eye.y / way.y) : eye;
    // Full up to a distance of 3, half at 9, silent from 15.
    return std::clamp((Far - Distance(seen, place)) / (Far - Near), 0.0f, 1.0f);
}

void IslandSound::OnEnable() {
    // When enabled again, the source has its faded volume, which must not replace the full one.
    if (m_Source) return;
    m_Source = GetComponent<SoundSource>();
    if (!m_Source) return;
    m_Volume = m_Source->Volume();
    m_Source->SetVolume(0);
}

void IslandSound::OnUpdate() {
    constexpr float Interval = 0.1f;
    if (!m_Source || (m_Seconds -= Time::Delta()) > 0) return;
    m_Seconds = Interval;
    m_Source->SetVolume(m_Volume * Share(GetTransform()->Position()));
}
