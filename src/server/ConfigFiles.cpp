#include "server/ConfigFiles.h"

#include "launch/QuillDebug.h"

namespace QuillbayTemplate {

FIELDS(LocalConfigBaseData, Record, sourceId)

void QuillTool::WriteConfig(const Record& configData, const std::string& path)
{
    if (!Files::Folder(path).empty() && Files::Write(path, ToJson(configData)))
        QuillDebug::Log("配置文件创建成功！");
}

}
