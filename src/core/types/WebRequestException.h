#pragma once

#include "core/Prelude.h"

namespace engine {
class WebRequest;
}

namespace Types {

// A web request that failed: the server answered with an error status, or there was no answer.
class WebRequestException : public Error {
public:
    WebRequestException(int64_t response_code, bool http_error, bool network_error, std::string message = "",
                        std::exception_ptr cause = nullptr);
    // From a finished request.
    explicit WebRequestException(const WebRequest& request, std::exception_ptr cause = nullptr);

    // 0 without an answer.
    int64_t ResponseCode() const { return m_ResponseCode; }
    bool HttpError() const { return m_HttpError; }
    bool NetworkError() const { return m_NetworkError; }

private:
    int64_t m_ResponseCode;
    bool m_HttpError;
    bool m_NetworkError;
};

} // namespace Types
