#pragma once
#include "foundation/events/KiteEventManager.h"
#include "lesson/LogicMng.h"

namespace QuillbayTemplate {

// The lesson as the start-up has brought it onto the device.
class LogicSDKMng : public LogicMainMng {
public:
    void Init() override;
    Task<> LoadData() override;

protected:
    virtual std::string LoadCourseConfigFrom(); // its text; empty when there is none

private:
    void OrvixUnLoadHandler(EventParams);
};

}
