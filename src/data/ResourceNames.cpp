/*
 * Gathers the names of resources. Filled, Add, AddNew and SoundsOf drop empty names, so callers
 * can hand over optional fields unchecked; In keeps the pieces just as Split gives them.
 */
#include "data/ResourceNames.h"

namespace QuillbayTemplate::ResourceNames {

Names Filled(Names names)
{
    std::erase(names, "");
    return names;
}

void Add(Names& names, const Names& more)
{
    std::copy_if(more.begin(), more.end(), std::back_inserter(names), [](const auto& name) { return !name.empty(); });
}

// The check looks at the growing list, so a name that stands twice in more is added once: {a} with
// {b, b, a} becomes {a, b}.
void AddNew(Names& names, const Names& more)
{
    for (const std::string& name : more) {
        if (!names.Contains(name))
            Add(names, { name });
    }
}

Names In(const std::string& joined)
{
    const std::vector<std::string> parts = Split(joined, "|");
    return { parts.begin(), parts.end() };
}

// A sound that several animations use is listed once for each of them.
Names SoundsOf(const Shared<TemplateResourcesData>& figure)
{
    Names sounds;
    const auto AddAll = [&sounds](const SpineAniList& animations) {
        for (const Shared<SpineAniData>& animation : animations)
            Add(sounds, { animation->AniAudioName });
    };
    if (!figure)
        return sounds;
    for (const SpineAniLists* lists :
        { &figure->startAnimationList, &figure->idleAnimationList, &figure->rightAnswerAnimationList,
            &figure->errorAnswerAnimationList, &figure->endAnimationList, &figure->overAnimationList }) {
        for (const auto& [key, animations] : *lists)
            AddAll(animations);
    }
    // The guides' animations sit one level deeper, inside a ConnectMainGuide.
    for (const auto* guides : { &figure->SuccessGuideData, &figure->ErrorGuideData }) {
        for (const auto& [key, guide] : *guides)
            AddAll(guide->AnimationList);
    }
    return sounds;
}

}
