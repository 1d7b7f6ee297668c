#pragma once
#include "foundation/gearlib/Singleton.h"
#include "launch/LessonData.h"

namespace QuillbayTemplate {

// What the player itself says, beside the lessons.
NAMED_ENUM(LMap, CHECK_RES = 1000, DOWNLOADING_RES, DOWNLOAD_RES, CHECK_VERSION, DOWNLOAD_CONFIG, LOAD_CONFIG,
    PULL_LESSON_DATA, DOWNLOAD_OFFLINE_PACKAGE, ERR_TIP_SPACE_NOTENOUGH = 1500, ERR_TIP_RESCONFIG_URL,
    ERR_TIP_NET_RESCONFIG, ERR_TIP_NETERROR, ERR_TIP_NO_RECORD, ERR_TIP_LESSON_DATA_FAIL = 2000,
    ERR_TIP_DOWNLOAD_ASSET_FAIL, ERR_TIP_READ_LOCALCONFIG_FAIL, ERR_TIP_DOWNLOAD_RESCONFIG_FAIL,
    ERR_TIP_DOWNLOAD_PATCH_FAIL, ERR_TIP_DOWNLOAD_RES_CONFIG_FAIL, ERR_FILE_COUNT, TIPS = 2500, JUMP_WEB, JUMP,
    START_BUTTON = 3000, FULL_STOP, FIX_QUESTIONS, START_AGAIN)

struct LangData : Record {
    HAS_FIELDS
    Map<int, std::string> langDic;
};

// The player's texts in the lesson's language. When another table cannot be read, the present one stays.
class LangManager : public GearLib::Singleton<LangManager> {
public:
    void LoadLangConfig(); // from the packaged files
    void LoadLangConfigFromResource(); // through the resource manager; one that is there already is kept
    std::string label(LMap key) const { return _langData.langDic.ValueOr(int(key)); }

private:
    bool Read(const std::string& text);

    LangData _langData;
    LessonData::Language _language {};
};

inline std::string label(LMap key) { return LangManager::instance().label(key); }

}
