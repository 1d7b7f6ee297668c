#pragma once
#include "engine/core/Task.h"
#include "foundation/gearlib/Singleton.h"

#include <array>
#include <deque>

namespace QuillbayTemplate {

using namespace engine;

// Each kind of record has a queue of its own. The live class sends by itself; the others go in this order.
enum class ReportKind { Lesson, Preview, Answer, Evaluation, EvaluationUnit, Tracking, Live, Count };

// Carries the records to their servers: of each kind one a frame, without waiting for the answers. What fails goes to
// the end of its queue, three times at most. A record that was given up leaves a line in the device's log.
class ReportOutbox : public GearLib::Singleton<ReportOutbox> {
public:
    // The address is that of the launch in which the pupil answered, whatever is played when the record leaves.
    void Add(ReportKind kind, std::string url, const Record& record);
    void SendNext(ReportKind kind);

private:
    struct Letter;
    Task<> Deliver(ReportKind kind, Shared<Letter> letter);

    std::array<std::deque<Shared<Letter>>, size_t(ReportKind::Count)> queues;
};

}
