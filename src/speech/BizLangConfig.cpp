/*
 * Keeps one language object for the lesson: Instance makes it on first use from a class found by
 * name, and a change of language has no effect until Clear drops it.
 */
#include "speech/BizLangConfig.h"

#include "launch/LessonData.h"
#include "launch/QuillDebug.h"
#include "speech/XVoice.h"

namespace QuillbayTemplate {

FIELDS(BizLangConfig, Object)

static GearLib::Slot _instance;

BizLangConfig& BizLangConfig::Instance()
{
    if (!_instance.instance) {
        const LessonData::Language language = LessonData::instance().BusinessLanguage;
        QuillDebug::Log("bizLang====" + ToText(language));
        const bool isAzure = XVoice::OpenAzure && language == LessonData::Language::English;
        // English gives "BizLangAzureEnglishConfig" with OpenAzure and "BizLangEnglishConfig"
        // without. If no such class is registered, the plain base class serves, which hands texts
        // through unchanged.
        const Class* kind = Class::Find((isAzure ? "BizLangAzure" : "BizLang") + ToText(language) + "Config");
        auto* config = kind ? static_cast<BizLangConfig*>(kind->create()) : new BizLangConfig;
        _instance.instance = Own<Object>(config);
        config->Init();
    }
    return static_cast<BizLangConfig&>(*_instance.instance);
}

void BizLangConfig::Clear() { _instance.instance.Reset(); }

}
