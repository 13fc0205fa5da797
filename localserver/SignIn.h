#pragma once

#include "core/Prelude.h"

class Store;

// The publisher's accounts, with which players move their game between devices. The game shows this page, and sends the
// filled-in form to the server, which responds with the account's id.
namespace SignIn {

constexpr std::string_view Page = "/service/auth", Answer = "/api/orvane-id/callback";

struct Fields {
    Text Name, Password;
    bool IsNew = false; // true to create an account
};
// Returns the page with the form, which is sent to the address "action". "accepted" is an Accept-Language header, and
// "problem" an error to show above the form.
Text Form(const Text& action, const Text& accepted, const char* problem = nullptr, const Text& name = "");
// Returns the page with the account's id, which the game reads, or the form with an error.
Text Check(Store& data, const Fields& fields, const Text& action, const Text& accepted);

} // namespace SignIn
