/*
 * Reads whole files into memory, to write them elsewhere or to hand their bytes back; a read that
 * yields nothing ends in a log line.
 */
#include "server/StreamAssets.h"

#include "engine/core/Log.h"
#include "launch/QuillDebug.h"

namespace QuillbayTemplate {

void QuillTool::CopyFileFromStreamAsset(const std::string& from, const std::string& to)
{
    if (const std::optional<Bytes> content = Files::Read(from))
        Files::Write(to, ByteView(*content));
    else
        QuillDebug::Log("读取本地文件出错! " + from);
}

Bytes FileUtils::FileToBytes(const std::string& path)
{
    std::optional<Bytes> content = Files::Read(path);
    if (!content)
        Log::Error("do not exists path=" + path);
    // The result alone does not tell a missing file from an empty one.
    return content.value_or(Bytes());
}

}
