#include "server/ABHttpManager.h"

#include "engine/core/Json.h"
#include "engine/core/Log.h"
#include "engine/net/Http.h"
#include "launch/QuillDebug.h"
#include "launch/RemoteConstants.h"
#include "launch/TaskCancelManager.h"
#include "server/ResConfigData.h"

namespace QuillbayTemplate {

FIELDS(SerRespondData, Record, code, message, data)
FIELDS(BaseRequestData, Record)
FIELDS(BaseResponseData, Record)

static constexpr const char* place = "the server's answer";

std::optional<Json> ParseAnswer(std::string_view body)
{
    const size_t start = body.find_first_not_of("\xEF\xBB\xBF \t\r\n");
    return start != body.npos && body[start] == '{' ? ParseJson(body, place) : std::nullopt;
}

Shared<SerRespondData> SerRespondData::ReadAnswer(std::string_view body)
{
    const std::optional<Json> json = ParseAnswer(body);
    if (!json)
        return nullptr;
    auto answer = std::make_shared<SerRespondData>();
    ReadFields(*answer, *json, { nullptr, place });
    return answer;
}

namespace ABHttpManager {

Seconds Timeout() { return Seconds(RemoteConstants::downloadTimeOut_s()); }
static const CancelToken& Unload() { return TaskCancelManager::instance().Ct(); }

// Null after a failure, with the words for it.
static std::optional<std::string> Body(
    const HttpAnswer& answer, const char* failure, void (*log)(std::string_view) = &QuillDebug::LogError)
{
    if (answer.status == 200)
        return answer.Text();
    log(Format("{0},HttpResponseCode:{1},ErrMsg:{2}", failure, answer.status, answer.error));
    return std::nullopt;
}

Task<Shared<SerRespondData>> GetDataByServer(std::string url)
{
    QuillDebug::Log(Format("超时时长{0}s", RemoteConstants::downloadTimeOut_s()));
    const auto arrived = co_await Http::Get(url, Timeout()).Answered(Unload());
    const std::optional<std::string> body = Body(*arrived, "获取配置数据失败");
    if (!body)
        co_return nullptr;
    QuillDebug::Log("request.downloadHandler.text=" + *body);
    const Shared<SerRespondData> answer = SerRespondData::ReadAnswer(*body);
    if (!answer)
        Log::Error("反序列化失败:" + *body);
    else if (answer->code != 200)
        QuillDebug::LogError(Format("获取数据失败，code:{0}", answer->code));
    else if (!answer->HasData())
        QuillDebug::LogError("服务器返回数据为空");
    co_return answer;
}

Task<std::optional<std::string>> GetResConfigContentByServer(std::string url)
{
    if (url.empty())
        co_return std::nullopt;
    const auto answer = co_await Http::Get(url, Timeout()).Answered(Unload());
    co_return Body(*answer, "获取配置数据失败", &QuillDebug::LogErrorNet);
}

static Shared<ResConfigItemData> ReadItem(const std::string& line)
{
    const std::vector<std::string> parts = Split(line, ",");
    auto item = std::make_shared<ResConfigItemData>();
    if (parts.size() < 3 || !ParseNumber(parts[2], item->Size))
        throw std::runtime_error("no line of a resource list: " + line);
    item->ResName = parts[0];
    item->SourceID = parts[1];
    return item;
}

Task<Shared<ResConfigData>> GetResConfigDataByServer(std::string url)
{
    if (url.empty()) {
        QuillDebug::LogError("请求地址为空！");
        co_return nullptr;
    }
    const auto answer = co_await Http::Get(url, Timeout()).Answered(Unload());
    const std::optional<std::string> body = Body(*answer, "获取配置数据失败");
    if (!body)
        co_return nullptr;
    if (body->empty()) {
        QuillDebug::LogError("返回数据为空！");
        co_return nullptr;
    }
    auto list = std::make_shared<ResConfigData>();
    list->AllText = *body;
    for (const std::string& line : Split(*body, "\n")) {
        if (!Trim(line).empty())
            list->ResDatas.push_back(ReadItem(line));
    }
    co_return list;
}

Task<std::optional<std::string>> POSTRequestText(std::string url, Shared<const Record> reqData)
{
    if (!reqData)
        co_return std::nullopt;
    const auto arrived = co_await Http::Post(url, ToJson(*reqData), Timeout()).Answered(Unload());
    const std::optional<std::string> body = Body(*arrived, "获取数据失败");
    const Shared<SerRespondData> answer = body ? SerRespondData::ReadAnswer(*body) : nullptr;
    if (!answer)
        co_return std::nullopt;
    if (answer->code != 200) {
        QuillDebug::LogError(Format("获取数据失败，code:{0}", answer->code));
        co_return std::nullopt;
    }
    if (!answer->HasData()) {
        QuillDebug::LogWarning("服务器返回数据为空");
        co_return std::nullopt;
    }
    co_return answer->data.text;
}

Task<> POSTData(std::string url, Shared<BaseRequestData> reqData, Outcome err, Outcome sucess)
{
    const auto arrived = co_await Http::Post(url, ToJson(*reqData), Timeout()).Answered();
    const std::optional<std::string> body = Body(*arrived, "数据上传失败");
    const Shared<SerRespondData> answer = body ? SerRespondData::ReadAnswer(*body) : nullptr;
    if (answer)
        QuillDebug::Log(Format("数据上传 code:{0}", answer->code));
    (answer && answer->code == 200 ? sucess : err)(reqData);
}

}

}
