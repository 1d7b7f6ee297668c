#include "app/Classroom.h"
#include "data/ClassInData.h"
#include "engine/core/Pattern.h"
#include "engine/core/Random.h"
#include "engine/storage/Files.h"
#include "foundation/UIName.h"
#include "foundation/events/QuillEventName.h"
#include "launch/LessonData.h"
#include "lesson/LogicMng.h"
#include "lessons/Lesson.h"
#include "questions/matching/DragItem.h"
#include "questions/matching/DragRebotSortUI.h"
#include "questions/matching/DragSortLogic.h"
#include "questions/matching/DragSortUI.h"
#include "resources/KiteResManager.h"
#include "screens/dialogs/StartPanel.h"

#include "TestHost.h"

#include <set>
#include <sys/socket.h>
#include <sys/wait.h>
#include <unistd.h>

namespace QuillbayTemplate {
namespace {

// ---- In one process

// A teacher and two pupils, each with a board. Messages of one keep their order; those of several cross.
class ClassSortTest : public LessonTest {
protected:
    struct Member {
        Ptr<DragSortUI> board;
        Own<DragSortLogic> logic = Make<DragSortLogic>();
        std::map<size_t, List<Shared<ClassInEvent>>> inbox; // by sender
        int ends = 0; // that it has told
    };

    ClassSortTest()
    {
        KiteEventManager::Instance().RegisterEventMessage(QuillEventName::SendTemplateEvent,
            On(pupil.Get(), [this](EventParams data) { Post(data.As<ClassInEvent>()); }));
    }
    void Post(const Shared<ClassInEvent>& message)
    {
        members[speaking].ends += message->TopicState == int(TopicEventSate::TopicStateEnded);
        for (size_t i = 0; i < members.size(); ++i) {
            if (i != speaking)
                members[i].inbox[speaking].push_back(message);
        }
    }

    void OpenBoards(const char* screen)
    {
        OpenStage();
        Start();
        for (Member& member : members) {
            const auto question = ReadRecord<DataClassInBase>(R"({"QType":"10001","PanelType":"100001",
                "OptionDataList":[{"Id":1,"Option":"a"},{"Id":2,"Option":"b"},{"Id":3,"Option":"c"},{"Id":4,"Option":"a"}]})");
            question->LogicBase = member.logic;
            member.logic->CurrentData = question;
            member.board = KiteResManager::Instance()->LoadUiPrefab(screen)->Clone(&At("ui/shown"))->Get<DragSortUI>();
            member.board->DataBase = question;
        }
    }

    void StartGame()
    {
        speaking = 0;
        members[0].board->OnStartBtn();
    }
    bool Deliver() // one message; false when there is none
    {
        List<std::pair<size_t, size_t>> ways;
        for (size_t i = 0; i < members.size(); ++i) {
            for (const auto& [sender, messages] : members[i].inbox) {
                if (!messages.empty())
                    ways.push_back({ i, sender });
            }
        }
        if (ways.empty())
            return false;
        const auto [receiver, sender] = AnyOf(ways);
        List<Shared<ClassInEvent>>& messages = members[receiver].inbox[sender];
        const Shared<ClassInEvent> message = messages.front();
        messages.erase(messages.begin());
        speaking = receiver;
        members[receiver].board->OnReceiveTemplateEvent(message);
        return true;
    }
    void Drop() // somebody drops a word somewhere, mostly rightly
    {
        speaking = size_t(RandomNumber(0, 2));
        const Ptr<DragSortUI> board = members[speaking].board;
        const Ptr<DragItem> item = board->ItemList[RandomNumber(0, 3)];
        if (!board->DragSortUI::HasBegun() || board->ThisQIsOver || item->isPlaced || item->isReturning)
            return;
        board->OnDrop(item, RandomNumber(0, 3) ? item->goal : board->places[RandomNumber(0, 3)]);
    }
    static std::set<int> Placed(const Member& member)
    {
        std::set<int> words;
        for (const Ptr<DragItem>& item : member.board->ItemList) {
            if (item->isPlaced)
                words.insert(item->OptionData->Id);
        }
        return words;
    }

    std::array<Member, 3> members;
    size_t speaking = 0;
};

TEST_F(ClassSortTest, AllBoardsBecomeAlikeWhateverCrosses)
{
    for (const char* screen : { "DragSortUI", "DragRebotSortUI" }) {
        const bool hasMirrors = screen == std::string("DragRebotSortUI"); // it can tell one game from another
        OpenBoards(screen);
        for (int game = 0; game < 6; ++game) {
            SCOPED_TRACE(Format("{0}, game {1}", screen, game));
            for (Member& member : members) {
                member.board->InitUI(member.board->DataBase);
                member.inbox.clear();
                member.ends = 0;
            }
            StartGame();
            for (int i = 0; i < 40; ++i) {
                const int chance = RandomNumber(0, 20);
                if (chance < 10)
                    Deliver();
                else if (chance < 18)
                    Drop();
                else if (chance < 20)
                    Frames();
                else if (hasMirrors) { // the teacher opens the question anew
                    members[0].board->InitUI(members[0].board->DataBase);
                    StartGame();
                }
            }
            while (Deliver()) { }
            for (const Member& member : members) {
                EXPECT_EQ(Placed(member), Placed(members[0]));
                EXPECT_LE(member.ends, 1 + hasMirrors * 9);
            }
        }
    }
}

TEST_F(ClassSortTest, TheRecordTellsWhetherTheRobotComes)
{
    for (const char* record : { "DataClassInBase", "DataClassInRebotSort" }) {
        OpenStage();
        Start(Format(R"({"WorkList":[{"Data":{"DataClassName":"{0}","LogicClassName":"DragSortLogic",
            "PrefabName":"DragSortUI","QType":"10001","PanelType":"100001",
            "QuestionImage":"cat","OptionDataList":[{"Option":"The"},{"Option":"little"},{"Option":"cat"},
            {"Option":"likes"},{"Option":"to"},{"Option":"sleep"}]}}]})",
            record));
        const Ptr<DragSortUI> board = At("ui").GetBelow<DragSortUI>();
        ASSERT_TRUE(board);
        EXPECT_EQ(bool(board.As<DragRebotSortUI>()), record == std::string("DataClassInRebotSort"));
        Play(2s);
        board->OnStartBtn();
        Play(6s);
        Picture(Format("{0}-started", record));
        Picture(Format("{0}-started-tablet", record), { 1440, 1080 });
        const Ptr<Node> last = board->places.back();
        const Vec2 below = PixelOf(*last) - Vec2(0, last->Height() / 2 + 40) * engine::Screen::Scale();
        EXPECT_EQ(board->PlaceAt(*board->ItemList[0], below), board.As<DragRebotSortUI>() ? last : nullptr) << "wheels";
    }
}

TEST_F(ClassSortTest, WhoeverComesLateGetsTheState)
{
    OpenBoards("DragRebotSortUI");
    for (const Member& member : members)
        member.board->InitUI(member.board->DataBase);
    StartGame();
    const Ptr<DragSortUI> teachers = members[0].board, late = members[1].board;
    const auto Drop = [&](int word, int place) {
        const Ptr<DragItem> item = *std::ranges::find(
            teachers->ItemList, word, [](const Ptr<DragItem>& one) { return one->OptionData->Id; });
        teachers->OnDrop(item, teachers->places[place - 1]);
        Play(1s);
    };
    Drop(3, 1);
    Drop(3, 3);
    Drop(4, 1); // nobody can tell it from the first
    const auto Sync = [&] { late->SetTemplateMirrorStr(teachers->GetTemplateMirrorStr()); };
    Sync();
    EXPECT_EQ(Placed(members[1]), (std::set<int> { 1, 3 }));
    EXPECT_EQ(ToJson(late->Logic().GetSimpleExtra()), R"({"cnt":"3","errCnt":"1"})");
    EXPECT_EQ(
        ToJson(*late->Logic().GetReportClassInData()), R"({"totalNum":4,"operationList":{"1":1,"2":0,"3":2,"4":0}})");
    const Ptr<DragItem> card = late->ItemList[0];
    Sync();
    EXPECT_TRUE(card) << "nothing is dealt anew for a state that is known";
    Drop(2, 2);
    Sync();
    EXPECT_EQ(Placed(members[1]), (std::set<int> { 1, 2, 3 }));
}

// ---- The way to the classroom

static std::string User(const char* name, int role)
{
    return Format(R"({"userName":"{0}","role":{1},"userId":"{0}"})", name, role);
}

class ClassBridgeTest : public LessonTest {
protected:
    ClassBridgeTest()
    {
        LessonData::instance().AppParams.courseType = CourseType::ClassIn;
        Tell("EnterClass", Format(R"({"classId":"7","user":{0}})", User("Mei", 1)));
        Start(Resources::ReadText("Configs/Lesson26Config.txt").value());
    }
    ~ClassBridgeTest() override { LessonData::instance().ClassLiveMessage = {}; }
    void Tell(const char* what, const std::string& text)
    {
        player_send("host", what, text.c_str());
        Frames(2);
    }
    // A message about the first question.
    void Hear(const char* name, int role, const std::string& data, int question = 1)
    {
        Tell("ReceiveTemplateEvent",
            Format(R"({"user":{0},"event":{"Data":{1},"qId":{2}}})", User(name, role), ToJson(data), question));
    }
    Ptr<DragSortUI> Board() { return Top().As<DragSortUI>(); }

    TestHost host;
    Ptr<Node> node = Show("<Node name='host'><Classroom/></Node>");
};

TEST_F(ClassBridgeTest, OnlyTheTeacherStarts)
{
    const std::string start = R"({"Name":"StartEventParams","seed":5})";
    Hear("Tao", 1, start);
    EXPECT_TRUE(Logged("only a teacher starts"));
    Tell("ReceiveTemplateEvent", Format(R"({"event":{"Data":{0},"qId":1}})", ToJson(start)));
    EXPECT_TRUE(Logged("nobody has sent it"));
    Hear("Lin", 0, start, 2); // the next question, which comes later here
    Play(2s);
    EXPECT_FALSE(Board()->HasBegun());
    EXPECT_FALSE(Pupil::Question());
    Hear("Lin", 0, start);
    EXPECT_TRUE(Board()->HasBegun());
    Answer(true);
    PlayUntil([] { return LogicMng::Instance()->NowIndex() == 1; });
    Play(1s);
    EXPECT_TRUE(Board()->HasBegun()) << "the start has waited";
}

TEST_F(ClassBridgeTest, DropsAreTold)
{
    Play(2s);
    Hear("Lin", 0, R"({"Name":"StartEventParams","seed":5})");
    const Ptr<DragItem> item = Board()->ItemList[0];
    host.asked.clear();
    Board()->OnDrop(item, nullptr);
    ASSERT_EQ(host.asked.size(), 1u);
    const std::string told = host.asked[0].text;
    static const Pattern position(R"([xy]\\":[-0-9.e]+)");
    EXPECT_EQ(position.Replace(told, "at"),
        R"({"Data":"{\"Name\":\"DragSortEventParams\",\"DragingOptionData\":{\"Id\":2,\"Option\":\"喜欢\",)"
        R"(\"Pronunciation\":\"\",\"PicName\":\"\",\"PicName1\":[],\"AudioName\":\"\",\"IsAnswer\":false,\"PicUrl\":\"\",)"
        R"(\"AudioUrl\":\"\"},\"TargetOptionData\":null,\"Pos\":{\"at,\"at,\"z\":0.0}}","TemplateMirror":null,"TopicState":2,)"
        R"("IsRecord":false,"qId":1,"qName":"小猫","IsSync":false})");
    Play(1s);
    // The others hear the same, and the class may tell us what we have said.
    const auto Repeat = [&](const char* name) {
        Tell("ReceiveTemplateEvent", Format(R"({"user":{0},"event":{1}})", User(name, 1), told));
        return Board()->Logic().DropsOf(item->OptionData->Id);
    };
    EXPECT_EQ(Repeat("Mei"), 1);
    EXPECT_EQ(Repeat("Tao"), 2);
    // Whoever has dropped out and comes back is told his own moves, too.
    Tell("EnterClass", Format(R"({"classId":"7","user":{0}})", User("Mei", 1)));
    EXPECT_EQ(Repeat("Mei"), 3);
}

// Whatever ends a question, it ends once.
TEST_F(ClassBridgeTest, TheEndsCross)
{
    for (const bool isComplete : { true, false }) {
        const int now = LogicMng::Instance()->NowIndex();
        PlayUntil([] { return bool(Pupil::Question()); }, 2s);
        Hear("Lin", 0, R"({"Name":"StartEventParams","seed":5})", now + 1);
        Answer(isComplete);
        host.asked.clear();
        for (const char* end : { "QuestionTimeEnd", "ChangePageReprot", "QuestionTimeEnd" })
            Tell(end, Format(R"({"user":{0},"event":{"qId":{1}}})", User("Lin", 0), now + 1));
        Play(10s);
        EXPECT_EQ(LogicMng::Instance()->NowIndex(), now + 1);
        EXPECT_EQ(host.asked.size(), 1u);
    }
}

TEST_F(ClassBridgeTest, WhatTheTimeHasEndedIsNotRight)
{
    TestServer server;
    ReportTo(server);
    Play(2s);
    Hear("Lin", 0, R"({"Name":"StartEventParams","seed":5})");
    Tell("QuestionTimeEnd", Format(R"({"user":{0}})", User("Lin", 0)));
    Play(1s);
    size_t told = 0;
    for (const TestServer::Request& request : server.Requests()) {
        if (request.body.find(R"("errCnt":"0")") != std::string::npos) {
            ++told;
            EXPECT_NE(request.body.find(R"("dimensionVal":0.0)"), std::string::npos) << request.body;
        }
    }
    EXPECT_EQ(told, 2u);
}

TEST_F(ClassBridgeTest, AnEndIsForTheQuestionThatItFinds)
{
    const std::string end = Format(R"({"user":{0}})", User("Lin", 0));
    Play(2s);
    Hear("Lin", 0, R"({"Name":"StartEventParams","seed":5})");
    Answer(true);
    Tell("QuestionTimeEnd", end);
    Play(10s);
    EXPECT_EQ(LogicMng::Instance()->NowIndex(), 1) << "the next one has not ended";
    player_send("host", "QuestionTimeEnd", end.c_str());
    Tell("ChangePageReprot", end);
    Play(10s);
    EXPECT_EQ(LogicMng::Instance()->NowIndex(), 2);
}

// ---- Alone

struct SortAloneTest : LessonTest { };

TEST_F(SortAloneTest, ATrainIsLoaded)
{
    const auto Look = [&](const char* what) {
        for (const Vec2 size : { Vec2(1920, 1080), Vec2(1440, 1080) })
            Picture(Format("sort-{0}-{1}", what, size.x), size);
    };
    Start(Resources::ReadText("Configs/Lesson26Config.txt").value());
    LogicMng::Instance()->InitGameStartIndex(2);
    LogicMng::Instance()->StartFirstQuestion();
    PlayUntil([] { return Pupil::Question() && Pupil::Question()->SimpleData->QNum == 3; });
    Play(1s);
    Look("guide");
    const Ptr<DragSortUI> board = Top().As<DragSortUI>();
    Tap(board->StartPanel->StartBtn->GetNode());
    Play(1.5s);
    const Ptr<DragItem> first = board->ItemList[0];
    Drag(first->GetNode(), *first->goal);
    EXPECT_FALSE(first->isPlaced) << "the words come after the train";
    PlayUntil([board] { return board->HasBegun(); });
    Drag(first->GetNode(), *first->goal);
    EXPECT_TRUE(first->isPlaced);
    Play(0.5s);
    Look("plays");
    Answer(true);
    Play(1s);
    Look("leaves");
    EXPECT_TRUE(PlayUntil([] { return LogicMng::Instance()->NowIndex() == 3; }));
}

// ---- Three processes

// Plays lesson 26 in a class; what it says are lines.
struct ClassMember {
    std::string name, user, said;
    int lines = -1;
    pid_t process = 0;
    List<std::string> boards;

    void Enter(const std::filesystem::path& home, int role)
    {
        user = User(name.c_str(), role);
        int ends[2];
        ASSERT_EQ(socketpair(AF_UNIX, SOCK_STREAM | SOCK_CLOEXEC, 0, ends), 0);
        const std::string folder = home / name, info = Format(R"({"classId":"7","user":{0}})", user);
        const std::string command
            = Format("XDG_DATA_HOME={0} XDG_CACHE_HOME={0} ASAN_OPTIONS=detect_leaks=0 exec {1} '{2}' "
                     "2>{0}.log",
                folder, CLASS_MEMBER, info);
        process = fork();
        if (!process) {
            dup2(ends[1], 0);
            dup2(ends[1], 1);
            execl("/bin/sh", "sh", "-c", command.c_str(), nullptr);
            _exit(1);
        }
        close(ends[1]);
        lines = ends[0];
    }
    List<std::string> Read() // whole lines
    {
        char buffer[4096];
        for (ssize_t size; (size = recv(lines, buffer, sizeof buffer, MSG_DONTWAIT)) > 0;)
            said.append(buffer, size_t(size));
        List<std::string> whole;
        for (size_t end; (end = said.find('\n')) != said.npos; said.erase(0, end + 1))
            whole.push_back(said.substr(0, end));
        return whole;
    }
};

TEST_F(ClassBridgeTest, ATeacherAndTwoPupilsPlayInStep)
{
    std::array<ClassMember, 3> members { { { "Lin" }, { "Mei" }, { "Tao" } } };
    for (ClassMember& member : members)
        member.Enter(Folder(), &member != &members[0]);
    const auto IsDone = [](const ClassMember& member) { return member.boards.size() == 2; };
    EXPECT_TRUE(Wait(
        [&] {
            for (ClassMember& member : members) {
                for (const std::string& line : member.Read()) {
                    if (line.starts_with("BOARD"))
                        member.boards.push_back(line);
                    if (!line.starts_with("{")) // the log
                        continue;
                    const std::string message
                        = Format("ReceiveTemplateEvent {\"user\":{0},\"event\":{1}}\n", member.user, line);
                    for (ClassMember& other : members) {
                        if (&other != &member)
                            send(other.lines, message.data(), message.size(), MSG_NOSIGNAL);
                    }
                }
            }
            return std::all_of(members.begin(), members.end(), IsDone);
        },
        120s));
    const List<std::string> boards { "BOARD The dog wants a bone", "BOARD 小熊 正在 吃 一大罐 蜂蜜" };
    for (ClassMember& member : members) {
        EXPECT_EQ(member.boards, boards) << Files::ReadText((Folder() / (member.name + ".log")).string());
        shutdown(member.lines, SHUT_WR);
        int status = -1;
        waitpid(member.process, &status, 0);
        EXPECT_EQ(status, 0);
        close(member.lines);
    }
}
}
}
