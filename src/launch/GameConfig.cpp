#include "launch/GameConfig.h"

namespace QuillbayTemplate {

FIELDS(SDKServerConfig, Record, up_Newdevelop_url, up_develop_url, up_stage_url, up_release_url, down_Newdevelop_url,
    down_develop_url, down_stage_url, down_release_url, cdn_test_url, cdn_release_url, preview_Newdevelop_url,
    preview_develop_url, preview_stage_url, preview_release_url, config_api, checkupdate_api, upload_config_api,
    upload_resource_api, upload_patch_api, upload_error_api, h5_develop_url, h5_stage_url, h5_release_url,
    homework_develop_url, homework_stage_url, homework_release_url, upload_config_lighter_api,
    upload_resource_lighter_api, config_lighter_api, upload_template_api, upload_subject_api)
FIELDS(SDKReportConfig, Record, enlighten_develop_url, enlighten_release_url, newdevelop_url, develop_url, stage_url,
    release_url, develop_preview_url, release_preview_url, develop_classin_url, stage_classin_url, release_classin_url,
    develop_Eva_url, stage_Eva_url, release_Eva_url, Newdevelop_Eva_url, newDevelop_eva_unit_url, develop_eva_unit_url,
    stage_eva_unit_url, release_eva_unit_url, kidlive_url, report_enlighten_api, finish_enlighten_api, report_api,
    finish_api, dot_api, log_upload, xf_upload, preview_report_api, pre_report_api, classin_api, Eva_api, eva_unit_api)
FIELDS(SpeechConfig, Record, xf_host, xf_app_id, xf_api_key, xf_api_secret, xs_app_id, xs_secret, xs_class)
FIELDS(GameConfig, Record, Version, SdkServerConfig, SdkReportConfig, SpeechConfig, ivString, PatchPublicKey)

// Several servers are the homework report servers, unless the file says otherwise.
void SDKReportConfig::AfterRead()
{
    const auto otherwise = [](std::string& address, const std::string& usual) {
        if (address.empty())
            address = usual;
    };
    otherwise(develop_preview_url, develop_url);
    otherwise(release_preview_url, release_url);
    otherwise(develop_classin_url, develop_url);
    otherwise(stage_classin_url, stage_url);
    otherwise(release_classin_url, release_url);
    otherwise(develop_Eva_url, develop_url);
    otherwise(stage_Eva_url, stage_url);
    otherwise(release_Eva_url, release_url);
    otherwise(Newdevelop_Eva_url, newdevelop_url);
}

}
