/*
 * Keeps at most one monster below this object and swaps it when another address is asked for.
 * Show() notes the address and starts the load, whose callback creates the monster, hands it the
 * game and lets it idle. The other methods pass their calls on to the monster, if there is one.
 */
#include "characters/MonsterPlace.h"

#include "assets/ResManager.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/Template.h"
#include "engine/objects/Transform.h"

COMPONENT(MonsterPlace);

void MonsterPlace::Show(PuzzleGame& game, const Text& address) {
    // The same address while its model still loads ends here too, so no second load starts.
    if (address == m_Address && (m_Monster || !address.IsEmpty())) return Play(Monster::Act::Idle);
    if (m_Monster) Destroy(m_Monster->GetSceneObject());
    m_Monster = nullptr;
    m_Address = address;
    if (address.IsEmpty()) return;
    const auto place = [this, address, game = &game](const Shared<Template>& model) {
        // Drops a model that is no longer wanted. After requests for A, B and A again, two loads
        // of A may arrive, and the second finds the monster already here.
        if (address != m_Address || m_Monster) return;
        m_Monster = Instantiate(model->Root(), GetTransform(), false)->GetComponent<Monster>(Search::Below);
        if (!m_Monster) return;
        m_Monster->Init(*game);
        m_Monster->Play(Monster::Act::Idle);
    };
    ResManager::Instance()->AddressableLoadAsset<Template>(address, {this, place},
                                                           ResManager::CachePriority::PuzzleStage);
}

void MonsterPlace::Play(Monster::Act act, const Callback<>& finished, const Callback<>& blow) {
    if (m_Monster && m_Monster->IsOn()) return m_Monster->Play(act, finished, blow);
    // Both callbacks run even without a monster, the blow first, so that a caller waiting for them
    // goes on.
    blow();
    finished();
}

void MonsterPlace::SetPace(float pace) {
    if (m_Monster) m_Monster->SetPace(pace);
}

Vector3 MonsterPlace::HeadPosition() const {
    return m_Monster ? GetTransform()->ToLocal(m_Monster->GetHeadPosition()) : Vector3();
}
