#include "startup/LessonData.h"

namespace QuillbayTemplate {

// Code that still holds the old one finds it at rest.
void LessonData::Dispose()
{
    Singleton::Dispose();
    ReceiveAppDataOver = false;
    CurrentStatus = ClassErrorStatus::NONE;
}

}
