#pragma once

#include "Call.h"

// Who knows whom. A friend, a request and the day of the latest present stand with both players.
namespace Friends {

constexpr int32_t Most = 30;
constexpr const char *Friend = "friend", *Sent = "sent-request", *Received = "received-request", *Good = "good";

bool Are(const Store& data, const Text& player, const Text& other);
int32_t CountOf(const Store& data, const Text& player);
// Requests between them are settled by it.
void Join(Store& data, const Text& player, const Text& other);
bool HasSentToday(const Store& data, const Text& from, const Text& to, int64_t now);
void SendGood(Store& data, const Text& from, const Text& to, int64_t now);

} // namespace Friends
