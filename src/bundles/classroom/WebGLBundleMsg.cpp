#include "bundles/classroom/WebGLBundleMsg.h"

#include "launch/QuillDebug.h"
#include "server/ResDownload.h"

namespace QuillbayTemplate {

void WebGLBundleMsg::StroeBundledData(Shared<BundleData> bundleData)
{
    if (!bundlePools.Contains(bundleData))
        bundlePools.push_back(std::move(bundleData));
}

void WebGLBundleMsg::ClearBundleData()
{
    QuillDebug::Log("ClearBundleData------------");
    bundlePools.clear();
}

Shared<BundleData> WebGLBundleMsg::GetBundleData(const std::string& name) const
{
    const auto found = std::find_if(
        bundlePools.begin(), bundlePools.end(), [&name](const auto& data) { return data->name == name; });
    return found == bundlePools.end() ? nullptr : *found;
}

Task<bool> WebGLBundleMsg::WebGLBundleDownload(Shared<ResConfig> s)
{
    if (!co_await ResDownload::Download(s, HttpVerb::kHttpVerbGET))
        co_return false;
    const auto data = std::make_shared<BundleData>();
    data->name = s->FileName;
    data->url = s->Url;
    ParseValue(s->sourceId, data->crc);
    StroeBundledData(data);
    co_return true;
}

}
