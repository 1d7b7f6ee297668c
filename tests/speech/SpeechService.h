#pragma once
#include "engine/core/Fields.h"

#include <map>
#include <memory>
#include <mutex>
#include <thread>

struct lws;
struct lws_context;

namespace QuillbayTemplate {

using namespace engine;

// A speech service on the loopback address, with a certificate of its own, which this process trusts. It speaks the
// protocol, checks what it is sent, and answers as told. While it owes an answer, Play holds the clock.
class SpeechService {
public:
    enum Manner {
        Well, // every word, 90 points
        Badly, // none, 20 points
        Late, // well, but only when told to go on
        Never, // it takes the recording, and that is all
        Broken, // what it sends can't be read
        Closing, // it hangs up in the middle of the recording
        Refusing, // it takes no connection
    };

    SpeechService();
    ~SpeechService();

    void Use() const; // the settings name it, and its keys
    std::string Host() const;
    void Answer(Manner manner);
    void GoOn();

    struct Reading {
        std::string sid;
        std::string text, category, ent, ise_unite; // as the first frame has them
        std::vector<int16_t> samples;
        std::vector<size_t> sizes; // of the frames, in samples
        bool isComplete = false; // the last frame has come
        bool isClosed = false;
    };
    std::vector<Reading> Readings() const; // one for each connection
    std::string Problems() const; // what was wrong in what it was sent

private:
    struct Session {
        size_t reading;
        std::string received;
        std::vector<std::string> answers;
        bool isHeld = false, hangsUp = false;
    };

    static int Handle(lws* wire, int reason, void* user, void* data, size_t size);
    int Handle(lws* wire, int reason, std::string_view data);
    bool IsWelcome(lws* wire);
    void TakeFrame(Session& session, const std::string& text);
    std::string Result(const Reading& reading) const;
    void Expect(bool isSo, const std::string& what);

    lws_context* context = nullptr;
    int port = 0;
    std::thread thread;

    mutable std::mutex mutex; // for all that follows
    bool isOver = false, goesOn = false;
    Manner manner = Well;
    std::map<lws*, Session> sessions;
    std::vector<Reading> readings;
    std::string problems;
};

}
