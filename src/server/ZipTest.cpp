/*
 * Measures one unpacking: the click stores the start in the static sTime, and the OnFinished
 * callback logs the time gone since then.
 */
#include "server/ZipTest.h"

#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/storage/Files.h"

namespace QuillbayTemplate {

FIELDS(ZipTest, Component, &ZipTest::OnClickUnZip)

static auto TellTime(const char* what)
{
    return [what](bool) { Log::Information(what + ToText(Clock::RealTime() - ZipTest::sTime)); };
}

ZipResult::ZipResult()
{
    OnPre = [](const std::string& entry) { return !entry.ends_with(".meta"); };
    OnFinished = TellTime("Zip Finished : ");
}

UnZipResult::UnZipResult() { OnFinished = TellTime("UnZip Finished : "); }

void ZipTest::OnClickUnZip()
{
    Log::Information("Start UnZip");
    // Must be set before UnzipFile, because OnFinished runs inside that call and subtracts it.
    sTime = Clock::RealTime();
    ZipHelper::UnzipFile(Files::Join(Folders::Assets(), "UI.zip"), Folders::Cache(), {}, UnZipResult());
}

}
