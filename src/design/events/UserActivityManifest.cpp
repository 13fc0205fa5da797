/*
 * Chooses the text about a player's last activity: a quest within the last day comes first,
 * otherwise the time since the later of quest and login counts.
 */
#include "design/events/UserActivityManifest.h"

#include "core/DateTimeUtil.h"
#include "core/hooks/TextHooks.h"
#include "engine/text/Format.h"

DESCRIBE(UserActivityManifest, FIELD(logintime), FIELD(questtime), FIELD(questtype));

Text UserActivityManifest::GetMessage() const {
    constexpr int64_t Day = 86400;
    constexpr int32_t LoggedIn = 7, DaysAgo = 8, LongAgo = 9; // the numbers of the texts after those for quests
    if (questtime == 0 && logintime == 0) return "";
    const auto message = [](int32_t number) { return TextHooks::GetWording(Format("FRIEND_ACTIVITY_{0}", number)); };
    const int64_t now = DateTimeUtil::NowSeconds();
    // Types 1 to 6 have texts of their own; others get text 7.
    if (now < questtime + Day) return message(questtype >= 1 && questtype < LoggedIn ? questtype : LoggedIn);
    // Whole days, rounded down: 200000 seconds make 2 and show DaysAgo, while 100000 make 1 and
    // still show LoggedIn.
    const int64_t days = (now - std::max(logintime, questtime)) / Day;
    if (days >= 30) return message(LongAgo);
    return days >= 2 ? Format(message(DaysAgo), days) : message(LoggedIn);
}
