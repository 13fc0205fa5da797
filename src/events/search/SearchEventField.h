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

// The 3D scene of the islet with its ruins, and the cats that dig there: the player's own at the last ruin, and those
// of friends. It is far away from the island, and has its own camera.
class SearchEventField : public Component {
public:
    static constexpr int32_t Slots = 6; // the places around a ruin
    using User = tavro_App_API::SearchEventUserInfo;
    using Answer = tavro_App_API::GetSearchEventStatusResponse;
    // Assigns the cats at a ruin to its places. The player's cat gets the first place, even if a friend's cat was
    // there.
    static std::array<const User*, Slots> Place(int32_t ruin, const List<User>& users, int32_t most, const User* own);

    // Places all cats as the server says. Without a response, only the player's cat is there.
    void Initialize(int32_t myDigNo, const Shared<Answer>& answer, const Ref<Transform>& nameTagRoot);
    void SetPickaxeFlg(int32_t ruin, bool digs); // whether the cats there dig or rest
    void MyAvatarAnimationPlay(const char* animation);

    // --- The view, which the player can drag, and which moves towards a ruin during digging
    void CameraMove(Vector2 pixels);
    void CameraFocusPosition(int32_t ruin, bool isCut = false);
    Task<> ChangeModeRuinsDig(int32_t ruin, float seconds);
    void ChangeModeMapSearch(int32_t ruin, float seconds);
    const Ref<Camera>& View() const { return Eye; }
    Vector3 GetRuinsWorldPostion(int32_t ruin) const; // the position of the ruin's marker

    // Sets the look of a ruin: in the mist, under the remaining part of its quilt, or awake.
    void Show(int32_t ruin, bool isLocked, float left, bool isAwake);
    void LiftQuilt(int32_t ruin, float left); // excess pieces of the quilt hop off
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
    void Hold(const Digger& digger, bool holds) const; // shows the pickaxe instead of things that the cat holds
    void Look();
    float MapSize() const;
    Vector3 Within(Vector3 place) const;

    List<Ref<Transform>> ruinsPositionList; // ruin 1 comes first
    Ref<Transform> poolPosition, Sleeper;
    Ref<Camera> Eye;
    Shared<Template> avatarTemplate, nameTagTemplate;

    Dict<Text, Digger> m_Diggers = Dict<Text, Digger>::Empty(); // by friend code
    List<int32_t> m_Dug = List<int32_t>::Empty();               // the ruins at which cats are digging
    Vector3 m_Goal, m_At;
    float m_Zoom = 1;
    double m_Time = 0;
    Tween m_Zooming;
    DESCRIBED(SearchEventField);
};
