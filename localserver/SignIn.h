#pragma once

#include "core/Prelude.h"

class Store;

// The maker's accounts, by which players take their game from device to device. The game shows the page of the form,
// and sends what is filled in to the server's own address, which answers with the id of the account.
namespace SignIn {

constexpr std::string_view Page = "/service/auth", Answer = "/api/orvane-id/callback";

struct Fields {
    Text Name, Password;
    bool IsNew = false; // wants an account
};
// The form goes to this address, in the language that is accepted. A problem stands above it.
Text Form(const Text& action, const Text& accepted, const char* problem = nullptr, const Text& name = "");
Text Check(Store& data, const Fields& fields, const Text& action, const Text& accepted);

} // namespace SignIn
