#include "Ratio.h"

#include "data/LessonConfig.h"
#include "data/RemoteLesson.h"
#include "engine/core/Json.h"
#include "engine/core/Log.h"
#include "engine/storage/Files.h"

namespace QuillbayTemplate {
namespace {

// One of the lessons for tests, with its questions over and over.
std::string LongLesson(const char* file, const char* list)
{
    Json lesson = *ParseJson(Files::ReadText(Files::Join(LESSONS, file)), file);
    const Json questions = lesson[list];
    for (size_t i = 0; lesson[list].size() < 1000; ++i)
        lesson[list].push_back(questions[i % questions.size()]);
    return lesson.dump(2);
}

// Both read 1,000 questions into records; the limit is three times the parsing of the text alone.
template<class Read>
void Measure(benchmark::State& state, const std::string& text, Read read)
{
    Log::ToTerminal(false);
    Report(state, Ratio([&] { read(text); }, [&] { benchmark::DoNotOptimize(Json::parse(text)); }), 3);
    Log::ToTerminal(true);
}

void PackagedLesson(benchmark::State& state)
{
    Measure(state, LongLesson("packaged.json", "WorkList"), [](const auto& text) { ConfigParse::ParseJson(text); });
}
BENCHMARK_FIGURE(PackagedLesson);

void StreamedLesson(benchmark::State& state)
{
    Measure(state, LongLesson("evaluation.json", "questionDataResources"),
        [](const auto& text) { RemoteDataMgr::instance().SetDataConfig(text); });
}
BENCHMARK_FIGURE(StreamedLesson);

}
}
