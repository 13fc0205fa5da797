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

// The board with the game's news. Whoever knows of news queues it, whether the board is open or not; the dialog shows
// what is queued, the most important first:
//     const auto notice = New<NoticePopup::Notice>();
//     notice->Body = "The summer festival begins!";
//     NoticePopup::Add(NoticePopup::Priority::Other, notice);
class NoticePopup : public PopupBase {
public:
    ENUM(ColorType, int32_t, DarkRed, Edge_Red, Edge_Orange, Edge_Green);
    // Lower ones come first. Others lie in between.
    ENUM(Priority, int32_t, Important = -1, Notice_NewBigEvent = 11000, Notice_RevivalEvent = 13000,
         Notice_NormalEvent = 14000, Open_NewBigEvent = 31000, Open_NewCity, Open_NewCamCity, Open_RevivalEvent = 33000,
         Open_NormalEvent = 34000, Open_MiniEvent = 35000, Open_Sale = 36000, Open_LoginBonus = 37000, Other = 65536);
    // Places in the game to which a notice may lead. The home screen goes there once the board has closed.
    ENUM(DeepLink, int32_t, None, Mail_Receive, Mail_Send, Mail_Accept, Todo_City, Todo_Daily, Todo_Event,
         MyRoom_MyData, MyRoom_Partner, MyRoom_Album_Story, MyRoom_Album_Manual, MyRoom_Icon, Shop_Purchase, Shop_VIP,
         Shop_Jewel, Friend_MyFriend, Friend_Search, Friend_Requesting, AR, Event, Event_PowerUp, Event_PresentCarnival,
         Event_SpecialChallenge, Event_StarCollection, City_Jump, StoryDemo, LoginBonus);

    struct Notice {
        int32_t ScheduleID = -1; // each of 0 and more stands on the board once
        int32_t ID = -1;         // these two are set by the queue
        int32_t Priority = 0;
        int64_t TimeStamp = 0; // in Unix seconds; newer ones come first
        bool IsEmergency = false;
        Text Header; // none without a text
        ColorType Color = ColorType::Edge_Red;
        Text ImageURL; // a notice with a picture shows neither of the next two
        Text Body;
        Text TopRightText; // when it was written
        Text Footer;
        float ImagePosY = 0;                // by how much of it the picture lies under the header, which is on top
        Callback<Ref<NoticePopup>> OnClick; // without it the notice can't be tapped
    };
    struct Link {
        DeepLink Kind = DeepLink::None;
        Dict<Text, Text> Arguments;
    };

    // Gives the number of notices, or -1 for one whose schedule is there already; as an environment it may be there
    // with another priority.
    static int32_t Add(int32_t priority, const Shared<Notice>& info, bool isEnvironment = false);
    static int32_t Add(Priority priority, const Shared<Notice>& info, bool isEnvironment = false) {
        return Add(static_cast<int32_t>(priority), info, isEnvironment);
    }
    // What the server has planned as news, in the present language, and a sale that leads to a place in the game.
    static void AddSchedule(Define::Schedule::NOTICETYPE type, const NoticeManifest& manifest, const Text& scheduleID);
    static void AddSale(const Shared<Notice>& sale, DeepLink place);
    static void Clear() { m_ReserveContents.Clear(); }
    static bool RemoveAtIndex(int32_t index);
    static int32_t RemoveAtID(int32_t id);
    static int32_t RemoveAtObject(const Shared<Notice>& info);
    static int32_t Count() { return m_ReserveContents.Count(); }
    static const List<Shared<Notice>>& Notices() { return m_ReserveContents; }

    // How a running event is announced, with the title in all languages. Missions have one for each schedule, other
    // events one for their type. None without a picture.
    struct EventInfo {
        Text URL = "";
        Text Title = "";
        ColorType Color = ColorType::Edge_Red;
        float BannerPosY = 0;

        Text GetTitle() const;
    };
    static void RegisterEventInfo(Define::Schedule::EVENTTYPE type, const EventInfo& info, const Text& scheduleID = {});
    static EventInfo GetEventInfo(Define::Schedule::EVENTTYPE type, const Text& scheduleID = {});

    // The address that leads to this place, or empty for one without.
    static Text CreateDeepLink(DeepLink arg);
    // The kind is None for an address that leads nowhere in the game.
    static Link ParseDeepLink(const Text& url);
    // Fills in what addresses of notices say of the player, the device and the game: "[username]", "[os]", ...
    static Text ConvertReservedWordUrl(const Text& src);
    // Opens the page of a notice in the game or, depending on the notice, in the player's browser.
    static void OpenPage(const NoticeManifest& notice, const Callback<>& closed = {});

    // Shows either the emergencies or all else, and tells where the player wants to go.
    static Task<DeepLink> Show(bool isEmergency = false);
    // For taps on notices: closes the board if the address leads to a place in the game.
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
    Ref<NoticeItem> TextItem, ImageItem; // what the notices are copies of
    Ref<SceneObject> EmptyMessage, IgnoreToday, EventSchedule, EventScheduleNotice;
    Ref<Toggle> Check;
    List<Ref<NoticeItem>> m_Items;
    bool m_IsEmergency = false, m_IsClosing = false;

    static inline Static<Dict<Text, EventInfo>> m_EventInfo;
    static inline Static<List<Shared<Notice>>> m_ReserveContents{List<Shared<Notice>>::Empty()};
    DESCRIBED(NoticePopup);
};
