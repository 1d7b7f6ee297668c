#pragma once
#include "engine/core/Fields.h"

namespace QuillbayTemplate {

using namespace engine;

// The device that we run on.
struct DeviceInfo : Record {
    HAS_FIELDS
    std::string deviceModel, deviceName, operatingSystem;

    DeviceInfo();
};

// What the answers tell about the program that plays the lesson.
struct SDKReportData : Record {
    HAS_FIELDS
    std::string SdkVersion;
    std::string AppVersion; // of the host app
    int RecordPermission = -1; // 1 or 0 once somebody has asked for the microphone
    QuillbayTemplate::DeviceInfo DeviceInfo;
    bool IsMute;

    SDKReportData();
};

}
