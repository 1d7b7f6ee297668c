#include "reporting/QuillbayNetwork.h"

#include "launch/LessonData.h"
#include "reporting/ReportOutbox.h"

namespace QuillbayTemplate {

FIELDS(QuillbayNetwork, Component)
FIELDS(QuillbayLiveNetwork, Component)

void QuillbayNetwork::EveryFrame()
{
    if (Launch().IsPreView)
        return;
    for (int kind = 0; kind < int(ReportKind::Live); ++kind)
        ReportOutbox::instance().SendNext(ReportKind(kind));
    ReportOutbox::instance().SendKept();
}

void QuillbayLiveNetwork::EveryFrame() { ReportOutbox::instance().SendNext(ReportKind::Live); }

}
