#pragma once
#include "engine/net/Http.h"
#include "foundation/gearlib/Singleton.h"
#include "reporting/ReportStore.h"

#include <array>
#include <deque>
#include <map>
#include <set>

namespace QuillbayTemplate {

// Each kind of record has a queue of its own. The live class sends by itself; the others go in this order.
enum class ReportKind { Lesson, Preview, Answer, Evaluation, EvaluationUnit, Tracking, Finish, Live, Count };

struct ReportLines; // for the log

// Carries the records to their servers, and lets none go before its server has taken it, whatever ends the program.
//
// Of each kind one leaves in a frame, without waiting for the answers. What fails goes to the end of its queue, three
// times at most. Then it joins those that earlier runs have left: for each server they go out one after the other, in
// the order in which they were made, with growing pauses while it takes none. One on which the server fails comes last.
class ReportOutbox : public GearLib::Singleton<ReportOutbox> {
public:
    ReportOutbox();

    // The address is that of the launch in which the pupil answered, whatever is played when the record leaves.
    void Add(ReportKind kind, std::string url, const Record& record);
    // The notice that a homework is done.
    void SendFinishDataToServer(const std::string& finishDataUrl, const std::string& encodeParams);

    void SendNext(ReportKind kind);
    void SendKept();
    // Before the program ends: whose answer is not heard goes out again at the next start.
    void LetArrive(Seconds atMost);

private:
    static constexpr Seconds firstPause { 1 }, firstRest { 4 };
    struct Letter {
        ReportKind kind;
        Shared<KeptReport> report;
        std::string file; // in the store; none when the disk is full
        int RetryNum = 0;
    };
    struct Server {
        std::set<std::string> kept; // files in the store, by age
        std::string refused; // the last one that it did not take: the others still get their turn
        double next = 0; // when it is asked again
        Seconds pause = firstPause; // after a failure
        Seconds rest = firstRest; // when all have had their turn
        bool isBusy = false;
        bool isAway = true; // until it takes one
        bool hasTakenAny = false; // in this run
    };
    enum class Outcome { Taken, Refused, Failed };

    void Add(ReportKind kind, KeptReport report);
    static Outcome Read(const HttpAnswer& answer, const ReportLines& say);
    Task<Outcome> Post(Shared<const KeptReport> report, const ReportLines* say);
    Task<> Deliver(Shared<Letter> letter);
    Task<> DeliverKept(std::string folder);
    bool Keep(Letter& letter);
    static void Pause(Server& server);
    bool NetworkIsBack();

    std::array<std::deque<Shared<Letter>>, size_t(ReportKind::Count)> queues;
    std::map<std::string, Server> servers; // by their folders in the store
    HttpGroup posts { Http::connectionsPerHost };
    int underWay = 0;
    bool wasOnline = true;
    double nextLook = 0; // at the network
};

}
