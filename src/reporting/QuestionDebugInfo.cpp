/*
 * Writes homework and preview records as readable text, one labelled value to a line. Some numeric
 * codes are looked up in the tables at the top and printed with their names. Both Describe
 * functions collect their text in a Lines object, in the order in which the lines are to appear,
 * and close it with a newline.
 */
#include "reporting/QuestionDebugInfo.h"

#include "reporting/HomeWorkDataReport.h"
#include "reporting/PreviewDataReport.h"

namespace QuillbayTemplate::QuestionDebugInfo {

// "code,label;code,label"
static constexpr const char* QType
    = "1,单选;2,多选;3,跟读;4,连线;7,写字;8,导入;9,直播PPT;10,认字;11,字卡切换;12,渐变PPT;13,绘画;14,拖拽图片;"
      "15,生成字卡;16,考试模板;1005,趣味单选;1006,趣味跟读;1009,趣味写字;1010,趣味导入;1011,趣味绘画;"
      "1012,趣味单选自动;1013,趣味串场;1014,趣味唱歌;1015,趣味转盘;1016,趣味绘本;2001,视频;10001,游戏;"
      "3001,英文单选;3002,英文多选;3003,英文跟读;3004,英文连线";
// A code has its own meaning in each table, so the right one must be passed to Named: 3 is 跟读 in
// QType, 连线 here and 中文句 in ContentType. Arrows inside a label are plain text.
static constexpr const char* SubType
    = "1,听音选字词句;2,看字词句发音;3,连线;4,听音选图;5,看图发字词句音;6,看字词句选图;7,看图填空;"
      "8,看图选字词句;9,问答跟读;10,词卡跟读;11,全屏跟读;12,写字;13,导入;14,直播视频;15,直播图片;16,认字;"
      "17,跟读打招呼;18,图片跟读;19,字卡切换;20,唱歌;21,PPT演示;22,绘画;23,听音频拖拽图序;24,串场;"
      "25,选图生成字卡;26,幻灯片播放;28,看字选字;29,拼音跟读;30,看图选图;31,词组模板;32,纵向连线模板;"
      "33,排序组句;34,多项选择填空;100,依次选中一个选项;101,动态绘本;102,打炮游戏;1001,非限时点击;1002,限时点击;"
      "1003,非限时多轮点击;1004,趣味跟读1;1005,趣味跟读2;1006,点击交互导入;1007,拖动交互导入;10001,三消游戏;"
      "10002,翻卡片;10003,跑步竞赛游戏;10004,开木桶游戏;10005,赛车游戏;3001,听音选字词句 ->英文听音选单词;"
      "3002,看字词句发音;3003,连线;3004,听音选图 -> 英文听音选图;3005,看图发音;"
      "3006,看字词句选图 -> 英文看字选图;3007,看图填空;3008,看图选字词句 -> 英文看图选字;3009,问答跟读;"
      "3010,词卡跟读;3011,全屏跟读;3012,写字;3031,词组模板;3032,纵向连线模板;3033,排序组句;3034,多项选择填空;"
      "3035,听音选句";
static constexpr const char* ContentType
    = "0,中文拼音;1,中文字;2,中文词;3,中文句;4,英文高频词;5,英文自然拼读;6,英文文章;7,英文词汇;8,英文句型";

// Searches the pairs from the front and takes the first match: 4 in QType gives "4-连线".
static std::string Named(int code, const char* labels)
{
    for (const std::string& pair : Split(labels, ";")) {
        // The comma belongs to the comparison. Without it, code 1 would also match the pairs of 10
        // or 1005. The label is all that follows the first comma, so it may contain commas itself
        // but no semicolon.
        if (pair.starts_with(ToText(code) + ","))
            return Format("{0}-{1}", code, pair.substr(pair.find(',') + 1));
    }
    // An unknown code still shows its number, as in "99-无此类型".
    return ToText(code) + "-无此类型";
}

// A record's lines, each "label: value".
struct Lines {
    std::string text = "汇报数据：";
    template<class T>
    void Add(const char* label, const T& value)
    {
        // The line break comes before the label, so the heading keeps the first line to itself and
        // no line is left open for the next.
        text.append("\n").append(label).append(ToText(value));
    }
};

// Prints most of the record but not all: templateId, sceneId, questionVersion, dimensionVal and
// sdkVersion do not appear.
std::string Describe(const HomeWorkDataReportEntity& record)
{
    Lines lines;
    lines.Add("使用平台(1:webgl,2:ANDROID_SDK,3:IOS_SDk): ", record.platform);
    lines.Add("题干内容: ", record.title);
    lines.Add("点击次数: ", record.clickNum);
    lines.Add("提交时所选答案: ", record.commitContent);
    lines.Add("难度系数: ", record.difficultyVal);
    lines.Add("图片地址: ", record.questionImageUrl);
    lines.Add("题号: ", record.questionNum);
    lines.Add("题型: ", Named(record.questionType, QType));
    lines.Add("二级模版类型： ", record.templateType);
    // A bare number here; the same code is printed with its name further down, because SetData
    // gives panelType and subQuestionType the same value.
    lines.Add("三级模版类型： ", record.panelType);
    // A list, so it is printed as JSON on one line.
    lines.Add("知识点、技能: ", ToJson(record.questionTags));
    lines.Add("正确答案: ", record.rightContent);
    lines.Add("获得星星: ", record.starNum);
    lines.Add("encodeParams: ", record.encodeParams);
    lines.Add("做题用时(单位秒): ", record.useSecond);
    lines.Add("题目唯一ID: ", record.questionId);
    lines.Add("字符数: ", record.charNum);
    lines.Add("跟读数: ", record.readNum);
    lines.Add("内容类型: ", Named(record.contentType, ContentType));
    lines.Add("选项描述: ", record.optionDesc);
    lines.Add("数据上报时间: ", record.reportTime);
    // An explanation that is not set looks the same as an empty one.
    lines.Add("答案注释: ", record.solutionDesc.value_or(""));
    lines.Add("选项图片资源: ", record.optionImageDesc);
    lines.Add("选项声音描述: ", record.optionSoundDesc);
    lines.Add("题目生成方式: ", record.questionGeneralType);
    lines.Add("子题型: ", Named(record.subQuestionType, SubType));
    lines.Add("评测方式: ", record.useLineType);
    lines.Add("先声分数: ", record.xsScore);
    lines.Add("微软分数: ", record.xfScore);
    lines.Add("分数: ", record.score);
    lines.Add("考试模板答题是否正确: ", record.isRight);
    lines.Add("先声返回的报文结果: ", record.xsResult);
    lines.Add("微软返回的报文结果: ", record.xfResult);
    // Dots stand in for the recording, which would flood the log with bytes.
    lines.Add("音频数据: ", "...");
    lines.Add("扩展字段: ", record.extPhrase);
    lines.Add("备注: ", record.remark);
    lines.Add("子题题号(下标): ", record.subQIndex);
    lines.Add("子题是否全部完成: ", record.subQFinish);
    lines.Add("是否是最后一题: ", record.isAllFinished);
    return lines.text + "\n";
}

std::string Describe(const PreviewDataReportEntity& record)
{
    Lines lines;
    lines.Add("使用平台(1:webgl,2:ANDROID_SDK,3:IOS_SDk): ", record.platform);
    lines.Add("题号: ", record.questionNum);
    lines.Add("数据上报时间: ", record.reportTime);
    lines.Add("扩展字段: ", record.extPhrase);
    lines.Add("备注: ", record.remark);
    // A question may have no preview data; the line is then printed with its label alone.
    lines.Add("预习课数据: ", record.previewData ? record.previewData->ToDataString() : "");
    return lines.text + "\n";
}

}
