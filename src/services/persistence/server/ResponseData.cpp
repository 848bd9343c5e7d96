#include "services/persistence/server/ResponseData.h"

#include "services/persistence/server/ServerResponse.h"

namespace Corvane::Server {

ResponseData::ResponseData(const ServerResponse& response)
    : IsError(response.IsError()),
      IsNetworkError(response.IsNetworkError()),
      NetworkError(response.NetworkError()) {
  if (IsError) {
    ErrorCode = response.ErrorCode();
    ErrorMessage = response.ErrorMessage();
  } else {
    IsSuccess = !IsNetworkError && response.IsSuccess();
  }
}

ResponseData ResponseData::CreateFakeResponseData() {
  ResponseData data;
  data.IsSuccess = true;
  return data;
}

}  // namespace Corvane::Server
