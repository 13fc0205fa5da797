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

// The 3D scene of the beach below the storm, with its own camera: four cats with their cakes, and a hungry monster. It
// only shows what the rules have decided.
class CoopMonsterBattleBattleField : public Component {
public:
    using Member = Data::User::EventCoopMonsterBattleESSave::UserData;
    using MonsterRow = EventCoopMonsterBattleESData::RewardDataModel;

    void ChangeMewkinDressUp(int32_t place, const Member& member); // an empty place has no cat
    Task<> ChangeMewkin(int32_t place, Shared<Member> member);     // replaces the cat of this place with an animation
    void ShowCakes(int32_t place, int32_t tokens);                 // the height of the heap depends on the tokens
    // Plays an animation once; a place below 0 means all cats.
    void Act(int32_t place, const char* motion) const;

    void ShowMonster(const MonsterRow& monster);
    Task<> Strike(bool isDodged);
    Task<> Throw(int32_t place, bool isMuch); // returns when the monster has eaten it
    Task<> Fall();                            // the monster is full, and the cats celebrate
    Task<> Leave();
    Task<> Part(); // the last monster leaves together with the storm
    Vector3 GetMonsterHeadPosition() const;
    void EndActs(); // after a skipped fight: removes flying cakes, and lets the storm gather again

    const Ref<Camera>& View() const { return Eye; }
    const Ref<CakeStorm>& Sky() const { return Storm; }
    Ref<SceneObject> PlaceOf(int32_t place) const;
    bool HasBoard = true;   // true if a board covers the side of a wide window, so that the view must make room
    bool IsResting = false; // true while nothing happens; the view then alternates between the monster and the cats

    void OnStart() override;
    void OnUpdate() override;

private:
    struct Stand {
        Ref<Transform> Cat, Cakes; // Cakes are stacked from the first child to the last visible one
        Vector3 Tall;              // its position in a tall window
        DESCRIBED(Stand);
    };
    struct Monster {
        int32_t Kind = 0; // a key of the MonsterDatas
        Ref<Animator> Body;
        float Height = 2;
        Text Strikes; // the sound of its attack
        DESCRIBED(Monster);
    };
    struct Guest {
        Ref<AvatarController> Cat;
        bool IsThere = false;
    };
    void Look();
    void TurnView();
    const Monster* Present() const;
    Task<> Play(const char* state) const; // plays an animation of the monster to its end
    void ShowWornEffect();

    List<Stand> Stands;
    List<Monster> Monsters;
    List<Ref<SceneObject>> Cakes; // the originals of thrown cakes
    Ref<SceneObject> LayerCake;
    Ref<CakeStorm> Storm;
    Ref<Transform> MonsterPosition, Flying; // Flying contains the cakes in the air
    List<Vector3> MonsterPlaces;            // by the monsters' size: large ones are further away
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
