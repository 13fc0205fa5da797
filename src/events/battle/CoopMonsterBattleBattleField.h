#pragma once

#include "design/events/EventCoopMonsterBattleESData.h"
#include "engine/async/Task.h"
#include "engine/objects/Component.h"
#include "engine/values/Color.h"
#include "engine/values/Vector3.h"
#include "save/events/EventCoopMonsterBattleESSave.h"

namespace engine {
class Animator;
class Camera;
class Template;
} // namespace engine
class AvatarController;
class CakeStorm;

// The beach below the storm, before a camera of its own: four cats with their cakes, and a hungry monster. It shows
// what the rules have decided.
class CoopMonsterBattleBattleField : public Component {
public:
    using Member = Data::User::EventCoopMonsterBattleESSave::UserData;
    using MonsterRow = EventCoopMonsterBattleESData::RewardDataModel;

    void ChangeMewkinDressUp(int32_t place, const Member& member); // nobody stands in an empty place
    Task<> ChangeMewkin(int32_t place, Shared<Member> member);     // one leaves, and the next one comes
    void ShowCakes(int32_t place, int32_t tokens);                 // the more, the higher the heap
    void Act(int32_t place, const char* motion) const;             // once; below 0 for all of them

    void ShowMonster(const MonsterRow& monster);
    Task<> Strike(bool isDodged);
    Task<> Throw(int32_t place, bool isMuch); // until the monster has eaten it
    Task<> Fall();                            // it is full, and everybody is glad
    Task<> Leave();
    Task<> Part(); // the last one, with the storm
    Vector3 GetMonsterHeadPosition() const;
    void EndActs(); // a fight was skipped

    const Ref<Camera>& View() const { return Eye; }
    const Ref<CakeStorm>& Sky() const { return Storm; }
    Ref<SceneObject> PlaceOf(int32_t place) const;
    bool HasBoard = true;   // at the side of a wide window, for which the view makes room
    bool IsResting = false; // nothing goes on, and the view turns from the monster to the cats and back

    void OnStart() override;
    void OnUpdate() override;

private:
    struct Stand {
        Ref<Transform> Cat, Cakes; // the latter one below the other, from the first to the last that shows
        Vector3 Tall;              // where it is in a tall window
        DESCRIBED(Stand);
    };
    struct Monster {
        int32_t Kind = 0; // a key of the MonsterDatas
        Ref<Animator> Body;
        float Height = 2;
        Text Strikes; // its sound
        DESCRIBED(Monster);
    };
    struct Guest {
        Ref<AvatarController> Cat;
        bool IsThere = false;
    };
    void Look();
    void TurnView();
    const Monster* Present() const;
    Task<> Play(const char* state) const; // of the monster, to its end
    void ShowWornEffect();

    List<Stand> Stands;
    List<Monster> Monsters;
    List<Ref<SceneObject>> Cakes; // to throw
    Ref<SceneObject> LayerCake;
    Ref<CakeStorm> Storm;
    Ref<Transform> MonsterPosition, Flying; // cakes in the air
    List<Vector3> MonsterPlaces;            // by their size: the large ones stand further away
    Ref<Camera> Eye;
    Shared<Template> avatarTemplate;
    Color Daylight = Color::White;

    List<Guest> m_Guests;
    List<Vector3> m_Wide;
    int32_t m_Kind = 0, m_Thrown = 0;
    float m_Aside = -1;
    float m_Near = 0; // how far the view has turned to the cats
    float m_UntilTurn = 0;
    bool m_SeesCats = false;
    DESCRIBED(CoopMonsterBattleBattleField);
};
