/*
 * Stands in for the host app: it connects itself as the callback of Host, records what the player
 * asks and answers from a map keyed by operation. Host is given its plain address, so it must stay
 * in place while connected.
 */
#pragma once
#include "engine/host/Device.h"
#include "engine/host/Host.h"

#include <functional>
#include <map>

namespace engine {

// A host app that does what a test tells it. It sends its messages with player_send.
class TestHost {
public:
    TestHost() { Host::Connect(&TestHost::AnswerTo, this); }
    ~TestHost()
    {
        Host::Disconnect();
        Device::SetNetwork({});
    }

    struct Question {
        std::string object, operation, text;
        bool operator==(const Question&) const = default;
    };
    std::vector<Question> asked;

    // What it says to an operation, whatever the object.
    void Answer(const std::string& operation, std::function<std::string(const std::string& text)> function)
    {
        answers[operation] = std::move(function);
    }
    void Answer(const std::string& operation, const std::string& answer)
    {
        Answer(operation, [answer](const std::string&) { return answer; });
    }

private:
    static const char* AnswerTo(void* host, const char* object, const char* operation, const char* text)
    {
        TestHost& self = *static_cast<TestHost*>(host);
        // Recorded before the lookup, so a question without an answer, which gets null, counts
        // too.
        self.asked.push_back({ object, operation, text });
        const auto found = self.answers.find(operation);
        if (found == self.answers.end())
            return nullptr;
        // The caller gets a pointer into last, which stays valid until the next answered question.
        self.last = found->second(text);
        return self.last.c_str();
    }

    std::map<std::string, std::function<std::string(const std::string&)>> answers;
    std::string last;
};

}
