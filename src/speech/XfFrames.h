#pragma once
#include "engine/core/Fields.h"

// What the web socket service is sent, as JSON: its member names and their order are fixed.
namespace QuillbayTemplate {

using namespace engine;

struct XunfeiCommonEntity : Record {
    HAS_FIELDS
    std::string app_id;
};
struct XunfeiBusinessEntity : Record {
    HAS_FIELDS
    std::string sub = "ise";
    std::string ent; // the language
    std::string category; // how the text is read
    int aus = 1;
    std::string group = "pupil";
    std::string rstcd = "utf8";
    std::string cmd = "ssb";
    std::string tte = "utf-8";
    std::string text; // to be read
    std::string aue = "raw";
    std::string auf = "audio/L16;rate=16000";
    std::string ise_unite;
};
struct XunfeiDataEntity : Record {
    HAS_FIELDS
    int status = 0; // 0 the first one, 1 more, 2 the end
    Bytes data; // samples
    std::string encoding = "raw";
    int data_type = 1;
};

// The first frame, which says what is read, and all others.
struct XunfeiEntity : Record {
    HAS_FIELDS
    XunfeiCommonEntity common;
    XunfeiBusinessEntity business;
    XunfeiDataEntity data;
};
struct MiddleBusinessEntity : Record {
    HAS_FIELDS
    std::string cmd = "auw";
    int aus = 2; // 4 at the end
};
struct MiddleEntity : Record {
    HAS_FIELDS
    MiddleBusinessEntity business;
    XunfeiDataEntity data;
};

}
