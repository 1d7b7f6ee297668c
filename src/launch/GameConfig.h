#pragma once
#include "engine/core/Fields.h"

namespace QuillbayTemplate {

using namespace engine;

// Addresses of the content servers. Hosts come from the configuration file of the deployment.
struct SDKServerConfig : Record {
    HAS_FIELDS
    std::string up_Newdevelop_url, up_develop_url, up_stage_url, up_release_url;
    std::string down_Newdevelop_url, down_develop_url, down_stage_url, down_release_url;
    std::string cdn_test_url, cdn_release_url; // content delivery: stroke files and lesson pages
    std::string preview_Newdevelop_url, preview_develop_url, preview_stage_url, preview_release_url; // single questions
    std::string config_api = "/contentManager/content/resource";
    std::string checkupdate_api = "/content/resource/list/updateMessage";
    std::string upload_config_api = "/contentManager/uploadapi/content/config";
    std::string upload_resource_api = "/contentManager/uploadapi/content/resource";
    std::string upload_patch_api = "/contentManager/patch/add";
    std::string upload_error_api = "/contentManager/error/add";
    std::string h5_develop_url, h5_stage_url, h5_release_url;
    std::string homework_develop_url, homework_stage_url, homework_release_url;
    std::string upload_config_lighter_api = "/contentManager/uploadapi/ligher/content/config";
    std::string upload_resource_lighter_api = "/contentManager/uploadapi/ligher/content/resource";
    std::string config_lighter_api = "/contentManager/lighter/content/resource";
    std::string upload_template_api = "/contentManager/templateType/upload/resource";
    std::string upload_subject_api = "/contentManager/scene/upload/resource";
};

// Addresses of the report servers.
struct SDKReportConfig : Record {
    HAS_FIELDS
    std::string enlighten_develop_url, enlighten_release_url;
    std::string newdevelop_url, develop_url, stage_url, release_url;
    std::string develop_preview_url, release_preview_url;
    std::string develop_classin_url, stage_classin_url, release_classin_url;
    std::string develop_Eva_url, stage_Eva_url, release_Eva_url, Newdevelop_Eva_url;
    std::string newDevelop_eva_unit_url, develop_eva_unit_url, stage_eva_unit_url, release_eva_unit_url;
    std::string kidlive_url; // answers of live classes, in every environment
    std::string report_enlighten_api = "/homeworkapi/student/question";
    std::string finish_enlighten_api = "/homeworkapi/lesson/student/question/status/";
    std::string report_api = "/homeworkAdvanced/student/question";
    std::string finish_api = "/homeworkAdvanced/lesson/student/question/status/";
    std::string dot_api = "/homeworkUserLog/dot/add";
    std::string log_upload = "/homeworkUserLog/log/upload";
    std::string xf_upload = "/homeworkUserLog/xf/log/record";
    std::string preview_report_api = "/report/preview/event/data";
    std::string pre_report_api = "/homeworkAdvanced/student/preview";
    std::string classin_api = "/classIn/game/question/data";
    std::string Eva_api = "/report/question/metadata";
    std::string eva_unit_api = "/evaluation/report/test";

    void AfterRead() override;
};

// Where speech is judged, and the keys for that. Without them it is not. No log shows any of it.
struct SpeechConfig : Record {
    HAS_FIELDS
    std::string xf_host, xf_app_id, xf_api_key, xf_api_secret; // the web socket service; the host may have a port
    std::string xs_app_id, xs_secret; // the host app's own tool
    std::string xs_class = "com.xsrecord.XSRecord"; // its class there

    bool HasWebSocket() const
    {
        return !xf_host.empty() && !xf_app_id.empty() && !xf_api_key.empty() && !xf_api_secret.empty();
    }
};

// The module's own configuration.
struct GameConfig : Record {
    HAS_FIELDS
    std::string Version;
    SDKServerConfig SdkServerConfig;
    SDKReportConfig SdkReportConfig;
    QuillbayTemplate::SpeechConfig SpeechConfig;
    std::string ivString; // of SecurityUtil's ciphers: 16 characters
    std::string PatchPublicKey; // Ed25519, as Base64: only patches that are signed with its other half are run
};

}
