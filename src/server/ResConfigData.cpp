#include "server/ResConfigData.h"

#include "launch/QuillDebug.h"
#include "launch/RemoteConstants.h"

namespace QuillbayTemplate {

FIELDS(BuildResConfigItemData, Record, ResName, SourceID, Size)
FIELDS(BuildResConfigData, Record, sdkVersion, ResDatas, BundleResDatas, GameSpineDataJson, GameSpineDataClassName)

void ResConfigItemData::SetBackupServerUrls(const std::string& addresses)
{
    if (addresses.empty())
        return;
    BackupServerUrls.clear();
    for (const std::string& address : Split(addresses, ",")) {
        if (const std::string_view trimmed = Trim(address); !trimmed.empty())
            BackupServerUrls.emplace_back(trimmed);
    }
}

std::string ResConfigItemData::BackupServerUrl()
{
    if (backServerIndex >= BackupServerUrls.size())
        return {};
    const std::string& next = BackupServerUrls[backServerIndex++];
    QuillDebug::LogError(
        Format("从 {0} 获取文件失败，尝试第{1}个从备用地址获取：{2}", _downUrl, backServerIndex, next));
    return _downUrl = next;
}

bool ResConfigItemData::TryComplete() const { return tryLoadCount >= RemoteConstants::tryErrorNumber; }

void ResConfigItemData::SetTryDownData()
{
    _downUrl = _serverUrl;
    backServerIndex = 0;
    ++tryLoadCount;
}

int64_t ResConfigData::TotalAssetSize() const
{
    int64_t size = 0;
    for (const Shared<ResConfigItemData>& item : ResDatas)
        size += item ? item->Size : 0;
    return size;
}

}
