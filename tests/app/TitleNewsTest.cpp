/*
 * Checks how notices from the server's schedules appear on the title screen, as banners that take
 * turns and as a popup that opens before play. Plan queues the response and has to come before
 * Begin, since the game asks for the schedules while it starts. After that the tests follow the
 * scene through Banner and Shows until the expected title is in front.
 */
#include "TitleTest.h"
#include "engine/platform/WebViews.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"

namespace {

struct TitleNewsTest : TitleTest {
    // Lets the server's next response contain these notices, each with its kind and manifest.
    void Plan(std::initializer_list<std::pair<const char*, const char*>> notices) {
        Text list;
        for (const auto& [kind, manifest] : notices) {
            // The length of the list so far serves as the ID. It is 0 for the first notice and
            // grows with each one, so no two are equal.
            const Text id = ToText(static_cast<int>(list.Size()));
            // The manifest is JSON inside a JSON string, so {"title":"Later"} is sent as
            // "{\"title\":\"Later\"}". Only quotes are escaped, so a manifest must not contain
            // backslashes of its own.
            list = list + (list.IsEmpty() ? "" : ",") + R"({"ScheduleCategory":"Notice","InvalidAt":4102444800,)" +
                   R"("ScheduleID":")" + id + R"(","ScheduleType":")" + kind + R"(","Manifest":")" +
                   Text(manifest).Replace("\"", "\\\"") + "\"}";
        }
        Server.Add({.Path = "/schedules", .Body = R"({"Schedules":[)" + list + "]}"});
    }
    // Returns the banner in front, or null.
    static Ref<SceneObject> Banner() {
        const Ref<SceneObject> banners = Scenes::Find("DefaultCanvas/TitleScreen/Banners");
        const Ref<SceneObject> last = banners ? banners->GetTransform()->Child(1)->GetSceneObject() : nullptr;
        return last && last->IsActive() ? last : nullptr;
    }
    // False while no banner is active, so it can be awaited from the start.
    static bool Shows(const char* title) {
        return Banner() && Banner()->GetComponent<Label>(Search::Below)->GetText() == title;
    }
};

TEST_F(TitleNewsTest, ShowsBannersInTurn) {
    const Text picture = Server.Address() + "/pictures/festival.png";
    const Text low = R"({"title":"Later","banner":5,"image":")" + picture + "\"}",
               high = R"({"title":"Sooner","banner":2,"url":"https://tavro.example/news","image":")" + picture + "\"}";
    // The notice with banner 5 is listed before the one with banner 2. Of the others, one has a
    // picture at a port where no server is expected, and one has neither a banner number nor a
    // picture.
    Plan({{"Other", low.Str().c_str()},
          {"Other", R"({"title":"Lost","banner":3,"image":"http://127.0.0.1:1/lost.png"})"},
          {"Important", high.Str().c_str()},
          {"Other", R"({"title":"Only on the board"})"}});
    Begin();
    Await([] { return Shows("Sooner"); });
    Await(CanPlay);
    Frames(60);
    // The name is looked up at the moment of the press, because the banner in front changes over
    // time.
    Press((Text("TitleScreen/Banners/") + Banner()->Name()).View());
    Await([] { return !WebViews::Get().Opened.IsEmpty(); });
    EXPECT_TRUE(WebViews::Get().Opened[0]->Address().StartsWith("https://tavro.example/news"));
    PopupManager::Instance()->CloseAll();
    Await([] { return Shows("Later"); });
    // Seeing the first banner again shows that the turns start over after the last.
    Await([] { return Shows("Sooner"); });
}

TEST_F(TitleNewsTest, OpensEmergenciesBeforeThePlay) {
    Plan({{"Emergency", R"({"title":"Save your island first","emergencyforceshow":1})"}});
    Begin();
    // Nothing has been pressed yet, so the popup has to open by itself. Only when it is closed
    // does the test wait for Play.
    Answer("MenuNoticePopup", "Panel/Buttons/Close");
    Await(CanPlay);
    Press("TitleScreen/Footer/EmergencyNotice");
    Frames(20);
    Answer("MenuNoticePopup", "Panel/Buttons/Close");
    Await([] { return PopupManager::Instance()->GetActivePopupCount() == 0; });
    Await(CanPlay);
}

} // namespace
