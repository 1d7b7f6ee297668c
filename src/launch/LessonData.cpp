#include "launch/LessonData.h"

namespace QuillbayTemplate {

// Code that still holds the old one finds it at rest.
void LessonData::Dispose()
{
    Singleton::Dispose();
    ReceiveAppDataOver = false;
    CurrentStatus = ClassErrorStatus::NONE;
}

QuillbayConstant::BusinessLanguage QuillTool::GetLanguageType(int appid)
{
    using namespace QuillbayConstant;
    const bool english = appid >= EnglishAppidTag && appid < EnglishAppidTagLimit;
    return english ? BusinessLanguage::English : BusinessLanguage::Chinese;
}

}
