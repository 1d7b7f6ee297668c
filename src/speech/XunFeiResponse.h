#pragma once
#include "engine/scene/Component.h"

namespace QuillbayTemplate {

using namespace engine;

// Takes what a host, a page or an app, has recorded and had judged by itself.
class XunFeiResponse : public Component {
    HAS_FIELDS
public:
    using ResponseCallback
        = Callback<void(std::string xmlStr, std::string originalStr, float data, std::string resultString)>;
    static inline Event<std::string, std::string, float, std::string> OnResponseCallback; // for hosts: none of ours

    void GetVoiceResult(const std::string& resultData);
    void SetOntResult(const std::string& resultData); // the service's first message
    void SendRecordVoiceBytes(const std::string& audioBase64); // a WAV file
    void ReportXFData(const std::string&); // the host has used the service
    bool SaveBinaryFile(const std::string& bufferBase64); // false when it cannot be written
};

}
