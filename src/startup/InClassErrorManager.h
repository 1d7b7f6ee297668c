#pragma once
#include "foundation/events/KiteEventManager.h"
#include "foundation/gearlib/Singleton.h"
#include "launch/LessonData.h"

namespace QuillbayTemplate {

// The lesson could not be brought onto the device, or not be entered. If an earlier copy of it lies there, that is
// played; else the child is told, and may go on in a browser.
class InClassErrorManager : public GearLib::Singleton<InClassErrorManager> {
public:
    void Init();
    void InClassErrorHand(EventParams);
    void TakeBack(); // the lesson has come after all
    void OrvixUnload(EventParams);
    void ShowToast(ClassErrorStatus status) const;

private:
    bool HasEnter = false; // something has gone wrong in this launch, and is taken care of
};

}
