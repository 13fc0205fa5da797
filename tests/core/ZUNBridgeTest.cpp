#include "core/device/ZUNBridge.h"

#include "core/ZUNLog.h"
#include "engine/platform/Desktop.h"
#include "engine/platform/Notifications.h"
#include "engine/platform/Permissions.h"
#include "engine/testing/GameTest.h"

namespace {

struct ZUNBridgeTest : GameTest {};

TEST_F(ZUNBridgeTest, AnswersEveryRequest) {
    Permissions::Get().AdvertisingId = "ad";
    Text heard = "";
    ZUNBridge::setup({Process, [&] { heard += "ready "; }});
    ZUNBridge::requestPermission_NOTIFICATION({Process, [&](bool granted) { heard += granted ? "granted " : "no "; }});
    EXPECT_TRUE(ZUNBridge::getAdvertisingInfoAsync({Process, [&](const Text& id, bool) { heard += id; }}));
    // Without a callback the request is refused, and nothing is added to the heard text.
    EXPECT_FALSE(ZUNBridge::getAdvertisingInfoAsync({}));
    Frames(2);
    EXPECT_EQ(heard, "ready granted ad");

    int32_t status = 0;
    ZUNBridge::requestTrackingAuthorization({Process, [&](int32_t answer) { status = answer; }});
    // This answer comes during the call, as no frame has passed.
    EXPECT_EQ(status, -2);
}

TEST_F(ZUNBridgeTest, AsksForTheSystemsMemoryOnceASecond) {
    // No frame passes between the calls, so each call adds the frame's 0.4 seconds itself: 0.4,
    // 0.8, then 1.2, which completes the second.
    Frames(1, 0.4f);
    EXPECT_EQ(ZUNBridge::getSystemUsedMemory(), 0);
    EXPECT_EQ(ZUNBridge::getSystemUsedMemory(), 0);
    EXPECT_GT(ZUNBridge::getSystemUsedMemory(), 0);
}

TEST_F(ZUNBridgeTest, ReachesTheServices) {
    ScriptedDesktop& desktop = Desktop::Use<ScriptedDesktop>();
    EXPECT_TRUE(ZUNBridge::invokeStore("another.game"));
    EXPECT_EQ(desktop.Browsed.Count(), 1);
    ZUNBridge::scheduleLocalNotification(3, "message", "title", 60, "icon");
    EXPECT_EQ(Notifications::Get().Scheduled().First().Message, "message");
    // The width sits above the lower 16 bits, which hold the height: 1920 * 65536 + 1080 =
    // 125830200.
    EXPECT_EQ(ZUNBridge::ScreenSize(), (int64_t{1920} << 16) + 1080);
}

TEST_F(ZUNBridgeTest, TheLogKeepsToItsLevel) {
    Log::Capture log;
    ZUNLog::Instance().SetLogLevel(ZUNLog::Level::INFO);
    ZUNLog::D("hidden", nullptr);
    ZUNLog::W("shown", std::make_exception_ptr(Error(ErrorKind::Io, "the disk")));
    EXPECT_EQ(log.Entries().size(), 1u);
    EXPECT_EQ(log.Count(Log::Level::Warning, "shown\nthe disk"), 1);
}

} // namespace
