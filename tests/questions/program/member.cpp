// Somebody in a live class who plays two questions of lesson 26 with the others: class_member CLASSINFO. What the
// classroom says comes on the standard input, "METHOD TEXT" a line; what the screen tells the class goes to the
// standard output, and so does each board once all its words are placed: "BOARD …".
#include "engine/core/Clock.h"
#include "engine/core/Loop.h"
#include "engine/graphics/Screen.h"
#include "engine/host/Host.h"
#include "lesson/LogicMng.h"
#include "pupil/Pupil.h"
#include "questions/matching/DragItem.h"
#include "questions/matching/DragSortUI.h"
#include "screens/stack/UIBaseManager.h"

#include <iostream>
#include <thread>

using namespace QuillbayTemplate;

static void Say(const std::string& line) { std::cout << line << std::endl; }

static const char* Answer(void*, const char*, const char* operation, const char* text)
{
    if (operation == std::string("SendTemplateEvent"))
        Say(text);
    return nullptr;
}

static void HearClassroom()
{
    for (std::string line; std::getline(std::cin, line);) {
        const size_t space = line.find(' ');
        player_send("AppResponse", line.substr(0, space).c_str(), line.substr(space + 1).c_str());
    }
    player_quit();
}

static Ptr<DragSortUI> Board()
{
    const Ptr<UIBaseManager> screens = UIBaseManager::Instance();
    return screens && !screens->Stack().empty() ? screens->Stack().back().As<DragSortUI>() : nullptr;
}

class Member : public Object {
public:
    Task<> Play()
    {
        for (const int question : { 1, 2 }) { // words, and a train
            co_await Until([question] { return Board() && LogicMng::Instance()->NowIndex() == question; });
            const Ptr<DragSortUI> board = Board();
            while (!board->ThisQIsOver) {
                if (Pupil::Question())
                    co_await pupil->Answer(true);
                co_await NextFrame();
            }
            std::string words = "BOARD";
            for (const Ptr<Node>& place : board->places)
                words += " " + place->GetBelow<DragItem>()->OptionData->Option;
            Say(words);
        }
    }

private:
    Own<Pupil> pupil = Make<Pupil>();
};

static const Host::Entry* lesson;
static Own<Member> member;

static void Start(std::optional<std::string> launchParameters)
{
    lesson->start(std::move(launchParameters));
    Clock::StepByHand(true);
    Loop::SetDisplayRate(20);
    member = Make<Member>();
    member->Play();
}

static void End()
{
    member.Reset();
    lesson->end();
}

int main(int, char** arguments)
{
    const Host::Entry entry(&Start, &End);
    lesson = entry.before;
    Screen::SetSize({ 480, 270 });
    player_send("AppResponse", "EnterClass", arguments[1]);
    std::thread(&HearClassroom).detach();
    return player_run(R"({"serialNumber":26,"courseType":4,"questionNum":1})", &Answer, nullptr);
}
