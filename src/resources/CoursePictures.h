#pragma once
#include "engine/ui/Image.h"

// Pictures of the packaged course, without a screen that they are counted for.
namespace QuillbayTemplate::Utils {

using namespace engine;

Ptr<Sprite> LoadCourseSprite(const std::string& fileName); // null when missing
Ptr<Sprite> LoadCommonSprite(const std::string& fileName);
void ChangeCourseSprite(Ptr<Image> image, const std::string& fileName);
void ChangeCommonSprite(Ptr<Image> image, const std::string& fileName);
std::string GetReportSpritePath(const std::string& fileName); // as reports name them
std::string GetReportSoundPath(const std::string& fileName);
Bytes GetTexure2DByte(const Texture& texture); // as PNG
Bytes GetByteBySprite(const Sprite& sprite); // all of its texture

}
