#pragma once

#include "core/Prelude.h"

namespace engine {
class WebRequest;
}

namespace Types {

// The error of a failed web request: the server responded with an error status, or didn't respond.
class WebRequestException : public Error {
public:
    WebRequestException(int64_t response_code, bool http_error, bool network_error, std::string message = "",
                        std::exception_ptr cause = nullptr);
    // Takes the error from a finished request.
    explicit WebRequestException(const WebRequest& request, std::exception_ptr cause = nullptr);

    // Returns the HTTP status, or 0 without a response.
    int64_t ResponseCode() const { return m_ResponseCode; }
    bool HttpError() const { return m_HttpError; }
    bool NetworkError() const { return m_NetworkError; }

private:
    int64_t m_ResponseCode;
    bool m_HttpError;
    bool m_NetworkError;
};

} // namespace Types
