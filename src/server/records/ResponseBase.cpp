/*
 * Defines the constructor and destructor of the responses' base, and lists its ServerTime.
 */
#include "server/records/ResponseBase.h"

namespace tavro_App_API {

ResponseBase::ResponseBase() = default;
ResponseBase::~ResponseBase() = default;

DESCRIBE(ResponseBase, FIELD(ServerTime));

} // namespace tavro_App_API
