#pragma once

#include "social/accounts/ZUNSNSAppSwitcher.h"

// The sign-in with Apple on Apple's devices. Other devices use the sign-in on its web page.
class ZUNSNSApple : public ZUNSNSAppSwitcher {
public:
    bool IsPlatformSupported = false;

    SNS Kind() const override { return SNS::Apple; }
    bool IsEnabled() const override { return true; }
    bool IsOpEnabled(OP_TYPE type) const override { return type == OP_TYPE::LOGIN; }
    void Login(const Handler& handler) override { handler({RESULT_ERORR, "Apple not requested"}); }
    void Logout(const Handler& handler) override { handler({RESULT_SUCCESS, "Apple already logged out"}); }
};
