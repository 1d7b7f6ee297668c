#pragma once
#include "engine/storage/Files.h"
#include "server/ResConfigData.h"

namespace QuillbayTemplate {

// What the player remembers of a file that it has fetched.
struct LocalConfigBaseData : Record {
    HAS_FIELDS
    std::string sourceId; // another one on the server: another version
};

// Such small configurations, and what the server says is still to be fetched.
namespace QuillTool {

void WriteConfig(const Record& configData, const std::string& path);
template<class T>
Shared<T> ReadConfig(const std::string& path) // null when there is none
{
    return ReadRecord<T>(Files::ReadText(path), path);
}

// For the descriptions of patches and tools.
template<class T>
Shared<ResConfigItemData> ConverDownData(const T& data)
{
    auto item = std::make_shared<ResConfigItemData>();
    item->ResName = data.fileName;
    item->SetServerUrl(data.sourceUrl);
    item->SetBackupServerUrls(data.sourceReserveUrl);
    item->Size = data.size;
    return item;
}

}

}
