#pragma once

#include "core/Prelude.h"
#include "engine/async/Task.h"
#include "island/sections/SectionLife.h"

namespace engine {
class VirtualCamera;
}
class MonsterUI3DController;

// A place on the island where monsters wait. They come and go with the steps that the player has made.
class IslandSectionQuestController : public Component {
public:
    // With this step, something appears at a spot or disappears. The last step of a spot that was made counts.
    struct Entry {
        Ref<SceneObject> ProgressObject; // has the name of the step
        bool IsCreate = true, IsDispMapIcon = false;
        Text DicKey; // key of the spot
        Text TemplateName;
        Ref<Transform> TemplateTransform;
        DESCRIBED(Entry);
    };

    int32_t SectionId = 0;
    List<Entry> SpotList = List<Entry>::Empty();
    // The cat that is afraid of the monster; none without a MewkinTransform.
    SectionProgressData::SectionMewkinData MewkinData;

    void UpdateSection(); // the cat goes with the last monster
    void SettleMewkin();  // the cat is there as long as a monster is
    Task<> AppearMewkin();
    // Returns the signs of the present monsters, if the island's map shows them.
    List<Ref<MonsterUI3DController>> Signs() const;
    // Shows the first sign, so that the player notices the monster.
    Task<> CreateMonsterIcon();

private:
    struct Spot {
        Ref<SceneObject> TemplateInstance; // null while it loads, or if the template is missing
    };
    void Load(const Entry& entry);

    Dict<Text, Spot> m_Spots = Dict<Text, Spot>::Empty();
    DESCRIBED(IslandSectionQuestController);
};

class IslandSectionRepelQuestController : public IslandSectionQuestController {
public:
    int32_t RepelMasterID = 0;       // the fight for which its monster waits
    Ref<VirtualCamera> BattleCamera; // shows the background for the board of that fight
    DESCRIBED(IslandSectionRepelQuestController);
};

// Where the thief cat turns up, once enough has been rebuilt around it.
class IslandSectionDrubboController : public IslandSectionQuestController {
public:
    int32_t ReleaseAreaId = 0;
    List<Ref<SceneObject>> SectionProgressList = List<Ref<SceneObject>>::Empty(); // these have the names of its steps
    DESCRIBED(IslandSectionDrubboController);
};

class IslandSectionBossQuestController : public IslandSectionQuestController {
    DESCRIBED(IslandSectionBossQuestController);
};
