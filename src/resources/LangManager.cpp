/*
 * Loads the table of the player's own texts for the current business language and remembers which
 * language it was read for. Both loaders hand their text to Read, which replaces the held table
 * only after the new one has parsed and has entries, so a failed load leaves the old texts in use.
 */
#include "resources/LangManager.h"

#include "engine/storage/Resources.h"
#include "launch/QuillDebug.h"
#include "resources/KiteResManager.h"

namespace QuillbayTemplate {

FIELDS(LangData, Record, langDic)

static std::string TablePath()
{
    // Any language other than English gets the lang_cn table.
    const bool english = LessonData::instance().BusinessLanguage == LessonData::Language::English;
    return english ? "Lang/lang_en" : "Lang/lang_cn";
}

bool LangManager::Read(const std::string& text)
{
    LangData read;
    if (text.empty() || !FromJson(read, text, TablePath()) || read.langDic.empty())
        return false;
    _langData = std::move(read);
    _language = LessonData::instance().BusinessLanguage;
    return true;
}

void LangManager::LoadLangConfig()
{
    if (!Read(Resources::ReadText(TablePath() + ".json").value_or("")))
        QuillDebug::LogError("读取语言配置失败！");
}

void LangManager::LoadLangConfigFromResource()
{
    QuillDebug::Log("------------------- 从Resource下加载语言配置");
    // A table held for another language does not count as loaded, so a change of BusinessLanguage
    // leads to a fresh read.
    if (!_langData.langDic.empty() && _language == LessonData::instance().BusinessLanguage)
        return QuillDebug::Log("语言配置已加载，不重复加载");
    QuillDebug::Log("语言配置路径：" + TablePath());
    const std::string content = KiteResManager::Instance()->LoadConfig(TablePath());
    if (content.empty())
        QuillDebug::LogError("语言配置加载，content = null");
    else if (Read(content))
        QuillDebug::Log("读取语言配置成功！---------------------！");
    else
        QuillDebug::LogError("读取语言配置失败！_langData = null");
}

}
