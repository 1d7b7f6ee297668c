#include "launch/SDKReportData.h"

#include "engine/host/Device.h"
#include "launch/LessonData.h"

namespace QuillbayTemplate {

FIELDS(DeviceInfo, Record, deviceModel, deviceName, operatingSystem)
FIELDS(SDKReportData, Record, SdkVersion, AppVersion, RecordPermission, DeviceInfo, IsMute)

DeviceInfo::DeviceInfo()
    : deviceModel(Device::Model()), deviceName(Device::Name()), operatingSystem(Device::OperatingSystem())
{
}

SDKReportData::SDKReportData()
    : SdkVersion(LessonData::instance().GameConfig.Version), AppVersion(Launch().appVersion), IsMute(Device::IsMuted())
{
}

}
