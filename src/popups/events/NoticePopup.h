#pragma once

#include "core/Language.h"
#include "engine/async/Task.h"
#include "ui/dialogs/PopupBase.h"

namespace Define::Schedule {
enum class EVENTTYPE : int32_t;
enum class NOTICETYPE : int32_t;
} // namespace Define::Schedule
namespace engine {
class Toggle;
}
class NoticeItem;
struct NoticeManifest;

// The board with the game's news. Any part of the game can queue notices, whether the board is open or not; the dialog
// shows the queued ones, the most important first:
//     const auto notice = New<NoticePopup::Notice>();
//     notice->Body = "The summer festival begins!";
//     NoticePopup::Add(NoticePopup::Priority::Other, notice);
class NoticePopup : public PopupBase {
public:
    ENUM(ColorType, int32_t, DarkRed, Edge_Red, Edge_Orange, Edge_Green);
    // Notices with lower values are shown first. Values between these are valid, too.
    ENUM(Priority, int32_t, Important = -1, Notice_NewBigEvent = 11000, Notice_RevivalEvent = 13000,
         Notice_NormalEvent = 14000, Open_NewBigEvent = 31000, Open_NewCity, Open_NewCamCity, Open_RevivalEvent = 33000,
         Open_NormalEvent = 34000, Open_MiniEvent = 35000, Open_Sale = 36000, Open_LoginBonus = 37000, Other = 65536);
    // Places in the game that a notice can link to. The home screen opens them once the board has closed.
    ENUM(DeepLink, int32_t, None, Mail_Receive, Mail_Send, Mail_Accept, Todo_City, Todo_Daily, Todo_Event,
         MyRoom_MyData, MyRoom_Partner, MyRoom_Album_Story, MyRoom_Album_Manual, MyRoom_Icon, Shop_Purchase, Shop_VIP,
         Shop_Jewel, Friend_MyFriend, Friend_Search, Friend_Requesting, AR, Event, Event_PowerUp, Event_PresentCarnival,
         Event_SpecialChallenge, Event_StarCollection, City_Jump, StoryDemo, LoginBonus);

    struct Notice {
        int32_t ScheduleID = -1; // from 0 on, only one notice with this id can be queued; -1 for none
        int32_t ID = -1;         // ID and Priority are set by Add
        int32_t Priority = 0;
        int64_t TimeStamp = 0; // Unix seconds; newer notices come first
        bool IsEmergency = false;
        Text Header; // empty for none
        ColorType Color = ColorType::Edge_Red;
        Text ImageURL; // if set, Body and TopRightText are not shown
        Text Body;
        Text TopRightText; // the date of the notice
        Text Footer;
        float ImagePosY = 0;                // pixels of the picture that the header covers
        Callback<Ref<NoticePopup>> OnClick; // if empty, the notice can't be tapped
    };
    struct Link {
        DeepLink Kind = DeepLink::None;
        Dict<Text, Text> Arguments;
    };

    // Queues a notice and returns the number of queued notices. Returns -1 if a notice of the same schedule is queued
    // already; with isEnvironment, only if its priority is the same, too.
    static int32_t Add(int32_t priority, const Shared<Notice>& info, bool isEnvironment = false);
    static int32_t Add(Priority priority, const Shared<Notice>& info, bool isEnvironment = false) {
        return Add(static_cast<int32_t>(priority), info, isEnvironment);
    }
    // Queues a notice that the server has scheduled, in the current language.
    static void AddSchedule(Define::Schedule::NOTICETYPE type, const NoticeManifest& manifest, const Text& scheduleID);
    // Queues the notice of a sale. A tap leads to this place, unless it is None.
    static void AddSale(const Shared<Notice>& sale, DeepLink place);
    static void Clear() { m_ReserveContents.Clear(); }
    static bool RemoveAtIndex(int32_t index);
    static int32_t RemoveAtID(int32_t id);
    static int32_t RemoveAtObject(const Shared<Notice>& info);
    static int32_t Count() { return m_ReserveContents.Count(); }
    static const List<Shared<Notice>>& Notices() { return m_ReserveContents; }

    // The banner that announces a running event, with its title in all languages. Missions register one for each
    // schedule, other events one for their type. Events without a picture have none.
    struct EventInfo {
        Text URL = "";
        Text Title = "";
        ColorType Color = ColorType::Edge_Red;
        float BannerPosY = 0;

        Text GetTitle() const;
    };
    static void RegisterEventInfo(Define::Schedule::EVENTTYPE type, const EventInfo& info, const Text& scheduleID = {});
    static EventInfo GetEventInfo(Define::Schedule::EVENTTYPE type, const Text& scheduleID = {});

    // Returns the URL that opens this place, or an empty text if it has none.
    static Text CreateDeepLink(DeepLink arg);
    // Returns the kind None if the URL doesn't lead to a place in the game.
    static Link ParseDeepLink(const Text& url);
    // Replaces the placeholders in a notice's URL, such as "[username]" and "[os]", by data of the player, the device
    // and the game. "[uuid]" becomes empty, except in URLs of the game's own server.
    static Text ConvertReservedWordUrl(const Text& src);
    // Opens the web page of a notice in the game or, if the notice says so, in the device's browser.
    static void OpenPage(const NoticeManifest& notice, const Callback<>& closed = {});

    // Shows either the emergency notices or all others. Returns the place that the player wants to go to.
    static Task<DeepLink> Show(bool isEmergency = false);
    // Called when a notice is tapped. If the URL leads to a place in the game, closes the board and returns true.
    bool OpenDeepLinkIfNeeds(const Text& url);
    Link DeepLinkArgs;

    using PopupBase::Close;
    void Close(bool muteSe) override;
    void OnUpdate() override;

private:
    void InitPopup(bool isEmergency);
    void OnClick_EventSchedule();
    void ShowPage();
    void Tap(const Shared<Notice>& notice);
    void RememberToSkip() const;

    Ref<Transform> Contents;
    Ref<NoticeItem> TextItem, ImageItem; // the templates of the notices
    Ref<SceneObject> EmptyMessage, IgnoreToday, EventSchedule, EventScheduleNotice;
    Ref<Toggle> Check;
    List<Ref<NoticeItem>> m_Items;
    bool m_IsEmergency = false, m_IsClosing = false;

    static inline Static<Dict<Text, EventInfo>> m_EventInfo;
    static inline Static<List<Shared<Notice>>> m_ReserveContents{List<Shared<Notice>>::Empty()};
    DESCRIBED(NoticePopup);
};
