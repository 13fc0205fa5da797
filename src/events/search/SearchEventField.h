#pragma once

#include "core/Prelude.h"
#include "engine/async/Task.h"
#include "engine/objects/Component.h"
#include "engine/tween/Tween.h"
#include "engine/values/Vector3.h"
#include "server/records/ContestRecords.h"

#include <array>

namespace engine {
class Camera;
class Template;
} // namespace engine
class AvatarController;
class SearchEventNameTag;

// The islet with its ruins, and the cats that dig there: the player's own where it has dug last, and those of friends.
// It lies far off the island, before a camera of its own.
class SearchEventField : public Component {
public:
    static constexpr int32_t Slots = 6; // around a ruin
    using User = tavro_App_API::SearchEventUserInfo;
    using Answer = tavro_App_API::GetSearchEventStatusResponse;
    // Who stands where, of those who dig there. The player's own cat has the first place, whoever had that before.
    static std::array<const User*, Slots> Place(int32_t ruin, const List<User>& users, int32_t most, const User* own);

    // Lets everybody stand where the server says. Without an answer the player's cat is alone.
    void Initialize(int32_t myDigNo, const Shared<Answer>& answer, const Ref<Transform>& nameTagRoot);
    void SetPickaxeFlg(int32_t ruin, bool digs); // whether the cats there dig or have a rest
    void MyAvatarAnimationPlay(const char* animation);

    // The view: a finger drags it, and it goes near to a ruin where the player digs.
    void CameraMove(Vector2 pixels);
    void CameraFocusPosition(int32_t ruin, bool isCut = false);
    Task<> ChangeModeRuinsDig(int32_t ruin, float seconds);
    void ChangeModeMapSearch(int32_t ruin, float seconds);
    const Ref<Camera>& View() const { return Eye; }
    Vector3 GetRuinsWorldPostion(int32_t ruin) const; // of the mark that hangs there

    // What a ruin looks like: in the mist, under as much of its quilt as is left, or awake.
    void Show(int32_t ruin, bool isLocked, float left, bool isAwake);
    void LiftQuilt(int32_t ruin, float left); // whatever is too much hops off
    Task<> LeaveMist(int32_t ruin);
    Task<> WakeUp(int32_t ruin);

    void OnUpdate() override;
    void OnDestroy() override;

private:
    struct Digger {
        Ref<AvatarController> Cat;
        Ref<SearchEventNameTag> Tag;
        int32_t Ruin = 0;
        Text Outfit;
    };
    Ref<Transform> RuinAt(int32_t ruin) const;
    Ref<Transform> PartOf(int32_t ruin, const char* name) const;
    void Stand(const User& user, int32_t ruin, int32_t slot, bool isOwn, const Ref<Transform>& nameTagRoot);
    void LetAct(const Digger& digger) const;
    void Hold(const Digger& digger, bool holds) const; // the pickaxe, in place of what it wears
    void Look();
    float MapSize() const;
    Vector3 Within(Vector3 place) const;

    List<Ref<Transform>> ruinsPositionList; // the first ruin has the number 1
    Ref<Transform> poolPosition, Sleeper;
    Ref<Camera> Eye;
    Shared<Template> avatarTemplate, nameTagTemplate;

    Dict<Text, Digger> m_Diggers = Dict<Text, Digger>::Empty(); // by friend code
    List<int32_t> m_Dug = List<int32_t>::Empty();               // ruins where somebody digs
    Vector3 m_Goal, m_At;
    float m_Zoom = 1;
    double m_Time = 0;
    Tween m_Zooming;
    DESCRIBED(SearchEventField);
};
