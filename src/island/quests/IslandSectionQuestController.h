#pragma once

#include "core/Prelude.h"
#include "engine/async/Task.h"
#include "island/sections/SectionLife.h"

namespace engine {
class VirtualCamera;
}
class MonsterUI3DController;

// Where monsters wait on the island. What stands there comes and goes with the steps that the player has made.
class IslandSectionQuestController : public Component {
public:
    // From this step on something stands at a spot, or no longer. Of a spot the last step that was made counts.
    struct Entry {
        Ref<SceneObject> ProgressObject; // called like the step
        bool IsCreate = true, IsDispMapIcon = false;
        Text DicKey; // of the spot
        Text TemplateName;
        Ref<Transform> TemplateTransform;
        DESCRIBED(Entry);
    };

    int32_t SectionId = 0;
    List<Entry> SpotList = List<Entry>::Empty();
    SectionProgressData::SectionMewkinData MewkinData; // who is afraid of what stands there; nobody without a number

    void UpdateSection(); // whoever was afraid goes with the last monster
    void SettleMewkin();  // and is there as long as one stands there
    Task<> AppearMewkin();
    // Over whom stands there now, as far as the island's map shows them.
    List<Ref<MonsterUI3DController>> Signs() const;
    // The first one comes out, so that the player sees it.
    Task<> CreateMonsterIcon();

private:
    struct Spot {
        Ref<SceneObject> TemplateInstance; // none while it loads, or where there is no such template
    };
    void Load(const Entry& entry);

    Dict<Text, Spot> m_Spots = Dict<Text, Spot>::Empty();
    DESCRIBED(IslandSectionQuestController);
};

class IslandSectionRepelQuestController : public IslandSectionQuestController {
public:
    int32_t RepelMasterID = 0;       // the fight for which its monster waits
    Ref<VirtualCamera> BattleCamera; // what it sees lies behind the board of that fight
    DESCRIBED(IslandSectionRepelQuestController);
};

// Where the thief cat turns up, once enough has been rebuilt around it.
class IslandSectionDrubboController : public IslandSectionQuestController {
public:
    int32_t ReleaseAreaId = 0;
    List<Ref<SceneObject>> SectionProgressList = List<Ref<SceneObject>>::Empty(); // called like its steps
    DESCRIBED(IslandSectionDrubboController);
};

class IslandSectionBossQuestController : public IslandSectionQuestController {
    DESCRIBED(IslandSectionBossQuestController);
};
