/*
 * Turns the outcome of a web request into an error of kind Io, with a status, two flags and a
 * message.
 */
#include "core/types/WebRequestException.h"

#include "engine/web/WebRequest.h"

namespace Types {

namespace {

int StatusOf(const WebRequest& request) { return request.Answer() ? request.Answer()->Status : 0; }

std::string MessageOf(const WebRequest& request) {
    return request.Answer() ? "the server answered with status " + std::to_string(StatusOf(request))
                            : request.ErrorText().Str();
}

} // namespace

WebRequestException::WebRequestException(int64_t response_code, bool http_error, bool network_error,
                                         std::string message, std::exception_ptr cause)
    : Error(ErrorKind::Io, std::move(message), std::move(cause)),
      m_ResponseCode(response_code),
      m_HttpError(http_error),
      m_NetworkError(network_error) {}

// The flags come from separate checks. An answer with status 404 gives 404 and an HTTP error.
// Without an answer the status is 0, which is below 400, so only the network flag can be set.
WebRequestException::WebRequestException(const WebRequest& request, std::exception_ptr cause)
    : WebRequestException(StatusOf(request), StatusOf(request) >= 400, request.End() != WebEnd::Answered,
                          MessageOf(request), std::move(cause)) {}

} // namespace Types
