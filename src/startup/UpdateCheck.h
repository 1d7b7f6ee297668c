#pragma once
#include "server/ABHttpManager.h"

namespace QuillbayTemplate {

// Is this version of the player still good enough?
struct CUReqData : BaseRequestData {
    HAS_FIELDS
    int appId = 0, platformType = 0;
    std::string sdkVersion, encodeParams;

    CUReqData(); // of this launch
};

struct CUResData : BaseResponseData {
    HAS_FIELDS
    bool isUpdate = false; // no: nothing is played until there is a newer one
    std::string message;
    std::string iosUpdateUrl, androidUpdateUrl; // of the store
};

}
