#pragma once

#include "events/frame/HomeStageScreen.h"

namespace engine {
class Image;
class Label;
class Sprite;
class Template;
struct PointerEvent;
} // namespace engine
namespace Data::User {
class EventSearchEventSave;
}
namespace tavro_App_API {
struct GetSearchEventStatusResponse;
}
class Ruins;
class SearchEventField;
class SearchEventRuins;

// The screen of the ruins: the player looks around, digs, and sees what friends have done.
class SearchEventPopup : public HomeStageScreen {
public:
    SearchEventPopup();
    ~SearchEventPopup() override;

    void OnClickRuinsButton(int32_t id);
    void OnClickAddFriend() { Do(AddFriends()); }
    void OnClickNextRuins();
    void OnClickPickaxeMessageClose();

    using HomeStageScreen::Close;
    void Close(bool muteSe) override;
    void OnStart() override;
    void OnUpdate() override;

protected:
    void Fill() override;
    Task<> Due() override;
    bool BelongsToPlace(const PopupBase& dialog) const override;
    bool MayPlay() const override; // true while more pickaxes are useful

private:
    using Answer = tavro_App_API::GetSearchEventStatusResponse;

    void MakeMarkers();
    void ShowRuins();
    void ShowPickaxes();
    void ShowProgress();
    void ShowBalloons();
    void Drag(PointerEvent& event);
    void Slide();
    Ref<SearchEventRuins> MarkerOf(int32_t id) const;

    Task<> Arrive();
    Task<> TeachDigging();
    Task<> TeachFriends();
    Task<bool> Ask(); // asks the server, except offline; returns false without a response
    Task<> Refresh();
    Task<> ShowDigs(); // shows friends' digs, and the ruins that they have finished
    Task<> Dig(int32_t id, bool isDoneByFriends);
    Task<> TellLocked();
    Task<> OpenStep();
    Task<> TakeHonor();
    Task<> End();

    Ref<SceneObject> AddFriendButtonObject, AddFriendMessage, SearchItemObject, SearchItemMessage, LoupeIcon,
        HonorItemCheckObject, AllCompleteEffectObject, Mist;
    Ref<Label> SearchItemCountText, SearchProgressText;
    Ref<Image> SearchItemIcon, ProgressFill;
    Ref<Transform> nameTagRoot, Markers;
    Ref<SearchEventRuins> RuinsTemplate;
    List<Shared<Sprite>> RuinsIconSprites;
    List<Ref<RectTransform>> UITopTransfroms, UIBottomTransfroms;
    Shared<Template> FieldTemplate;

    Shared<Ruins> m_Ruins;
    Shared<Data::User::EventSearchEventSave> m_Reached;
    Shared<Answer> m_Answer;
    Ref<SearchEventField> m_Field;
    List<Ref<SearchEventRuins>> m_Markers;
    bool m_HasArrived = false, m_HasNews = false, m_WantsStage = false;
    bool m_HasLookedAround = false; // the player has moved the view away from the chosen ruin
    int64_t m_AskedAt = 0;
    float m_FriendsSeconds = 0, m_Aside = 0;
    int32_t m_Selected = 0, m_FriendsAtFirst = 0;
    Task<> m_Refreshing;
    DESCRIBED(SearchEventPopup);
};
