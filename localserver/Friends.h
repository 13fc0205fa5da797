#pragma once

#include "Call.h"

// Friendships between players. Friends, requests and the day of the latest present are stored for both players.
namespace Friends {

constexpr int32_t Most = 30;
constexpr const char *Friend = "friend", *Sent = "sent-request", *Received = "received-request", *Good = "good";

bool Are(const Store& data, const Text& player, const Text& other);
int32_t CountOf(const Store& data, const Text& player);
// Makes two players friends, and removes the requests between them.
void Join(Store& data, const Text& player, const Text& other);
bool HasSentToday(const Store& data, const Text& from, const Text& to, int64_t now);
void SendGood(Store& data, const Text& from, const Text& to, int64_t now);

} // namespace Friends
