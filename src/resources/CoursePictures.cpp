#include "resources/CoursePictures.h"

#include "engine/storage/Files.h"
#include "engine/storage/Resources.h"
#include "foundation/Constants.h"

namespace QuillbayTemplate {

using namespace engine;

Ptr<Sprite> Utils::LoadCourseSprite(const std::string& fileName)
{
    return Resources::Load<Sprite>(Files::Join(ResourcesConstants::SpritesBasePath, fileName));
}
Ptr<Sprite> Utils::LoadCommonSprite(const std::string& fileName)
{
    return Resources::Load<Sprite>(Files::Join(ResourcesConstants::CommonSpritesBasePath, fileName));
}
void Utils::ChangeCourseSprite(Ptr<Image> image, const std::string& name) { image->SetSprite(LoadCourseSprite(name)); }
void Utils::ChangeCommonSprite(Ptr<Image> image, const std::string& name) { image->SetSprite(LoadCommonSprite(name)); }

std::string Utils::GetReportSpritePath(const std::string& fileName)
{
    return Format("{0}/{1}.png", ResourcesConstants::ReportSpritesBasePath, fileName);
}
std::string Utils::GetReportSoundPath(const std::string& fileName)
{
    return Format("{0}/{1}.mp3", ResourcesConstants::ReportCourseAudioBasePath, fileName);
}

Bytes Utils::GetTexure2DByte(const Texture& texture) { return EncodePng(texture.GetPixels()); }
Bytes Utils::GetByteBySprite(const Sprite& sprite) { return GetTexure2DByte(*sprite.texture); }

}
