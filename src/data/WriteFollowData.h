#pragma once
#include "data/DataSimple.h"

// Characters to trace, stroke by stroke.
namespace QuillbayTemplate {

struct Vp : Record {
    HAS_FIELDS
    float x = 0, y = 0;

    Vp() = default;
    Vp(float x, float y) : x(x), y(y) { }
    bool operator==(const Vp& other) const { return x == other.x && y == other.y; }
};

struct DataLinePoints : Record {
    HAS_FIELDS
    Vp StartPoint, EndPoint;
    List<Vp> ControlsPoint; // of a curve
};

struct DataChineseStrokes : Record {
    HAS_FIELDS
    List<DataLinePoints> LinePoints;
};
using DataChineseOutStrokes = DataChineseStrokes;

struct DataChineseWriter : Record {
    HAS_FIELDS
    List<DataChineseOutStrokes> OutStrokes;
    List<DataChineseStrokes> Strokes; // in the order of writing
    std::string Character;

    void AfterRead() override;
};

struct DataWriteFollow : DataSimple {
    HAS_FIELDS
    using DataSimple::DataSimple;
    std::string SvgName; // of the character's picture
    Shared<DataChineseWriter> WriterData;
    List<std::string> StrokeAudioList;
    bool IsStrokes = false; // only some strokes are written
    List<int> StrokeIndexList; // the strokes that are written if not all are, counted from 0

    // The code of the answer's last character, in decimal; the name of its stroke files. Empty without options.
    std::string GetChineseSvgName() const;
    std::string PictureName() const; // with the strokes that are asked, if not all are: 22823_02
    Shared<OptionData> Character() const; // the answer, or the first option; none without options
    std::string GetOptionSprites() const override { return GetPicName(QuestionImage); }
    std::string GetOptionAudios() const override;
    Map<std::string, TempResData> GetNeedDownSvgUrl() const override;

    void AfterRead() override;
    void LoadFiles(const QuillAIBase& entry) override;
    void LoadStrokes();

private:
    void NameStrokes(); // their usual sounds, unless there are others
    void StorePicture() const;
};

namespace Utils {
List<Vp> GetVpList(const List<Vec3>& points);
List<Vec3> GetVector3List(const List<Vp>& points);
}

}
