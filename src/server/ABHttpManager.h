#pragma once
#include "engine/core/Callback.h"
#include "engine/core/Task.h"

namespace engine {
struct HttpAnswer;
}

namespace QuillbayTemplate {

using namespace engine;

struct ResConfigData;

// What the servers put around every answer.
struct SerRespondData : Record {
    HAS_FIELDS
    int code = 0; // 200: it worked
    std::string message;
    JsonText data;

    bool HasData() const { return data.text != "null"; }
    static Shared<SerRespondData> ReadAnswer(std::string_view body); // null as below
};

// What a server sent. Null for what is no JSON object, such as the page of a network that wants a login first.
std::optional<Json> ParseAnswer(std::string_view body);

// The base of what is posted to the servers and what they answer.
struct BaseRequestData : Record {
    HAS_FIELDS
};
struct BaseResponseData : Record {
    HAS_FIELDS
};

// Requests to the content and report servers. What goes wrong leaves a log line and gives null; nothing is tried again.
// All but POSTData end as cancelled when the module is unloaded.
namespace ABHttpManager {

Seconds Timeout(); // of every request

// The envelope, also when its code tells of a failure.
Task<Shared<SerRespondData>> GetDataByServer(std::string url);
// The plain text of a resource list, and the list. A line that is none ends the task with an error.
Task<std::optional<std::string>> GetResConfigContentByServer(std::string url);
Task<Shared<ResConfigData>> GetResConfigDataByServer(std::string url);

// The text of the answer's data.
Task<std::optional<std::string>> POSTRequestText(std::string url, Shared<const Record> reqData);
template<class U>
Task<Shared<U>> POSTRequest(std::string url, Shared<const Record> reqData)
{
    const std::optional<std::string> data = co_await POSTRequestText(std::move(url), std::move(reqData));
    co_return data ? ReadRecord<U>(*data, "the server's answer") : nullptr;
}

// Calls one of the two; it worked when the status and the code are 200.
using Outcome = Callback<void(Shared<BaseRequestData>)>;
Task<> POSTData(std::string url, Shared<BaseRequestData> reqData, Outcome err = {}, Outcome sucess = {});

}

}
