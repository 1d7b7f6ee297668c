#include "Harness.h"
#include "TestServer.h"
#include "foundation/events/KiteEventManager.h"
#include "launch/TaskCancelManager.h"
#include "server/ABHttpManager.h"
#include "server/ResConfigData.h"

namespace QuillbayTemplate {
namespace {

struct NumberedRequest : BaseRequestData {
    HAS_FIELDS
    int number = 0;
    std::optional<std::string> text;
    Bytes sound;
};
FIELDS(NumberedRequest, BaseRequestData, number, text, sound)

struct HttpManagerTest : PlayerTest {
    Shared<NumberedRequest> question = std::make_shared<NumberedRequest>();
    TestServer server;
    std::string outcome;

    // What the task gives; nothing when it failed or was cancelled.
    template<class T>
    std::optional<T> ResultOf(Task<T> task)
    {
        std::optional<T> result;
        const Task<> keeping = Keep(std::move(task), &result);
        EXPECT_TRUE(Wait([&] { return keeping.IsDone(); }));
        return result;
    }
    template<class T>
    static Task<> Keep(Task<T> task, std::optional<T>* result)
    {
        result->emplace(co_await task);
    }
};

TEST_F(HttpManagerTest, TheEnvelopeIsOpened)
{
    question->sound = { 1, 2, 3 };
    const std::string url = server.Url("/q");
    const auto ask = [&] { return *ResultOf(ABHttpManager::POSTRequest<NumberedRequest>(url, question)); };
    server.Answer("/q", { .body = R"({"code":200,"message":null,"data":{"number":5,"text":"五"}})" });
    const Shared<NumberedRequest> answer = ask();
    ASSERT_TRUE(answer);
    EXPECT_EQ(answer->number, 5);
    EXPECT_EQ(answer->text, "五");
    const TestServer::Request sent = server.Requests()[0];
    EXPECT_EQ(sent.method + sent.target + sent.body, R"(POST/q{"number":0,"text":null,"sound":"AQID"})");
    EXPECT_EQ(sent.Header("Content-Type"), "application/json");
    server.Answer("/q", { .body = R"({"code":200,"data":{"number":6,"text":"\ud800"}})" });
    EXPECT_EQ(ask()->number, 6); // a damaged text costs nothing else
    EXPECT_TRUE(Logged("the rest is read"));

    server.Answer("/q", { .body = R"({"code":500,"data":{}})" });
    EXPECT_FALSE(ask());
    EXPECT_TRUE(Logged("获取数据失败，code:500"));
    EXPECT_EQ((*ResultOf(ABHttpManager::GetDataByServer(url)))->code, 500); // here the caller looks
    EXPECT_TRUE(Logged("获取数据失败，code:500"));
    server.Answer("/q", { .status = 404 });
    EXPECT_FALSE(ask());
    EXPECT_TRUE(Logged("获取数据失败,HttpResponseCode:404,ErrMsg:HTTP/1.1 404"));
    server.Answer("/q", { .body = "<html>" });
    EXPECT_FALSE(ask());
    EXPECT_FALSE(*ResultOf(ABHttpManager::GetDataByServer(url)));
    EXPECT_TRUE(Logged("反序列化失败:<html>"));
    EXPECT_EQ(server.Requests().size(), 7u); // nothing was tried again
}

TEST_F(HttpManagerTest, APostSucceedsOnlyWhenTheServerSaysSo)
{
    const auto post = [&](TestServer::Reply reply) {
        outcome.clear();
        server.Answer("/q", std::move(reply));
        Object* owner = &TaskCancelManager::instance();
        const Task<> task = ABHttpManager::POSTData(server.Url("/q"), question,
            On(owner, [this](auto) { outcome += "failed"; }), On(owner, [this](auto) { outcome += "arrived"; }));
        EXPECT_TRUE(Wait([&] { return task.IsDone(); }));
        return outcome;
    };
    EXPECT_EQ(post({ .body = R"({"code":200})" }), "arrived");
    EXPECT_EQ(post({ .body = R"({"code":500})" }), "failed");
    EXPECT_EQ(post({ .body = "" }), "failed");
    EXPECT_EQ(post({ .body = "nonsense" }), "failed");
    EXPECT_EQ(post({ .status = 503 }), "failed");
    EXPECT_TRUE(Logged("数据上传失败,HttpResponseCode:503"));
}

TEST_F(HttpManagerTest, ResourceListsAreLinesOfThreeFields)
{
    const auto list = [&](std::string body) {
        server.Answer("/list", { .body = std::move(body) });
        return ResultOf(ABHttpManager::GetResConfigDataByServer(server.Url("/list")));
    };
    const auto read = list("a,id1,12\r\n\nb,id2,5000000000,more\n");
    ASSERT_TRUE(read && *read);
    ASSERT_EQ((*read)->ResDatas.size(), 2u);
    EXPECT_EQ((*read)->ResDatas[0]->Size, 12);
    EXPECT_EQ((*read)->ResDatas[1]->SourceID, "id2");
    EXPECT_EQ((*read)->TotalAssetSize(), 5'000'000'012);
    EXPECT_FALSE(list("a,id1"));
    EXPECT_TRUE(Logged("no line of a resource list: a,id1"));
    EXPECT_FALSE(*list(""));
    EXPECT_TRUE(Logged("返回数据为空"));
}

TEST_F(HttpManagerTest, UnloadingTheModuleEndsTheWait)
{
    server.Answer("/slow", { .body = "{}", .delay = 0.5s });
    std::optional<Shared<SerRespondData>> result;
    const Task<> waiting = Keep(ABHttpManager::GetDataByServer(server.Url("/slow")), &result);
    Send("UnloadOrvix");
    Loop::RunFrame(0.01);
    EXPECT_TRUE(waiting.IsDone());
    EXPECT_FALSE(result);
    EXPECT_FALSE(TaskCancelManager::instance().Ct().IsCancelled()); // the next launch has a token of its own
}

}
}
