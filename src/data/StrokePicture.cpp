#include "data/StrokePicture.h"

#include "data/WriteFollowData.h"

namespace QuillbayTemplate {

static constexpr int longerSide = 1024;

// The strokes are "lightgray", one after the other.
static void Colour(std::string& svg, size_t start, const DataWriteFollow& data)
{
    static constexpr std::string_view grey = "lightgray";
    const int count = data.WriterData ? int(data.WriterData->Strokes.size()) : 0;
    for (int stroke = 0; stroke < count && (start = svg.find(grey, start)) != svg.npos; ++stroke) {
        const std::string_view colour = data.StrokeIndexList.Contains(stroke) ? grey : "black";
        svg.replace(start, grey.size(), colour);
        start += colour.size();
    }
}

Pixels DrawStrokes(std::string svg, const DataWriteFollow& data)
{
    const size_t style = svg.find("<style"), styleEnd = svg.find("</style>");
    if (style < styleEnd && styleEnd != svg.npos)
        svg.erase(style, styleEnd - style + std::string_view("</style>").size());

    // The guides stay, unseen: without them the picture would be smaller, since it is as large as what is drawn.
    static constexpr std::string_view guides = R"(<g stroke="lightgray" stroke-dasharray="1,1" stroke-width="1")";
    const size_t found = svg.find(guides), strokes = found == svg.npos ? 0 : found + guides.size();
    if (found != svg.npos)
        svg.insert(strokes, R"( stroke-opacity=".001")");
    if (data.IsStrokes)
        Colour(svg, strokes, data);
    return DrawPaintedSvg(svg, longerSide, data.SvgName);
}

}
